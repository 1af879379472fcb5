/*
 * Checks the shared text of a sheet with one piece, where each row of the table varies prices,
 * markup or visibility and states only how the line ends.
 */
import { expect, it } from 'vitest';

import { readPiece } from '@/net/piece';

import { sharedText } from './lineSheet';

/**
 * It has no category, so an empty slot remains between two separators in the expected line.
 */
const PLAIN = { id: 1, name: 'N1', gold_karat: '18K', grossWt: 12.5 };

// In the first row, 999 with a markup of 10 gives 999 × 1.1 = 1098.9.
it.each([
  [{ price: 999 }, '10', true, ' · $1,098.9'],
  [{ price: 500, item_currency_symbol: 'AED' }, '0', true, ' · AED500'],
  [{ price: 500, sale_price: 450, diamondwt: 0.345 }, '1.2.3', true, ' · 0.35 ct · $450'],
  [{ sale_price: 450 }, '0', true, ''],
  [{ price: 500 }, '0', false, ''],
  [{ price: 500, price_visible: '0' }, '0', true, ''],
])('shares %j with markup %s', (fields, markup, pricesVisible, end) => {
  const piece = readPiece({ ...PLAIN, ...fields })!;
  expect(sharedText({ pieces: [piece], pricesVisible }, markup, '$')).toBe(
    `Line sheet — 1 pieces\n\nN1 ·  · 18K · 12.50 g${end}`,
  );
});
