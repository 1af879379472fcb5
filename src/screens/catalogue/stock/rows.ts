/*
 * Arranges the loaded pieces as list rows and turns a row back into its pieces. `rowsOf` pairs
 * pieces in a grid and can insert one specialist row; `piecesOf` recovers each piece with its
 * position in the flat list.
 */
import type { PieceRecord } from '@/net/piece';

import type { StockView } from './StockToolbar';

/** One row of the list: one piece, two side by side, or the specialist card. */
export type Row =
  | { kind: 'pieces'; index: number; left: PieceRecord; right?: PieceRecord }
  | { kind: 'specialist' };

/**
 * The grid number must be even, because `index` advances by two there and would skip an odd one.
 */
const PIECES_BEFORE_SPECIALIST: Record<StockView, number> = { grid: 4, list: 3 };

export function rowsOf(
  pieces: readonly PieceRecord[],
  view: StockView,
  hasSpecialist: boolean,
): Row[] {
  const rows: Row[] = [];
  const step = view === 'grid' ? 2 : 1;
  for (let index = 0; index < pieces.length; index += step) {
    if (hasSpecialist && index === PIECES_BEFORE_SPECIALIST[view])
      rows.push({ kind: 'specialist' });
    const right = view === 'grid' ? pieces[index + 1] : undefined;
    rows.push({ kind: 'pieces', index, left: pieces[index]!, right });
  }
  return rows;
}

export const rowKey = (row: Row) => (row.kind === 'pieces' ? String(row.left.id) : row.kind);

export const rowType = ({ kind }: Row) => kind;

export const piecesOf = (row: Row) =>
  row.kind === 'pieces'
    ? [row.left, row.right].flatMap((piece, side) =>
        piece ? [{ item: piece, index: row.index + side }] : [],
      )
    : [];
