/*
 * Checks how memo rows are grouped and ordered, and what a piece looks like as an item of a
 * request.
 */
import { expect, it } from 'vitest';

import { groupByMemo, readMemoPieces } from './memo';

it('lists plainly numbered memos first, and the others as they came', () => {
  // The leading zeros of '007' and a number equal to the cap both rank as not numbered, so these
  // memos keep their place among the lettered ones. The two rows of 12 become one group.
  const memo = ['B-1', 12, '007', '3', 'A-7', 12, '4294967295'].map((no) => ({ voucher_no: no }));
  const groups = groupByMemo(readMemoPieces({ memo }));
  expect(groups.map(({ no }) => no)).toEqual(['3', '12', 'B-1', '007', 'A-7', '4294967295']);
  expect(groups[1]?.pieces).toHaveLength(2);
});

it('sends a piece with its balance as it was received', () => {
  const [piece] = readMemoPieces({
    memo: [{ voucher_no: 'M1', stock_id: 5, item: 'V9', balance: '2' }],
  });
  // The quantity stays the text '2', although the piece's own balance is parsed to a number.
  expect(piece?.item).toEqual({ id: 5, code: 'V9', name: ' · memo M1', qty: '2' });
});
