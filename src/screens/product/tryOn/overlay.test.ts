/*
 * Pins down the overlay's size for each category and the limits of its scale.
 */
import { expect, it } from 'vitest';

import { baseSize, stepScale } from './overlay';

// "Ring Bracelet" fits two patterns and takes the earlier one, 110; "Charms" fits none, since its
// "har" doesn't end a word, and gets 170.
it.each([
  ['Earrings', 90],
  ['Ring Bracelet', 110],
  ['Kada', 210],
  ['Rani Har', 240],
  ['Charms', 170],
])('lays %s over the camera at %i points', (category, size) => {
  expect(baseSize(category)).toBe(size);
});

it('scales in rounded steps between 0.3 and 4', () => {
  // 0.4 - 0.12 is 0.28, raised to 0.3; 3.95 + 0.12 is 4.07, lowered to 4.
  expect([stepScale(0.64, -1), stepScale(0.4, -1), stepScale(3.95, 1)]).toEqual([0.52, 0.3, 4]);
});
