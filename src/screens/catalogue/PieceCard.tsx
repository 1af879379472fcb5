import { pictureAddress } from '@/ui/pictureAddress';
import { SafeImage } from '@/ui/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import type { PieceActions } from './actions';
import { pieceImages, pieceTitle, type PieceRecord } from './piece';

export interface PieceCardProps {
  it: PieceRecord;
  /** What can be done with it; a control that it lacks isn't drawn. */
  a: PieceActions;
  /** Whether this page may show prices. */
  priceVisible: boolean;
  width: number;
  /** Smaller, for a rail. */
  compact?: boolean;
  /** Picture at the left, text at the right. */
  row?: boolean;
}

export function PieceCard({ it, a, width }: PieceCardProps) {
  return (
    <Touchable onPress={() => a.onOpen(it)} style={{ width }}>
      <SafeImage uri={pictureAddress(pieceImages(it)[0])} style={{ width, height: width }} />
      <Text>{pieceTitle(it)}</Text>
    </Touchable>
  );
}
