import type { PieceRecord } from '@/net/piece';

/** Drops repeated pieces, because a grid is keyed by id. */
export function distinctPieces<Piece extends PieceRecord>(pieces: readonly Piece[]): Piece[] {
  const seen = new Set<string>();
  return pieces.filter(({ id }) => !seen.has(String(id)) && seen.add(String(id)));
}
