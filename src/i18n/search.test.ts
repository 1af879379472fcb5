/*
 * Checks that a phrase is found by its English or its shown text, whatever the case, accents or
 * outer spaces.
 */
import { expect, it } from 'vitest';

import { matchesSearch } from './search';

it.each([
  ['anelli ', true],
  ['RING', true],
  ['citta', false],
])('"Rings", shown as "Anelli", is found by %j: %j', (typed, found) => {
  const phrases = new Map([['Rings', 'Anelli']]);
  const dictionary = { code: 'it', strings: new Map(), phrases } as const;
  expect(matchesSearch('Rings', typed, dictionary)).toBe(found);
  // "Città" has no translation and is matched as itself: "citta" finds it because accents are
  // stripped, and the other two inputs must not.
  expect(matchesSearch('Città', typed, dictionary)).toBe(!found);
});
