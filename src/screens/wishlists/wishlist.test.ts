/*
 * Checks how wishlist records are read, how uploads are named and what the printed page contains,
 * with plain values and no network. `ring` has a code, metal, price and quantity, while `bare` has
 * only its two ids and so exercises the fallbacks. Both are built by `readLine`, so a change there
 * also reaches the card and document tests.
 */
import { expect, test } from 'vitest';

import { uploadedFile } from './media';
import { cardPiece, docItems, parseAttach, readLine, readSavedLines } from './wishlist';
import { wishlistPage } from './wishlistPdf';

const ring = readLine({
  id: 1,
  stock_id: 11,
  item_code: 'R<1>',
  gold_karat: '18K',
  pricecode: '1200',
  qty: 2,
})!;
const bare = readLine({ id: 2, stock_id: 12 })!;

test.each([
  [null, []],
  [['a'], ['a']],
  ['["a","b"]', ['a', 'b']],
  ['"a"', ['a']],
  ['null', []],
  ['/media/a.jpg', ['/media/a.jpg']],
])('attachments %j', (value, expected) => expect(parseAttach(value)).toEqual(expected));

// The last URI ends in a slash and leaves no name, so the kind supplies one.
test.each([
  ['file:///a/rec-17.m4a', 'audio', 'rec-17.m4a', 'audio/m4a'],
  ['file:///a/IMG_1.PNG?x=1', 'image', 'IMG_1.PNG', 'image/png'],
  ['content://media/', 'image', 'image_file', 'image/jpeg'],
] as const)('the upload of %s', (uri, kind, name, type) => {
  expect(uploadedFile(uri, kind)).toEqual({ name, type });
});

test('saved pieces and bare lines get their defaults', () => {
  // The empty record has no piece id and must be dropped: the expected array has one entry, and
  // its length counts.
  expect(
    readSavedLines([{ product_id: 5, title: 'Band', design: 'B-5', price: 90 }, {}]),
  ).toMatchObject([
    { id: 'saved-5', stock_id: 5, name: 'Band', item_code: 'B-5', pricecode: 90, qty: 1 },
  ]);
  // A hidden price reads as 0 despite the 90, and a sale price of 70 replaces it.
  const priced = [{ price_visible: '0' }, { sale_price: 70 }].map((fields) => ({
    id: 6,
    pricecode: 90,
    ...fields,
  }));
  expect(readSavedLines(priced).map(({ pricecode }) => pricecode)).toEqual([0, 70]);
  expect(docItems([bare])).toEqual([{ id: 12, name: '#12', code: '', price: 0, qty: 1 }]);
});

test("a line's card gets the base price, without a symbol that would stop its conversion", () => {
  const line = readLine({ ...ring.fields, item_currency_symbol: '₹', sale_price: 99 })!;
  expect(cardPiece(line)).toMatchObject({ id: 11, price: 1200, item_currency_symbol: '' });
  expect(cardPiece(bare)?.price).toBeNull();
});

test('the document escapes its values and can leave the prices out', () => {
  const list = { name: 'A & <b>', description: '<img src=x>' };
  const page = String(wishlistPage(list, [ring, bare], true));
  // The total is 1200 × 2 + 0 × 1 = 2,400, since `bare` has no price and adds nothing.
  for (const text of [
    'A &amp; &lt;b&gt;',
    '&lt;img',
    'R&lt;1&gt;',
    '>#12<',
    '>-<',
    '>On request<',
    '2,400',
    '2 item(s)',
    '>Q&amp;V DIAMOND JEWELLERY<',
  ]) {
    expect(page).toContain(text);
  }
  // `\D?` allows for a currency symbol, and the `s` flag lets the match run across line breaks.
  expect(String(wishlistPage(list, [], true))).toMatch(/Total Value.*?>\D?0</s);
  expect(String(wishlistPage(list, [ring], false))).not.toMatch(/Price|Total Value|\$/);
});
