/*
 * Checks that `clampOffset` limits each axis separately, at both ends of its range.
 */
import { describe, expect, it } from 'vitest';

import { clampOffset } from './drag';

describe('clampOffset', () => {
  // The lower limits are -(400 - 42 - 16) = -342, where the minimum margin replaces 14, and -(800
  // - 42 - 120) = -638.
  const area = { window: { width: 400, height: 800 }, margins: { x: 14, y: 120 } };
  it.each([
    ['past the left and the top edge', { x: -500, y: -900 }, { x: -342, y: -638 }],
    ['past its anchor', { x: 30, y: 12 }, { x: 0, y: 0 }],
    ['inside the window', { x: -100, y: -40 }, { x: -100, y: -40 }],
  ])('%s', (_name, offset, expected) => expect(clampOffset(offset, 42, area)).toEqual(expected));
});
