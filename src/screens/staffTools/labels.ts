import { pieceCodes, type ExhibitionItem } from '@/screens/scanning';

export const nameOf = ({ name }: Pick<ExhibitionItem, 'name'>) => name || 'Jewellery';

export const codeLine = (piece: Pick<ExhibitionItem, 'id' | 'design' | 'item_code'>) =>
  pieceCodes(piece) || `#${piece.id}`;

/** "1 piece", "2 pieces". */
export const counted = (count: number, noun: string) => `${count} ${noun}${count === 1 ? '' : 's'}`;
