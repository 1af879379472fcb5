/*
 * Checks the arithmetic behind a long list with plain numbers: where rows begin, which are wanted
 * around a window, and in what order they are drawn.
 */
import { describe, expect, it } from 'vitest';

import { createHeights, nextRows, rowsAround } from './rowWindow';

describe('the rows of a long list', () => {
  it('stand where the measured heights put them, the others as high as usual', () => {
    const heights = createHeights();
    heights.set('a', 100);
    heights.set('b', 200);
    // The unmeasured x gets the mean of 100 and 200, so b begins at 100 + 150 = 250.
    expect(heights.tops(['a', 'x', 'b'])).toEqual([0, 100, 250, 450]);
    expect(heights.set('b', 200.2)).toBe(false);
  });

  it.each([
    ['at the top, under a header', -80, { from: 0, top: 0, to: 2 }],
    ['in the middle', 500, { from: 4, top: 5, to: 8 }],
    ['at the end', 900, { from: 8, top: 9, to: 10 }],
    ['beyond an end that has come closer', 5000, { from: 9, top: 9, to: 10 }],
  ])('are wanted around the window %s', (_where, y, wanted) => {
    const tops = Array.from({ length: 11 }, (_, at) => at * 100);
    // For y = 500, the edges 400 and 750 fall in rows 4 and 7, and to is one past that.
    expect(rowsAround(tops, y, 150, 100)).toEqual(wanted);
  });

  it.each([
    ['what is in sight', [], [5]],
    ['then what lies below', [5, 6], [5, 6, 7]],
    ['then what lies above', [5, 6, 7], [4, 5, 6, 7]],
    ['in the place of the farthest', [0, 1, 5, 6, 7], [1, 4, 5, 6, 7]],
  ])('are drawn one by one, in their order: %s', (_what, drawn, next) => {
    // In the last case row 0 is 4 rows outside the range and row 1 only 3, so 0 makes way for 4.
    expect(nextRows(drawn, { from: 4, top: 5, to: 8 })).toEqual(next);
  });

  it('are left alone once all are drawn', () => {
    const drawn = [1, 4, 5, 6, 7];
    // Identity matters: the same array tells the caller that nothing is left to draw.
    expect(nextRows(drawn, { from: 4, top: 5, to: 8 })).toBe(drawn);
  });
});
