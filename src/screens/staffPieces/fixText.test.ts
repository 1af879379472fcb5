/*
 * Runs `fixText` over missing, numeric, damaged and genuine Thai texts; in the genuine one, each
 * "โ" stands before a consonant and must survive.
 */
import { expect, it } from 'vitest';

import { fixText } from './fixText';

it.each([
  [null, ''],
  [12.5, '12.5'],
  ['a \u0e42\u0e0c 1, \u0e42\udc82\u0e0c 2', 'a € 1, € 2'],
  ['\u0e42\u20ac\u0e0c \u0e42\ud83c\udc82\u0e0c', '€ €'],
  ['Oro 750\u0e42\u20ac\u0e10 \u0e42\u20ac\u201d bianco', 'Oro 750‰ — bianco'],
  ['\u0e42\u20ac\u201c \u0e42\u20ac\u0e02 \u0e42', '\u201c \u0e02 '],
  ['ห้างทองโต๊ะกัง โรจนา', 'ห้างทองโต๊ะกัง โรจนา'],
])('repairs %j', (damaged, repaired) => {
  expect(fixText(damaged)).toBe(repaired);
});
