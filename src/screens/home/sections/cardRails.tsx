/*
 * Draws three horizontal rails of cards, each wrapped in a `Section` and built on the shared house
 * card style. Collection cards can be pressed and all lead to one handler; the testimonial and
 * news cards only show text and images, and their rails are marked `focusable` instead. The lists
 * come in as props, and nothing here checks for an empty one, so the caller decides whether a
 * section appears.
 */
import { StyleSheet } from 'react-native';

import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Rail } from '@/ui/lists/Rail';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Cover } from './Cover';
import { HOUSE, houseStyles } from './house';
import { Section } from './Section';
import type { HomeContent } from '../content';

/**
 * Each width goes both to the rail as `itemWidth` and to the card's own style, and to the cover
 * where there is one. Keep them on the same constant, or the rail would count with a width that
 * its cards don't have.
 */
const COLLECTION_WIDTH = 132;
const TESTIMONIAL_WIDTH = 252;
const NEWS_WIDTH = 162;

interface CardRowProps {
  title: string;
  items: HomeContent['collections'];
  /**
   * Receives no item: the cards and the "View all" link share this handler, so it can't tell which
   * of them was pressed.
   */
  onItem: () => void;
}

export function CardRow({ title, items, onItem }: CardRowProps) {
  const { gold } = useTheme();
  const house = useStyles(houseStyles);
  return (
    <Section title={title} action="View all" onAction={onItem}>
      <Rail
        items={items}
        itemWidth={COLLECTION_WIDTH}
        renderItem={({ image, label }) => (
          <Touchable onPress={onItem} style={[house.card, house.inRail, styles.collection]}>
            <Cover
              image={image}
              width={COLLECTION_WIDTH}
              height={96}
              icon="diamond-stone"
              iconSize={30}
              iconColor={gold}
            />
            <Text
              variant="label"
              weight="700"
              translate={false}
              numberOfLines={1}
              style={styles.label}
            >
              {label}
            </Text>
          </Touchable>
        )}
      />
    </Section>
  );
}

/**
 * The quote and the author are shown as written, with translation turned off. The row of five
 * stars is the same on each card and isn't read from the item.
 */
export function Testimonials({ items }: { items: HomeContent['testimonials'] }) {
  const house = useStyles(houseStyles);
  return (
    <Section title="What Customers Say">
      <Rail
        items={items}
        focusable
        itemWidth={TESTIMONIAL_WIDTH}
        renderItem={({ quote, author }) => (
          <View style={[house.card, house.inRail, styles.testimonial]}>
            <HStack gap={2}>
              {[1, 2, 3, 4, 5].map((star) => (
                <Icon key={star} name="star" size={13} color={HOUSE.accent} />
              ))}
            </HStack>
            <Text
              variant="small"
              tone="sub"
              numberOfLines={4}
              translate={false}
              style={styles.quote}
            >
              {`"${quote}"`}
            </Text>
            <Text variant="caption" weight="700" numberOfLines={1} translate={false}>
              {`— ${author}`}
            </Text>
          </View>
        )}
      />
    </Section>
  );
}

/**
 * Unlike the quotes, the headline doesn't turn translation off. The card style hides its overflow,
 * which trims the cover to the rounded corners.
 */
export function NewsCards({ items }: { items: HomeContent['news'] }) {
  const house = useStyles(houseStyles);
  return (
    <Section title="In the Press">
      <Rail
        items={items}
        focusable
        itemWidth={NEWS_WIDTH}
        renderItem={({ image, title }) => (
          <View style={[house.card, house.inRail, styles.news]}>
            <Cover
              image={image}
              width={NEWS_WIDTH}
              height={92}
              icon="newspaper-variant-outline"
              iconSize={26}
            />
            <Text variant="caption" weight="600" numberOfLines={2} style={styles.label}>
              {title}
            </Text>
          </View>
        )}
      />
    </Section>
  );
}

/**
 * `quote` grows, so in a card taller than its content the spare height goes above the author, who
 * stays at the bottom edge.
 */
const styles = StyleSheet.create({
  collection: { width: COLLECTION_WIDTH },
  news: { width: NEWS_WIDTH },
  testimonial: { width: TESTIMONIAL_WIDTH, padding: 14, gap: 8 },
  quote: { flexGrow: 1, fontStyle: 'italic' },
  label: { margin: 10 },
});
