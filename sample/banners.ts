import sharp from 'sharp';

import { allPieces, type Piece } from './data/pieces';
import { photograph } from './images/studio';

/** The index of the photo that has this backdrop. */
const BACKDROPS = { ivory: 0, slate: 3, blush: 4 };
export type Backdrop = keyof typeof BACKDROPS;

const ASPECT = 1.93;

/** A piece with a photo on this backdrop, of this category if possible. */
export function modelFor(backdrop: Backdrop, category: string, skip = 0): Piece {
  const shot = allPieces().filter(({ photos }) => photos > BACKDROPS[backdrop] && photos !== 12);
  const fitting = shot.filter(({ design }) => design.category === category);
  const pieces = fitting.length ? fitting : shot;
  // Coloured gold stands out better than white on every backdrop.
  const isWarm = ({ look }: Piece) => Number(look.metal === 'YG' || look.metal === 'PG');
  return pieces.sort((a, b) => isWarm(b) - isWarm(a))[skip % pieces.length]!;
}

export const photoUrl = (piece: Piece, backdrop: Backdrop) =>
  `/media/pieces/${piece.id}-${BACKDROPS[backdrop] + 1}.jpg?w=480`;

/** A wide image with the piece at the right, leaving room for a headline, or in the centre. */
export const bannerUrl = (piece: Piece, backdrop: Backdrop, place: 'right' | 'centre') =>
  `/media/banners/${piece.id}-${BACKDROPS[backdrop] + 1}-${place}.jpg?w=960`;

/** Widens a square photo by continuing its edges, which the piece must not touch. */
export async function banner(piece: Piece, index: number, place: string, asked: number) {
  const height = Math.round(Math.min(1920, Math.max(160, asked)) / ASPECT);
  const spare = Math.round(height * (ASPECT - 1));
  const left = Math.round(spare * (place === 'right' ? 0.97 : 0.5));
  return sharp(await photograph(piece.look, index, piece.photos, height))
    .resize(height, height)
    .extend({ left, right: spare - left, extendWith: 'copy' })
    .jpeg({ quality: 88 })
    .toBuffer();
}
