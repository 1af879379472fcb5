/*
 * Checks how a request's body is put together and when it may go without a piece. The shared
 * pieces run through the real `readInvoice` and `piecesOf`, so that path is covered too.
 */
import { expect, it } from 'vitest';

import { piecesOf } from './purchasedPieces';
import { missingPieces, requestBody } from './request';
import { readInvoice } from '../kit/purchases';

/**
 * One item with a stock id, one with just a code, and a repeated design with the stock id 0. The
 * bought 4.2 must not show up as a quantity below.
 */
const pieces = piecesOf(
  [
    { id: 1, no: 'A1', items: [{ design: 'R-1', stock_id: 7, qty: 4.2 }, { code: 'X9' }] },
    { id: 2, no: 'A2', items: [{ design: 'R-1', stock_id: 0 }] },
  ].map(readInvoice),
);

it('sends an untouched custom order without fields, but no other kind without pieces', () => {
  const custom = requestBody('custom_order', {}, []);
  expect(custom).toStrictEqual({ type: 'custom_order', items: [] });
  expect(missingPieces(custom)).toBeNull();
  expect(missingPieces(requestBody('reorder', { order: '' }, []))?.[0]).toBe('Pick the pieces');
  expect(missingPieces(requestBody('return', {}, []))?.[0]).toBe('Pick the piece');
  expect(missingPieces(requestBody('return', { item: 'X' }, []))).toBeNull();
  // A note alone doesn't count as naming a piece.
  expect(missingPieces(requestBody('return', { note: 'The old ring' }, []))).not.toBeNull();
});

it('lists the picked pieces, then the order to repeat', () => {
  // `toStrictEqual` also rejects keys that hold undefined, so `stock_id` has to be absent.
  expect(requestBody('reorder', { order: '88' }, pieces)).toStrictEqual({
    type: 'reorder',
    order: '88',
    items: [
      { code: 'R-1', name: 'R-1 (invoice A1)', qty: 1, stock_id: 7 },
      { code: 'X9', name: 'X9 (invoice A1)', qty: 1 },
      { code: 'R-1', name: 'R-1 (invoice A2)', qty: 1 },
      { code: 'PO 88', qty: 1 },
    ],
  });
});

it.each([
  [undefined, 'A1, A2'],
  ['', 'A1, A2'],
  ['B7', 'B7'],
])('a repair with the typed invoice %j names %s', (invoice_no, sent) => {
  // A1 occurs on two pieces but is named once.
  expect(requestBody('repair', { invoice_no }, pieces).invoice_no).toBe(sent);
});
