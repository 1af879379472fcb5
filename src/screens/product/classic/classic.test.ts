/*
 * Feeds small server-like objects through the readers and checks the lists and texts the screen
 * would show. No component is rendered, so the cases pin down the data rules alone: order,
 * repeats, fallbacks and zero values.
 */
import { expect, it } from 'vitest';

import { keyDetails } from './keyDetails';
import { imageList, readGallery } from './media';
import { chips, isInStock, readClassicPiece, stoneTotals } from './piece';

/**
 * `rest` lands beside `product`, where stone and metal rows are read; register materials go inside
 * `product`.
 */
const piece = (product: object, rest: object = {}) =>
  readClassicPiece({ success: true, product, ...rest }, 7);

// An image without a sequence number comes before number 1. The address with a token names its
// file in a doubly encoded parameter, a/Own.JPG, and counts as a repeat of own.jpg.
it('lists own images, then the gallery in sequence, without repeats, documents and failures', () => {
  const at = (file: string) => `https://cdn.example/${file}`;
  const { images } = readGallery({
    images: [
      { url: at('third.jpg'), sequence_no: 3 },
      { url: at('first.jpg') },
      { url: at('second.jpg'), sequence_no: '1' },
      { url: at('get?file=a%252FOwn.JPG&token=x') },
      { url: at('report.pdf?v=2') },
      { url: at('broken.png') },
    ],
  });
  expect(imageList([at('own.jpg'), ''], images, [at('broken.png')]).map(({ url }) => url)).toEqual(
    ['own.jpg', 'first.jpg', 'second.jpg', 'third.jpg'].map(at),
  );
});

// A clarity of "Synthetic ruby" is enough to make a gemstone lab-grown, while "Created Emerald"
// already names its origin and gets no prefix.
it.each([
  [
    [{ stock_type: 'Diamond', total_pcs: 12 }, { name: 'Ruby' }],
    ['Natural Ruby', 'Natural Diamonds'],
  ],
  [[{ stock_type: 'Lab Grown Diamond', total_pcs: 1 }], ['Lab-grown Diamonds']],
  [[{ stock_type: 'Gemstone', clarity_name: 'Synthetic ruby' }], ['Lab-grown Gemstone']],
  [[{ stock_type: 'Created Emerald' }], ['Created Emerald']],
])('names the origin of %j', (stone, expected) => {
  expect(chips(piece({}, { stone }))).toEqual(expected);
});

it('shows the metal colour as the server writes it', () => {
  const rose = piece({ gold_color: 'PG' });
  expect(chips(rose)).toEqual(['PG']);
  expect(keyDetails(rose)[0]?.slice(0, 2)).toEqual(['Metal Color', 'PG']);
});

// 12 + 2 pieces and 0.5 + 1.25 carats, read from text or numbers under different field names.
it("totals the stone rows where the piece's own figures are 0", () => {
  const stone = [
    { stock_type: 'DIAMOND', total_pcs: '12', total_qty: '0.5' },
    { code: 'RB', carats: 1.25, total_pcs: 2 },
  ];
  expect(stoneTotals(piece({ diamondpcs: 0 }, { stone }))).toMatchObject({
    pieces: 14,
    carats: 1.75,
  });
});

// A `pietra` of '1' selects carats and leaves out the fineness; the other row gets grams with
// three decimals.
it('lists metal and register materials that have a weight', () => {
  const materials = [
    { descrizione: 'Zaffiro', pietra: '1', quantita: 0.5, numero_pietre: 3, titolo: 750 },
    { sigla: 'AU', quantita: '4.2', titolo: 750, colore: 'giallo' },
    { codice: 'X', quantita: 0 },
  ];
  const metal = [
    { code: 'G18', total_qty: 3 },
    { name: 'Solder', weight: 0 },
  ];
  expect(keyDetails(piece({ materials }, { metal })).map((row) => row.slice(0, 2))).toEqual([
    ['G18', '3.00 g'],
    ['Zaffiro', '0.50 ct · n. 3'],
    ['AU', '4.200 g · 750‰ · giallo'],
  ]);
});

it('tells sold out from unknown stock', () => {
  expect(['2', 0, null].map((stock) => isInStock(piece({ stock })))).toEqual([true, false, null]);
});
