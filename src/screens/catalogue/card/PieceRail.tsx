import { StyleSheet } from 'react-native';

import { withPhotosFirst, type PieceRecord } from '@/net/piece';
import type { IconName } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Rail, useRailCardWidth } from '@/ui/lists/Rail';
import { View } from '@/ui/View';

import { PieceCard } from './PieceCard';
import type { PieceActions } from '../actions/pieceActions';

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
  const width = useRailCardWidth();
  const shown = keepAll ? items : withPhotosFirst(items);
  if (!shown.length) return null;
  return (
    <View style={styles.rail}>
      <SectionTitle {...header} style={styles.header} />
      <Rail
        items={shown}
        itemWidth={width}
        keyExtractor={(piece) => String(piece.id)}
        renderItem={(piece) => (
          <PieceCard compact it={piece} a={a} priceVisible={priceVisible} width={width} />
        )}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  rail: { gap: 8 },
  header: { paddingHorizontal: SCREEN_MARGIN },
});
