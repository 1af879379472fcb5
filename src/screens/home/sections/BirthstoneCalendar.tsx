/*
 * Shows a scrolling strip of month chips and, below it, a card for the selected month's stone. One
 * index in state drives both: pressing a chip sets it, and the card and the highlight follow from
 * the stone found there. The strip scrolls itself to the selected month when its content is laid
 * out. The stone's own colour fills the chip and the gem, and the shop link hands over to the
 * parent.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { colorOr, HOUSE, houseStyles, tint } from './house';
import { Section } from './Section';
import type { HomeContent } from '../content';

interface BirthstoneCalendarProps {
  stones: HomeContent['birthstones'];
  onShop: () => void;
}

export function BirthstoneCalendar({ stones, onShop }: BirthstoneCalendarProps) {
  const { card, dark } = useTheme();
  const house = useStyles(houseStyles);
  // Lets the strip be scrolled once its content width is known. The offset leaves about two chips
  // visible before the selected one: for June, index 5, with twelve stones over a width of 744, it
  // is 3 × 744 / 12 = 186. Pressing a chip doesn't scroll by itself.
  const months = useRef<ScrollView>(null);
  // Starts at the current month, since getMonth() counts from 0 for January; this relies on the
  // stones being in calendar order. A list shorter than twelve can't be matched to months and
  // starts at its first stone. The initialiser runs on mount only, so later feeds don't move the
  // selection.
  const [index, setIndex] = useState(() => (stones.length >= 12 ? new Date().getMonth() : 0));
  // The index can outlive its list if a new feed is shorter, so the first stone stands in.
  const stone = stones[index] ?? stones[0];
  // Must stay below the hooks, which have to run in the same order on every render.
  if (!stone) return null;
  const color = colorOr(stone.color, HOUSE.accent);
  // A sapphire's blue can't be read on a dark card.
  const textColor = dark && color.startsWith('#') ? legible(color, card) : color;
  return (
    <Section title="Birthstone Calendar">
      <ScrollView
        ref={months}
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.months}
        onContentSizeChange={(width) =>
          months.current?.scrollTo({ x: ((index - 2) * width) / stones.length, animated: false })
        }
      >
        {stones.map((each, position) => {
          // Compares the stones rather than the positions, so the first chip is highlighted when
          // the card has fallen back to the first stone.
          const selected = each === stone;
          return (
            <Touchable
              key={position}
              accessibilityLabel={each.month}
              accessibilityState={{ selected }}
              hitSlop={4}
              onPress={() => setIndex(position)}
              style={[styles.chip, { backgroundColor: selected ? color : card }]}
            >
              <Text variant="label" weight="700" style={selected && styles.white}>
                {each.month.slice(0, 3)}
              </Text>
            </Touchable>
          );
        })}
      </ScrollView>
      <HStack gap={14} style={[house.card, styles.card]}>
        <View style={[styles.gem, { backgroundColor: color }]}>
          <Icon set="material" name="diamond-stone" size={28} color="#ffffff" />
        </View>
        <View style={styles.texts}>
          <Text variant="caption" tone="sub">
            {stone.month}
          </Text>
          <Text style={[styles.name, { color: textColor }]}>{stone.gem}</Text>
          {stone.meaning ? (
            <Text variant="small" tone="sub" numberOfLines={3}>
              {stone.meaning}
            </Text>
          ) : null}
          <Touchable onPress={onShop} style={styles.shop}>
            <Text variant="label" weight="700" style={styles.link}>
              {`Shop ${stone.gem} →`}
            </Text>
          </Touchable>
        </View>
      </HStack>
    </Section>
  );
}

const styles = StyleSheet.create({
  months: { gap: 8, paddingHorizontal: SCREEN_MARGIN, paddingVertical: 4 },
  chip: {
    minWidth: 54,
    minHeight: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: tint(0.22),
  },
  white: { color: '#ffffff' },
  card: { marginHorizontal: SCREEN_MARGIN, marginTop: 8, paddingHorizontal: 16 },
  gem: { width: 54, height: 54, alignItems: 'center', justifyContent: 'center', borderRadius: 27 },
  texts: { flex: 1, paddingTop: 14 },
  name: { fontFamily: 'PlayfairDisplay_700Bold', fontSize: 19, lineHeight: 26 },
  shop: { alignSelf: 'flex-start', justifyContent: 'center', minHeight: 44 },
  link: { color: HOUSE.accent },
});
