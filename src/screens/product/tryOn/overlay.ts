/** The size of the piece that is laid over the camera. */

/** The first match wins: "earring" also contains "ring". */
const BASE_SIZES: readonly (readonly [RegExp, number])[] = [
  [/earring/i, 90],
  [/ring|band/i, 110],
  [/bracelet|bangle|kada/i, 210],
  [/chain|necklace|pendant|mangalsutra|har\b/i, 240],
];

export const baseSize = (category: string) =>
  BASE_SIZES.find(([pattern]) => pattern.test(category))?.[1] ?? 170;

export const stepScale = (scale: number, direction: 1 | -1) =>
  Math.min(4, Math.max(0.3, Math.round((scale + direction * 0.12) * 100) / 100));
