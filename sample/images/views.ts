import type { Backdrop } from './render';

/** The angle, distance and backdrop of a photo. */
export interface View {
  /** How far the piece is turned, in degrees. */
  turn: number;
  /** How much higher than usual the camera stands. */
  higher: number;
  closer: number;
  backdrop: Backdrop;
  /** Part of a series in which the piece turns, so its position must not change. */
  turning: boolean;
}

const IVORY: Backdrop = { near: [0.93, 0.91, 0.88], far: [0.85, 0.835, 0.81], shadow: 0.75 };
const BLUSH: Backdrop = { near: [0.9, 0.81, 0.77], far: [0.82, 0.72, 0.68], shadow: 0.7 };
const SLATE: Backdrop = { near: [0.07, 0.078, 0.085], far: [0.025, 0.029, 0.033], shadow: 0.85 };

const usual: View = { turn: 0, higher: 0, closer: 1, backdrop: IVORY, turning: false };
const PHOTOS: Partial<View>[] = [
  {},
  { turn: -46, higher: -6 },
  { turn: -14, higher: 8, closer: 1.6 },
  { turn: -22, backdrop: SLATE },
  { higher: 18, turn: 12, backdrop: BLUSH },
];

/** Pieces with a dozen photos are shown from all sides, the others from where they look best. */
export const photoView = (index: number, of: number): View =>
  of === 12
    ? { ...usual, turn: index * 30, turning: true }
    : { ...usual, ...PHOTOS[index % PHOTOS.length] };

export const turnedView = (part: number): View => ({ ...usual, turn: part * 360, turning: true });
