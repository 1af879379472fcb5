/*
 * Pins down how the readers treat loosely typed values, from grouped digits to NaN and missing
 * fields. A table checks text and number reading side by side, and a second test covers the other
 * readers.
 */
import { expect, it } from 'vitest';

import { asFlag, asId, asList, asNumber, asRecord, asText } from './reading';

// The fallback is null, so a rejected value can't be mistaken for a real '' or 0.
it.each([
  ['1250.50', '1250.50', 1250.5],
  ['1,25,000.5', '1,25,000.5', 125000.5],
  [' 7 ', ' 7 ', 7],
  ['12,50', '12,50', null],
  [0, '0', 0],
  ['', '', null],
  ['12 ct', '12 ct', null],
  [NaN, null, null],
  [true, null, null],
  [[5], null, null],
  [{}, null, null],
  [undefined, null, null],
])('reads %j as a string and as a number', (value, text, number) => {
  expect([asText(value, null), asNumber(value, null)]).toEqual([text, number]);
});

it('reads flags, ids, records and lists from any value', () => {
  expect([true, 1, '1', 'TRUE', 'yes', 0, '0', '', 'no', null, {}].map(asFlag)).toEqual([
    ...Array<boolean>(5).fill(true),
    ...Array<boolean>(6).fill(false),
  ]);
  expect([7, '7', '', null, {}, NaN].map(asId)).toEqual([7, '7', null, null, null, null]);
  expect([null, 'a', [1], { a: 1 }].map(asRecord)).toEqual([{}, {}, {}, { a: 1 }]);
  // The arrow is needed: `map` would otherwise pass the index as `read`.
  expect([null, {}, 'ab', [1, null, 2]].map((value) => asList(value))).toEqual([
    [],
    [],
    [],
    [1, 2],
  ]);
  expect(asList([{ id: 1 }, 5, { id: '' }], (row) => asId(asRecord(row).id))).toEqual([1]);
});
