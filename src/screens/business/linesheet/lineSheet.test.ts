import { expect, it } from 'vitest';

import type { PieceRecord } from '@/net/piece';

import { sharedText } from './lineSheet';

const PLAIN = {
  name: 'N1',
  category_name: '',
  gold_karat: '18K',
  gold_color: '',
  grossWt: 12.5,
  price: null,
  price_visible: true,
};

it.each([
  [{ price: 999 }, '10', true, ' · $1,098.9'],
  [{ price: 500, item_currency_symbol: 'AED' }, '0', true, ' · AED500'],
  [{ price: 500, sale_price: 450, diamondwt: 0.345 }, '1.2.3', true, ' · 0.35 ct · $450'],
  [{ sale_price: 450 }, '0', true, ''],
  [{ price: 500 }, '0', false, ''],
  [{ price: 500, price_visible: false }, '0', true, ''],
])('shares %j with markup %s', (fields, markup, pricesVisible, end) => {
  const piece = { ...PLAIN, ...fields } as PieceRecord;
  expect(sharedText({ pieces: [piece], pricesVisible }, markup, '$')).toBe(
    `Line sheet — 1 pieces\n\nN1 ·  · 18K · 12.50 g${end}`,
  );
});
