import type { PieceRecord } from '../piece';
import type { StockView } from './StockTools';

/** One line of the list: a piece, two of them side by side, or the card of the specialists. */
export type Row =
  { kind: 'pieces'; at: number; left: PieceRecord; right?: PieceRecord } | { kind: 'specialist' };

const FIRST: Record<StockView, number> = { grid: 4, list: 3 };

export function rowsOf(
  pieces: readonly PieceRecord[],
  view: StockView,
  hasSpecialist: boolean,
): Row[] {
  const rows: Row[] = [];
  const step = view === 'grid' ? 2 : 1;
  for (let at = 0; at < pieces.length; at += step) {
    if (hasSpecialist && at === FIRST[view]) rows.push({ kind: 'specialist' });
    const right = view === 'grid' ? pieces[at + 1] : undefined;
    rows.push({ kind: 'pieces', at, left: pieces[at]!, right });
  }
  return rows;
}

export const keyOf = (row: Row) => (row.kind === 'pieces' ? String(row.left.id) : row.kind);

export const kindOf = ({ kind }: Row) => kind;

export const piecesOf = (row: Row) =>
  row.kind === 'pieces'
    ? [row.left, row.right].flatMap((piece, side) =>
        piece ? [{ item: piece, index: row.at + side }] : [],
      )
    : [];
