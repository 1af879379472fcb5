import { ScrollView, StyleSheet } from 'react-native';

import type { IconName } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { useSafeWidth } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { View } from '@/ui/View';

import type { PieceActions } from '../actions/pieceActions';
import { withPhotosFirst, type PieceRecord } from '../piece';
import { PieceCard } from './PieceCard';

export interface PieceRailProps {
  title: string;
  icon?: IconName;
  items: readonly PieceRecord[];
  a: PieceActions;
  priceVisible: boolean;
  /** A link beside the title, such as "See all". */
  action?: string;
  onAction?: () => unknown;
  /** Keeps pieces without photos, and several of one design. */
  keepAll?: boolean;
}

/** A titled, full-width horizontal row of cards; renders nothing without pieces. */
export function PieceRail({ items, a, priceVisible, keepAll, ...header }: PieceRailProps) {
  const safeWidth = useSafeWidth();
  const shown = keepAll ? items : withPhotosFirst(items);
  if (!shown.length) return null;
  // Two cards, and enough of the third to show that there is one.
  const width = Math.round((Math.min(safeWidth, SCREEN_WIDTH) - 40) / 2.1);
  return (
    <View style={styles.rail}>
      <SectionTitle {...header} style={styles.header} />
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
  header: { paddingHorizontal: SCREEN_MARGIN },
  cards: { gap: 12, paddingHorizontal: SCREEN_MARGIN },
});
