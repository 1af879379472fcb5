/*
 * Checks which frame a drag ends on, with wrapping at both ends.
 */
import { expect, it } from 'vitest';

import { frameAfterDrag } from './spin';

// 150 points are 12.5 steps, rounded to 13, and 13 % 12 gives frame 1; -30 points round to -2,
// which wraps to 10.
it.each([
  [0, -30, 12, 10],
  [0, 150, 12, 1],
  [2, 24, 3, 1],
  [0, -5, 12, 0],
  [0, -400, 1, 0],
])('from frame %i, dragging %i points over %i frames gives %i', (from, travel, count, expected) => {
  expect(frameAfterDrag(from, travel, count)).toBe(expected);
});
