/*
 * Covers the way from a scanned code to a piece. `normalizeScanCode` turns the raw text into a
 * primary code and alternates, and the matching functions use such codes to rank rows or to settle
 * on a single piece. The remaining tests cover the code line under a piece and the check of a
 * printed code against a model code.
 */
import { expect, test } from 'vitest';

import {
  codeMatchRank,
  exactFirst,
  exactPiece,
  pieceCodes,
  printedMatchesPiece,
  scannedPiece,
} from './matching';
import { isDecimalTwin, normalizeScanCode } from './scanCode';

// The first expected code is the primary one; the others are the alternates in the order to try.
// "00006699" loses its zeros and then becomes hexadecimal 1A2B, while nine digits are too long for
// that step. In a link, a blank inside the query value stays in the primary code, an empty "c=" is
// passed over, and the malformed "%E0" makes the last path segment count. A second code outside
// the query value, C3, takes precedence over the B2 within it.
test.each([
  ['REF: AB-00123 (gold)', ['AB-00123', '00123', '123']],
  ['AB 123', ['AB123', 'AB 123', '123']],
  ['A\u200bB\n123', ['AB123', '123']],
  ['X12 [sample]', ['X12', '12']],
  ['SD 004711', ['SD004711', 'SD 004711', '004711', '4711']],
  ['MAT123|DES-0456', ['MAT123', 'DES-0456', '123', '0456', '456']],
  ['https://a.example/p?item_code=AB%20123', ['AB 123', 'AB123', '123']],
  ['https://a.example/?qty=2&c=&q=AB%2B1', ['AB+1']],
  ['https://a.example/RG-2041/?q=%E0', ['RG-2041', '2041']],
  ['https://a.example/?sku=A1%7CB2', ['A1', 'B2']],
  ['https://a.example/?sku=A1%7CB2|C3', ['A1', 'C3']],
  ['12.50', ['12.50', '12.5']],
  ['12.0', ['12.0', '12.00']],
  ['12.00', ['12.00']],
  ['00006699', ['00006699', '6699', '1A2B']],
  ['123456789', ['123456789']],
  ['00000000', ['00000000']],
  ['REF:', ['']],
  [null, ['']],
])('the candidates of %j', (raw, [primary, ...alternates]) => {
  expect(normalizeScanCode(raw)).toEqual({ primary, alternates });
});

test('decimal twins differ only in trailing zeros', () => {
  expect(isDecimalTwin('12.5', '12.50')).toBe(true);
  // Both texts need a decimal point, so "12" has no twin.
  expect(isDecimalTwin('12', '12.0')).toBe(false);
});

test('matching rows come best first, and hide the others', () => {
  const rows = [
    { descrizione: 'Ring AB 123 gold' },
    { name: 'Chain' },
    { design: 'AB1234' },
    { item_code: 'ab123' },
  ];
  // Hyphens, blanks and letter case don't count here: "AB-123" equals "ab123", begins "AB1234" and
  // is contained in "Ring AB 123 gold".
  expect(rows.map((row) => codeMatchRank('AB-123', row))).toEqual([1, 0, 2, 3]);
  expect(exactFirst('AB-123', rows)).toEqual([rows[3], rows[2], rows[0]]);
  // No row matches "ZZ", so all of them stay, in their order.
  expect(exactFirst('ZZ', rows)).toEqual(rows);
});

test('a code names a piece exactly only when no other piece has it', () => {
  const first = { id: 1, stock_id: 7, design: 'K-9' };
  // The shared `stock_id` makes both rows one piece despite their different ids, and the first row
  // is returned.
  expect(exactPiece(' k-9 ', [first, { id: 2, stock_id: 7, name: 'K-9' }])).toBe(first);
  // Without a `stock_id` the second row is identified by its id, so "7" and "2" count as two
  // pieces.
  expect(exactPiece('K-9', [first, { id: 2, design: 'K-9' }])).toBeNull();
  // Unlike the ranking, the exact comparison ignores only case and outer blanks, so the hyphen
  // matters.
  expect(exactPiece('K9', [first])).toBeNull();
});

// A single result is taken without comparing its code, so "1A2" accepts "1A2B". Among several, the
// primary code decides first, then the alternates. For "00006699" both 6699 and 1A2B are
// alternates; when they name two different pieces, neither is chosen.
test.each([
  ['1A2B', ['1A2B0', '1A2B'], '1A2B'],
  ['00006699', ['1A2B0', '1A2B'], '1A2B'],
  ['00006699', ['6699', '1A2B'], undefined],
  ['1A2', ['1A2B0', '1A2B'], undefined],
  ['1A2', ['1A2B'], '1A2B'],
  ['1A2', [], undefined],
])('of the pieces that %s finds (%j), it stands for %s', (code, designs, design) => {
  const found = designs.map((one, id) => ({ id, design: one }));
  expect(scannedPiece(code, found)?.design).toBe(design);
});

// An empty `design` still takes precedence over `matricola`, because only null or undefined falls
// through. Equal codes are shown once.
test.each([
  [{ matricola: 'A1', codice_modello: 'K9' }, 'A1  ·  K9'],
  [{ design: '', matricola: 'M1', item_code: 'K9' }, 'K9'],
  [{ matricola: 'A1', codice_modello: 'A1' }, 'A1'],
  [null, ''],
])('the code line of %j', (piece, line) => expect(pieceCodes(piece)).toBe(line));

// One code may continue the other: "SD12045" begins "SD12045A". An empty code gives "unknown",
// which `scanRegister` doesn't treat as a contradiction.
test.each([
  ['SD-12045', 'sd12045/A', 'match'],
  ['SD12045', 'SD12046', 'differs'],
  ['SD12045', '', 'unknown'],
])('the printed code %s and the model code %s: %s', (printed, code, verdict) =>
  expect(printedMatchesPiece(printed, code)).toBe(verdict),
);
