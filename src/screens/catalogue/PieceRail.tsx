import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import type { IconName } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { View } from '@/ui/View';

import type { PieceActions } from './actions';
import { withPhotosFirst, type PieceRecord } from './piece';
import { PieceCard } from './PieceCard';

export interface PieceRailProps {
  title: string;
  icon?: IconName;
  items: readonly PieceRecord[];
  a: PieceActions;
  priceVisible: boolean;
  /** A word to press beside the title, such as "See all". */
  action?: string;
  onAction?: () => unknown;
  /** Also pieces without photos, and several of one design. */
  keepAll?: boolean;
}

/** A titled row of cards that scrolls sideways, across the whole page; nothing without pieces. */
export function PieceRail({ items, a, priceVisible, keepAll, ...head }: PieceRailProps) {
  const window = useWindowDimensions();
  const shown = keepAll ? items : withPhotosFirst(items);
  if (!shown.length) return null;
  // Two cards, and enough of the third to show that there is one.
  const width = Math.round((Math.min(window.width, SCREEN_WIDTH) - 40) / 2.1);
  return (
    <View style={styles.rail}>
      <SectionTitle {...head} style={styles.head} />
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.cards}
      >
        {shown.map((piece) => (
          <PieceCard
            key={piece.id}
            compact
            it={piece}
            a={a}
            priceVisible={priceVisible}
            width={width}
          />
        ))}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  rail: { gap: 8 },
  head: { paddingHorizontal: SCREEN_MARGIN },
  cards: { gap: 12, paddingHorizontal: SCREEN_MARGIN },
});
