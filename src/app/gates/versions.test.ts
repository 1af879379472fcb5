/*
 * Checks version comparison with missing segments, suffixes and empty strings, each pair in both
 * directions.
 */
import { expect, it } from 'vitest';

import { vcmp } from './versions';

it.each([
  ['1.2', '1.2.0', 0],
  ['1.10', '1.9', 1],
  ['2.0-beta', '2.0', 0],
  ['2.2.9', '2.3', -1],
  ['', '0', 0],
  ['', '1', -1],
])('vcmp(%s, %s) returns %i', (a, b, order) => {
  expect(vcmp(a, b)).toBe(order);
  // `toBe` tells 0 from -0, so an expected 0 must not be negated.
  expect(vcmp(b, a)).toBe(order ? -order : 0);
});
