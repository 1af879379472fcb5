/*
 * Pins the numbers that the depth helpers derive from a level, strength or colour, and the
 * fallback of `topInset`.
 */
import { expect, it } from 'vitest';

import { buildTheme } from './build';
import { depthStyles, facet, glow, lift } from './depth';
import { topInset } from './insets';

it('raises rows and tiles in the colours of the theme', () => {
  // Levels are clamped to 1 to 3, so 0 acts as 1 and 5 acts as 3.
  expect([0, 2, 5].map((level) => lift(level).elevation)).toEqual([5, 8, 11]);
  const soft = glow('#B45309', 0.7);
  expect(soft.shadowOpacity).toBeCloseTo(0.196);
  expect(soft.shadowRadius).toBeCloseTo(8.4);
  // The elevation is rounded: 6 × 0.7 = 4.2 gives 4, and 6 × 1.6 = 9.6 gives 10.
  expect(soft).toMatchObject({ shadowOffset: { width: 0, height: 3.5 }, elevation: 4 });
  expect(glow('#B45309', 1.6).elevation).toBe(10);
  expect(facet('#B45309')).toEqual(['#c88049', '#974608']);

  const sheet = depthStyles(buildTheme());
  expect(sheet.rowOn.borderColor).toBe('#B4530966');
  expect(sheet.chev.backgroundColor).toBe('#B4530916');
});

it('falls back to 24 when the status bar height is unknown', () => {
  expect(topInset(8)).toBe(32);
});
