/*
 * Pins down what `plainName` replaces and what it leaves, such as `#`, `%` and round brackets.
 */
import { expect, it } from 'vitest';

import { plainName } from './fileNames';

it.each([
  ['../../token.pdf', '.._.._token.pdf'],
  ['..', '_'],
  ['Rings [18K] a|b^c.pdf', 'Rings _18K_ a_b_c.pdf'],
  ['PO #7 (50%).pdf', 'PO #7 (50%).pdf'],
])('stores %s as %s', (name, stored) => expect(plainName(name)).toBe(stored));
