/*
 * Lays out two wrapping grids whose tile sizes are worked out from the content width, so that a
 * fixed number fits in each row. Both cut their list short, at four gifts and six images, and use
 * the index as key, so repeated entries can't clash.
 */
import { StyleSheet } from 'react-native';

import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useContentWidth } from '@/ui/lists/Rail';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Cover } from './Cover';
import { houseStyles } from './house';
import { Section } from './Section';
import type { HomeContent } from '../content';

interface GiftTilesProps {
  items: HomeContent['giftBuckets'];
  onItem: () => void;
}

/**
 * `align="stretch"` keeps the tiles of a row equally tall when only one of them has a subtitle.
 */
export function GiftTiles({ items, onItem }: GiftTilesProps) {
  const { gold } = useTheme();
  const house = useStyles(houseStyles);
  // Two columns share what is left after both margins and the gap of 10. With a margin of 16 and a
  // width of 390, that is (390 - 32 - 10) / 2 = 174. Rounding down matters, since a fraction too
  // much would wrap the second tile.
  const width = Math.floor((useContentWidth() - 2 * SCREEN_MARGIN - 10) / 2);
  return (
    <Section title="Gifts by Budget">
      <HStack wrap gap={10} align="stretch" style={styles.grid}>
        {items.slice(0, 4).map(({ title, subtitle }, index) => (
          <Touchable key={index} onPress={onItem} style={[house.card, styles.gift, { width }]}>
            <Icon name="gift-outline" size={22} color={gold} style={styles.giftIcon} />
            <Text variant="body" weight="700" numberOfLines={1}>
              {title}
            </Text>
            {subtitle ? (
              <Text variant="caption" tone="sub" numberOfLines={1}>
                {subtitle}
              </Text>
            ) : null}
          </Touchable>
        ))}
      </HStack>
    </Section>
  );
}

export function InstagramGrid({ items, tag }: { items: HomeContent['instagram']; tag: string }) {
  // Three columns: the 44 covers two gaps of 6 and 32 for the side margins, so it has to follow a
  // change to either. A width of 390 gives 346 / 3, rounded down to 115.
  const size = Math.floor((useContentWidth() - 44) / 3);
  return (
    <Section title={tag} translate={!tag.startsWith('#')}>
      <HStack wrap gap={6} style={styles.grid}>
        {items.slice(0, 6).map((image, index) => (
          <View key={index} style={[styles.square, { width: size }]}>
            <Cover image={image} width={size} height={size} icon="instagram" iconSize={24} />
          </View>
        ))}
      </HStack>
    </Section>
  );
}

const styles = StyleSheet.create({
  grid: { paddingHorizontal: SCREEN_MARGIN, paddingVertical: 4 },
  gift: { padding: 14 },
  giftIcon: { marginBottom: 8 },
  square: { overflow: 'hidden', borderRadius: 10 },
});
