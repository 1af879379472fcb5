/*
 * Checks how raw server fields become what a piece card, a hold and an enquiry say. Most cases
 * build a piece with the real reader and pass it to the text functions, so they cover the two
 * together: a changed reader can fail a case about a label. The tables put the loose forms that a
 * server may send, such as numbers as strings, empty strings and missing fields, beside the exact
 * text expected.
 */
import { describe, expect, it, vi } from 'vitest';

import {
  metalName,
  pieceImages,
  pieceTitle,
  productCodeBoth,
  productCodeLong,
  readPiece,
  readShopPiece,
  uniquePieces,
  withPhotosFirst,
} from '@/net/piece';

import { holdText, readHolds, timeLeft } from './actions/holds';
import { codeLine, designLine, priceText, weightsLine } from './card/cardText';
import { dotUnder } from './card/dots';
import { enquiryOf } from './quote/enquiry';

// Only the bundler can load the icon font.
vi.mock('@/ui/Icon', () => ({ Icon: () => null }));

/**
 * Reads the fields as the app would, with id 7 unless the case gives another. The `!` holds
 * because there is an id in each case.
 */
const piece = (fields: object = {}) => readPiece({ id: 7, ...fields })!;

describe('piece labels', () => {
  it.each([
    [{ category_name: 'RINGS', diamondwt: '0.35' }, 'Diamond Ring'],
    [{ category: 'earrings', stonewt: 1.2 }, 'Gemstone Earring'],
    [{ category: 'rose-gold necklace sets' }, 'Rose-Gold Necklace Set'],
    [{ category: "MEN'S BÉBÉ RINGS" }, "Men's Bébé Ring"],
    [{ category: 'ROSE_GOLD RINGS' }, 'Rose_gold Ring'],
    [{}, 'Piece'],
  ])('%j is titled %j', (fields, title) => expect(pieceTitle(piece(fields))).toBe(title));

  // A colour may name several metals, with or without a separator. Platinum on its own drops the
  // karat, and an unknown colour is kept as it was written.
  it.each([
    ['18K', 'WG', '18K White Gold'],
    ['18K', 'YGWG', '18K Yellow & White Gold'],
    ['18K', 'WG+PT', '18K White Gold & Platinum'],
    ['18K', 'pg/rg', '18K Rose Gold'],
    ['950', 'PT', 'Platinum'],
    ['14K', 'Two tone', '14K Two tone'],
    [null, undefined, ''],
  ])('%j and %j are %j', (karat, colour, name) => expect(metalName(karat, colour)).toBe(name));

  it.each([
    [{ design_code: 'D1', item_code: 'I9' }, 'D1  ·  I9', 'D1 (I9)'],
    [{ design_code: 'D1', item_code: 'D1' }, 'D1', 'D1'],
    [{ item_code: 'I9' }, 'I9', 'I9'],
    [{ matricola: 'M1', codice_modello: 'C2', name: 'N' }, 'M1  ·  C2', 'N'],
    [{ name: ' 5531 ' }, '5531', '5531'],
    [{}, '', ''],
  ])('%j has the codes %j and %j', (fields, both, long) => {
    expect([productCodeBoth(fields), productCodeLong(fields)]).toEqual([both, long]);
  });
});

// Strings, `url` and `image_url` are accepted in one list, while numbers, null and empty addresses
// are skipped. The thumbnail counts only when the list yields nothing.
it('reads photos in every response format', () => {
  const [first, second, third] = [1, 2, 3].map((index) => `https://a.test/${index}.jpg`);
  const images = [first, { url: second }, 5, null, { image: '' }, { image_url: third }];
  const thumbnail = 'https://a.test/t.jpg';
  expect(pieceImages(piece({ images, thumbnail }))).toEqual([first, second, third]);
  expect(pieceImages(piece({ images: [{}], image: thumbnail }))).toEqual([thumbnail]);
  expect(pieceImages(piece())).toEqual([]);
});

it('shows one piece of each design, with photos where enough have one', () => {
  // Two codes differ only in case, and the last piece, `e`, is the one without a photo.
  const all = ['ab1', 'AB1', 'b', 'c', 'd', 'e'].map((design_code, index) =>
    piece({ design_code, thumbnail: index < 5 ? 'https://a.test/1.jpg' : '' }),
  );
  const codes = (pieces: typeof all) => pieces.map(({ design_code }) => design_code).join();
  // `AB1` goes as a repeat of `ab1`, and `b` is excluded by `B`, so both comparisons ignore case.
  expect(codes(uniquePieces(all, ['B']))).toBe('ab1,c,d,e');
  // Four different designs have a photo, which is enough by default, so `e` is left out.
  expect(codes(withPhotosFirst(all))).toBe('ab1,b,c,d');
  // Asking for 5 exceeds the four designs with photos, so `e` is kept but moves behind them,
  // although it comes first in the reversed list.
  expect(codes(withPhotosFirst([...all].reverse(), 5))).toBe('d,c,b,AB1,e');
});

// `priceText` looks at neither `sale_price` nor `price_visible`, so the reader must already have
// merged them into `price`: 950.4 replaces 1200 and is rounded to 950, and a hidden price becomes
// null. A sale price without a regular one doesn't count, and an empty `price_visible` doesn't
// hide anything.
describe('a card', () => {
  it.each([
    [{ price: 1200, sale_price: '950.4' }, true, '€950'],
    [{ price: '0' }, true, null],
    [{ price: 845.5, item_currency_symbol: '£' }, true, '£846'],
    [{ sale_price: 950 }, true, null],
    [{ pricecode: 1200 }, true, null],
    [{ price: '' }, true, null],
    [{ price: 1200, price_visible: 0 }, true, null],
    [{ price: 1200, price_visible: 'false' }, true, null],
    [{ price: 1200, price_visible: '' }, true, '€1,200'],
    [{ price: 1200 }, false, null],
  ])('of %j, prices shown: %j, costs %j', (fields, mayShow, text) => {
    expect(priceText(piece(fields), '€', mayShow)).toBe(text);
  });

  it("shows the shop's `pricecode` where it sends no price, also after another parse", () => {
    const prices = [
      { pricecode: 5 },
      { price: '', pricecode: '5' },
      { price: 0, pricecode: 5 },
      { pricecode: '0.00' },
      { pricecode: 9, sale_price: 7 },
    ];
    const pieces = prices.map((fields) => readShopPiece({ stock_id: 7, ...fields }));
    expect(pieces.map((shown) => shown?.price)).toEqual([5, 5, null, null, 7]);
    const hidden = readShopPiece({ id: 7, pricecode: 5, price_visible: 0 });
    // Reading a piece that was already read must change nothing, including a price that was hidden
    // the first time.
    expect([...pieces, hidden].map(readShopPiece)).toEqual([...pieces, hidden]);
  });

  it('converts a storefront price unless it has a currency of its own', () => {
    // Dividing by 32 makes a converted amount easy to tell from an unconverted one: 3200 becomes
    // $100.
    const money = (amount: number) => `$${amount / 32}`;
    const costs = (fields: object) =>
      priceText(readShopPiece({ id: 7, item_currency_symbol: '£', ...fields })!, '€', true, money);
    // A `pricecode` is converted even though the piece names £. In the last row it also wins over
    // the sale price of 80, which would have given $2.5.
    const prices = [
      { price: 3200, item_currency_symbol: '' },
      { price: 3200 },
      { pricecode: 3200 },
      { pricecode: 3200, sale_price: 80 },
    ];
    expect(prices.map(costs)).toEqual(['$100', '£3,200', '$100', '$100']);
  });

  it('omits the facts that a piece lacks', () => {
    expect(weightsLine(piece({ grossWt: '12.5', stonewt: 1.2 }))).toBe('12.50 g • Stone 1.20 ct');
    // The name is added only when it serves as a stock number: 5531 does, while a repeated code,
    // "Band" and "Ring 18K" don't. Without a design code the name stands alone.
    const codes = [
      { design_code: 'R-12', name: 5531 },
      { design_code: 'R-1', name: 'R-1' },
      { design_code: 'R', name: 'Band' },
      { design_code: 'R', name: 'Ring 18K' },
      { name: 'N' },
    ];
    expect(codes.map((fields) => codeLine(piece(fields)))).toEqual([
      'R-12 · Stock no. 5531',
      'R-1',
      'R',
      'R',
      'N',
    ]);
    // Any truthy `design_collapsed`, here 812, selects the text for the whole design.
    const design = { design_pieces: '3', design_index: 2 };
    const designs = [design, { ...design, design_collapsed: 812 }, { design_pieces: 1 }];
    expect(designs.map((fields) => designLine(piece(fields)))).toEqual([
      'Piece 2 of 3 of this design',
      '3 pieces of this design',
      '',
    ]);
  });

  it('switches to the photo whose dot was pressed, else to the next', () => {
    // With slots of 16, x = 17 falls in slot 1. -2 and 900 are clamped to the first and last dot,
    // and a press without a position wraps from 3 to 0.
    const row = { width: 16, count: 4, current: 3 };
    expect([-2, 17, 900, undefined].map((x) => dotUnder(x, row))).toEqual([0, 1, 3, 0]);
  });
});

describe('a hold', () => {
  // Without a zone the time is read as local, so the result doesn't depend on where the test runs.
  // From 10:00 to 15:10 counts as 5 whole hours, a past end gives 0, and an unreadable one adds no
  // text.
  const now = new Date('2026-05-02T10:00').getTime();
  it.each([
    ['Held for you', '2026-05-02 15:10', 'On hold for you · 5\u00a0h', true],
    ['on-hold', 'soon', 'On hold for you', true],
    ['pending', '2026-05-01T10:00', 'Hold requested · 0\u00a0h', false],
  ])('%j until %j reads %j', (status, until, text, confirmed) => {
    const hold = { stock_id: 1, status, until };
    const line = holdText(hold);
    expect([line.text + timeLeft(hold, now).remaining, line.confirmed]).toEqual([text, confirmed]);
  });

  it('is ignored once ended, and the last of several wins', () => {
    const ended = ['CANCELLED', 'Rejected', 'expired', 'Released', 'Declined'];
    // The ended holds differ in case on purpose, and the last two entries are not records at all;
    // none of them may disturb the running holds.
    const holds = [...ended.map((status, index) => ({ stock_id: index, status })), null, 'x'];
    const running = ['requested', 'Held for you'].map((status) => ({ stock_id: '9', status }));
    // The id is sent as the string '9' but looked up as a number.
    expect(readHolds([...holds, ...running]).get(9)?.status).toBe('Held for you');
    expect(readHolds(ended.map((status) => ({ stock_id: 1, status }))).size).toBe(0);
  });
});

it('builds an enquiry: the quantity defaults to 1 and blank comments are omitted', () => {
  const [a, b] = [piece({ design_code: 'A' }), piece({ id: '8', name: 'B', category: 'rings' })];
  // '0' is no valid quantity and becomes 1, while '012' is read as 12. Comments are trimmed, but
  // the note is passed on as typed.
  const typed = { quantities: { 7: '0', 8: '012' }, comments: { 7: '  ', 8: ' In rose ' } };
  expect(enquiryOf('quotation', [a, b], { note: ' ', ...typed })).toEqual({
    kind: 'quotation',
    note: ' ',
    items: [
      { id: 7, code: 'A', name: 'Piece', qty: 1 },
      { id: '8', code: 'B', name: 'Ring', qty: 12, comment: 'In rose' },
    ],
  });
});
