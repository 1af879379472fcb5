import { ScrollView } from 'react-native';

import { SectionTitle } from '@/ui/Card';
import type { IconName } from '@/ui/Icon';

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

/** A titled row of cards that scrolls sideways; nothing when there are no pieces. */
export function PieceRail({ items, a, priceVisible, keepAll, ...head }: PieceRailProps) {
  const shown = keepAll ? items : withPhotosFirst(items);
  if (!shown.length) return null;
  return (
    <>
      <SectionTitle {...head} />
      <ScrollView horizontal showsHorizontalScrollIndicator={false}>
        {shown.map((piece) => (
          <PieceCard
            key={piece.id}
            compact
            it={piece}
            a={a}
            priceVisible={priceVisible}
            width={170}
          />
        ))}
      </ScrollView>
    </>
  );
}
