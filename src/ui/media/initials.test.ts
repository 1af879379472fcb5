/*
 * Checks the initials for stray spaces, middle words, single words and blank names.
 */
import { expect, it } from 'vitest';

import { initials } from './initials';

// '𠮷' takes two UTF-16 units, so cutting by string index would split it.
it.each([
  ['  meera shah', 1, 'M'],
  ['Meera K. Shah ', 2, 'MS'],
  ['Meera', 2, 'M'],
  ['𠮷田', 1, '𠮷'],
  ['  ', 2, '?'],
] as const)('abbreviates "%s" to at most %i letters', (name, count, expected) => {
  expect(initials(name, count)).toBe(expected);
});
