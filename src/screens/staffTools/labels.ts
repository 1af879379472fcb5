/*
 * Labels a piece, with fallbacks: without codes, id 12 shows as "#12".
 */
import { pieceCodes, type ExhibitionItem } from '@/screens/staffPieces';

export const nameOf = ({ name }: Pick<ExhibitionItem, 'name'>) => name || 'Jewellery';

export const codeLine = (piece: Pick<ExhibitionItem, 'id' | 'design' | 'item_code'>) =>
  pieceCodes(piece) || `#${piece.id}`;
