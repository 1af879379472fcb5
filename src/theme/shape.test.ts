/*
 * Checks how each corner style maps a style's radii and how the results are cached. The corner
 * style is module state that the tests set first and a hook resets. The hook doesn't empty the
 * cache, so the cache tests rely on a change of corner style or on fresh style objects.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';

import { normalizeShape, setGlobalShape, shapePatch, shapeStyle } from './shape';

afterEach(() => void setGlobalShape('default'));

describe('corners', () => {
  // For 'rounded', 8 × 1.8 = 14.4 gives 14, but a height of 30 caps it at 30 × 0.38 = 11.4, so 11;
  // a radius of 16 is above that cap and stays. A 40 × 40 box counts as a circle from 19.5 on, so
  // 19 is squared off.
  it.each([
    ['circle', { borderRadius: 10, height: 48 }, 24],
    ['circle', { borderRadius: 12, height: 200 }, 30],
    ['circle', { borderRadius: 12 }, 30],
    ['circle', { borderRadius: 12, height: '50%' }, 30],
    ['circle', { borderRadius: 8, minHeight: 40 }, 20],
    ['circle', { borderRadius: 120 }, 9999],
    ['circle', { borderRadius: 20, width: 40, height: 40 }, null],
    ['rounded', { borderRadius: 8 }, 14],
    ['rounded', { borderRadius: 4 }, 12],
    ['rounded', { borderRadius: 20 }, 26],
    ['rounded', { borderRadius: 8, height: 30 }, 11],
    ['rounded', { borderRadius: 16, height: 30 }, null],
    ['rounded', { borderRadius: 150 }, null],
    ['sharp', { borderRadius: 12 }, 0],
    ['sharp', { borderRadius: 19.5, width: 40, height: 40 }, null],
    ['sharp', { borderRadius: 19, width: 40, height: 40 }, 0],
    ['sharp', { borderRadius: '50%' }, null],
    ['sharp', { borderRadius: 0 }, null],
    ['default', { borderRadius: 12 }, null],
  ])('%s: %j gets %j', (shape, style, radius) => {
    setGlobalShape(shape);
    expect(shapeStyle(style)).toEqual(radius === null ? null : { borderRadius: radius });
  });

  it('returns only the radii that change', () => {
    setGlobalShape('rounded');
    // 26 maps to itself and is left out; 4 is raised to the minimum of 12.
    expect(shapeStyle({ borderRadius: 26, borderTopLeftRadius: 4 })).toEqual({
      borderTopLeftRadius: 12,
    });
  });

  it.each(['Rounded', undefined, 5])('%j falls back to the default style', (value) => {
    expect(normalizeShape(value)).toBe('default');
  });
});

describe('the style cache', () => {
  it('computes each style once, until the corner style changes', () => {
    const flatten = vi.fn((style: object) => style);
    const plain = { height: 4 };
    const button = { borderRadius: 10, height: 48 };
    setGlobalShape('rounded');
    for (let i = 0; i < 3; i++) {
      expect(shapePatch(plain, flatten)).toBeNull();
      expect(shapePatch(button, flatten)).toEqual({ borderRadius: 18 });
    }
    // One call for each style: the null for `plain` is cached too.
    expect(flatten).toHaveBeenCalledTimes(2);
    setGlobalShape('circle');
    expect(shapePatch(button, flatten)).toEqual({ borderRadius: 24 });
  });

  it('holds at most 4096 numeric style ids', () => {
    const flatten = vi.fn(() => ({ borderRadius: 10 }));
    setGlobalShape('sharp');
    for (let handle = 1; handle <= 4096; handle++) shapePatch(handle, flatten);
    shapePatch(1, flatten);
    expect(flatten).toHaveBeenCalledTimes(4096);
    // This id finds the cache full and empties it, so id 1 has to be flattened again: 4096 + 2
    // calls.
    shapePatch(4097, flatten);
    shapePatch(1, flatten);
    expect(flatten).toHaveBeenCalledTimes(4098);
  });

  it('leaves a style unchanged if flattening throws', () => {
    setGlobalShape('sharp');
    const flatten = () => {
      throw new Error('odd style');
    };
    expect(shapePatch({ borderRadius: 4 }, flatten)).toBeNull();
  });
});
