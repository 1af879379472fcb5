/*
 * Runs raw server records through the real parsers and checks the texts that come out, so a
 * failure may lie in the reading, in the derived facts or in the formatting. Labels go from a
 * product and its stone rows through readDetail and pieceFacts to chips, tiles and details. Prices
 * go from a stock response through resolveTradePrice or railPrice to their text. The photo test
 * merges shop and portal URLs. The tests share only constant inputs, so they can run in any order.
 */
import { describe, expect, it } from 'vitest';

import { pieceFacts } from './facts';
import { chips, details, stockStatus, tiles } from './labels';
import { allPhotos, portalImages } from './photos';
import { readDetail, type StoneRow } from './readDetail';
import { railPrice, railPriceText, resolveTradePrice, tradePriceText } from './tradePrice';

/**
 * Gives the product id 7 and requests '7', so readDetail accepts it and also has to match a number
 * with a string. A case that set its own id would override the 7 and be rejected.
 */
const facts = (product: object, stone: StoneRow[] = []) =>
  pieceFacts(readDetail({ product: { id: 7, ...product }, stone }, '7'));
/**
 * Gives undefined when the row is absent, which is how the tests below assert that details left it
 * out.
 */
const valueOf = (rows: readonly (readonly [string, string])[], label: string) =>
  rows.find(([name]) => name === label)?.[1];

it('rejects a response for another piece', () => {
  // Even a successful response fails when its id differs. It has no message, so the default text
  // appears; on the next line the server's own message wins.
  expect(() => readDetail({ success: true, product: { id: 8 } }, 7)).toThrow('could not be loaded');
  expect(() => readDetail({ product: null, message: 'It is sold.' }, 7)).toThrow('It is sold.');
});

describe('piece labels', () => {
  // Counts and weights come as strings here and as numbers in the emerald row, so both forms are
  // covered.
  const ruby = { stock_type: 'RUBY', clarity_name: '', total_pcs: '3', total_qty: '0.25' };
  const emerald = { stock_type: 'EMERALD', total_pcs: 1, total_qty: 0.4 };

  it.each([
    [{ ai_title: 'Halo Ring', design_code: 'D1' }, 'Halo Ring'],
    [
      { gold_karat: '18K', gold_color: 'YG', category_name: 'RINGS', diamondwt: '0.3' },
      '18K Yellow Gold Diamond Rings',
    ],
    [{ gold_karat: '950', gold_color: 'PT', category_name: 'bands' }, 'Platinum Bands'],
    [{}, ''],
  ])('%j is titled %j', (product, title) => {
    expect(facts(product).title).toBe(title);
  });

  it('falls back to the stone rows', () => {
    const piece = facts({ gold_karat: '18K', gold_color: 'YG', category_name: 'RINGS' }, [ruby]);
    expect(piece).toMatchObject({
      title: '18K Yellow Gold Ruby Rings',
      gems: { count: 3, carats: 0.25 },
    });
    // The row has three decimals for diamonds but two for gemstones.
    expect(valueOf(details(piece), 'Gemstone')).toBe('3 Rubys – 0.25 ct');
    expect(chips(facts({}, [emerald]))).toEqual(['Natural Emerald']);
    // The first tile falls back to the gem because this piece has no diamonds.
    expect(tiles(facts({}, [emerald]))[0]?.value).toBe('Emerald · 0.40 ct');
  });

  // Earrings, even misspelt, must not be offered a ring size, and bands don't get one either. The
  // "#" is dropped from the size in each case.
  it.each([
    ['RINGS', 'Ring size'],
    ['Engagement ring', 'Ring size'],
    ['Earrings', 'Size'],
    ['EARING', 'Size'],
    ['Bands', 'Size'],
  ])('%s have a %s', (category_name, label) => {
    expect(tiles(facts({ category_name, product_size: '#14' }))[3]).toMatchObject({
      label,
      value: '14',
    });
  });

  // A piece of platinum alone has no karat chip, while one that mixes gold and platinum keeps it.
  // A colour that isn't recognised, such as "two tone", adds no chip.
  it.each([
    [{ gold_karat: '18K', gold_color: 'YG/WG' }, ['18K Gold', 'Yellow & White Gold']],
    [{ gold_karat: '18K', gold_color: 'WG+PT' }, ['18K Gold', 'White Gold']],
    [{ gold_karat: '950', gold_color: 'PT' }, ['Platinum']],
    [{ gold_karat: '14K', gold_color: 'two tone' }, ['14K Gold']],
    [{ diamondpcs: 2 }, ['Natural Diamonds']],
  ])('%j has the chips %j', (product, expected) => {
    expect(chips(facts(product))).toEqual(expected);
  });

  // Labradorite guards against taking any name that begins with "lab" as lab-grown.
  it.each([
    [{ stock_type: 'Lab Grown Diamond' }, 'Lab-grown Diamonds'],
    [{ stock_type: 'CVD DIAMOND' }, 'Lab-grown Diamonds'],
    [{ stock_type: 'Stone', clarity_name: 'LAB GROWN RUBY' }, 'Lab-grown Rubys'],
    [{ stock_type: 'Stone', clarity_name: 'LABRADORITE' }, 'Natural Labradorites'],
  ])('labels %j as %s', (row, chip) => {
    expect(chips(facts({}, [{ ...row, total_pcs: 2, total_qty: 1 }]))).toEqual([chip]);
  });

  // The first gem names the chip. A lab-created ruby says nothing about the diamonds, whereas a
  // CVD or LAB_GROWN row makes them lab-grown.
  it.each([
    [
      ['Emerald', 'Lab Created Ruby'],
      ['Natural Emeralds', 'Natural Diamonds'],
    ],
    [
      ['Lab Created Ruby', 'Emerald'],
      ['Lab-grown Rubys', 'Natural Diamonds'],
    ],
    [
      ['Emerald', 'CVD'],
      ['Natural Emeralds', 'Lab-grown Diamonds'],
    ],
    [
      ['Emerald', 'LAB_GROWN'],
      ['Natural Emeralds', 'Lab-grown Diamonds'],
    ],
    [
      ['Emerald', 'Stone'],
      ['Natural Emeralds', 'Natural Diamonds'],
    ],
  ])('%j beside diamonds are %j', (stones, expected) => {
    // Each row has a single piece, so the plural "Emeralds" shows that the count isn't taken from
    // the first row alone.
    const rows = stones.map((stock_type) => ({ stock_type, total_pcs: 1, total_qty: 1 }));
    expect(chips(facts({ diamondpcs: 8 }, rows))).toEqual(expected);
  });

  // "Pear Rings" contains "ear rings" but is still a ring, so the match has to respect where the
  // word starts.
  it.each([
    ['EAR RINGS', false],
    ['Ear-rings', false],
    ['Pear Rings', true],
  ])('%s has a ring size: %s', (category_name, isRing) => {
    expect(facts({ category_name }).isRing).toBe(isRing);
  });

  // Placeholders such as "N/A", "TBD" or a run of zeros count as no certificate, so the row
  // disappears. A number without a lab is enough to keep it.
  it.each([
    [{ certificate_no: 'N/A', lab_name: '-' }, undefined],
    [{ certificate_no: '0' }, undefined],
    [{ certificate_no: 'N.A.' }, undefined],
    [{ certificate_no: 'TBD' }, undefined],
    [{ certificate_no: '000' }, undefined],
    [{ certificate_no: '000000' }, undefined],
    [{ certificate_no: '612345', lab_name: 'gia' }, 'GIA Certified · 612345'],
    [{ certificate_no: 'A 12' }, 'Certified · A 12'],
  ])('%j is certified as %j', (product, expected) => {
    expect(valueOf(details(facts(product)), 'Certification')).toBe(expected);
  });

  it('shows the piece number only where it says something new', () => {
    const product = { design_code: 'VR-147', ai_title: 'Solitaire Ring' };
    const names = ['V20400', 'VR-147', 'Solitaire Ring'];
    // The last two names repeat the design code and the title, so they yield ''.
    expect(names.map((name) => facts({ ...product, name }).number)).toEqual(['V20400', '', '']);
  });

  // The row depends on the weight, not on the count, so it stays with "0 pcs".
  it('shows the diamond weight without a count', () => {
    expect(valueOf(details(facts({ diamondwt: 0.3 })), 'Diamonds')).toBe('0 pcs – 0.300 ct');
  });

  it('shows the net weight only when it differs', () => {
    const net = (Goldwt: number) =>
      valueOf(details(facts({ grossWt: '3.1', Goldwt })), 'Net metal weight');
    // Against a gross weight of 3.1, 3.1004 is only 0.0004 away and would print as the same 3.100
    // g, so it is left out; 3.05 is 0.05 away and is shown.
    expect([net(3.1004), net(3.05)]).toEqual([undefined, '3.050 g']);
  });

  it.each([
    [{ stock_status: 'Reserved', stock: 1 }, 'On memo / reserved'],
    [{ stock_status: 'sold', stock: 1 }, 'Sold — similar pieces on request'],
    [{ stock: '1' }, 'Available'],
    [{ stock: 0 }, 'Made to order'],
  ])('%j has the status %s', (product, text) => {
    expect(stockStatus(product).text).toBe(text);
  });
  it('is not available while another client holds it', () => {
    // The hold replaces "Available" but not "Sold".
    const texts = [{ stock: 1 }, { stock_status: 'sold' }].map(
      (product) => stockStatus(product, true).text,
    );
    expect(texts).toEqual(['On hold for another client', 'Sold — similar pieces on request']);
  });
});

describe('the trade price', () => {
  const US = { code: 'USD', symbol: '$' };
  const priceText = (response: object, item: object, account = US) => {
    // The first product is a decoy that fails the test if the lookup ignores the id. The second is
    // found by its stock_id, a string, though the id asked for is a number.
    const products = [
      { id: 3, price: 9 },
      { stock_id: '7', price: 1500, ...item },
    ];
    // The case's response is spread last, so it can replace success and products.
    const price = resolveTradePrice({ success: true, products, ...response }, 7);
    return price && tradePriceText(price, account);
  };
  // At least one flag must be present, and each one present must allow the price: either record
  // can permit it alone, and either can veto it. "yes" is not a permission. A sale price of 950
  // replaces the 1500.
  it.each([
    [{ price_visible: '1' }, {}, 'USD 1,500.00'],
    [{ price_visible: true }, { price: 99.5, item_currency_symbol: '₹' }, '₹99.50'],
    [{}, { price_visible: 1 }, 'USD 1,500.00'],
    [{}, {}, null],
    [{ price_visible: false }, { price_visible: true }, null],
    [{ price_visible: true }, { price_visible: false }, null],
    [{ price_visible: true }, { price_visible: 'yes' }, null],
    [{ price_visible: true }, { sale_price: 950 }, 'USD 950.00'],
    [{ price_visible: true }, { price: 0 }, null],
    [{ price_visible: true }, { price: 'call us' }, null],
    [{ price_visible: true, products: null }, {}, null],
    [{ price_visible: true, success: 'true' }, {}, null],
  ])('%j with %j shows %j', (response, item, expected) => {
    expect(priceText(response, item)).toBe(expected);
  });

  // Shares its symbol with the US dollar, which makes "$" ambiguous in the cases below.
  const AU = { code: 'AUD', symbol: '$' };
  const EU = { code: 'EUR', symbol: '€' };
  // A "$" that matches the account's symbol takes the account's code, hence AUD. For the euro
  // account it differs, so it is read as USD. An explicit code wins over both, after trimming.
  it.each([
    [{}, EU, '€1,500.00', 'EUR 1,500.00'],
    [{}, { code: '', symbol: '' }, '1,500.00', '1,500.00'],
    [{ item_currency_symbol: '$' }, AU, 'AUD 1,500.00', 'AUD 1,500.00'],
    [{ item_currency_symbol: '$' }, EU, 'USD 1,500.00', 'USD 1,500.00'],
    [{ item_currency_symbol: '$', item_currency_code: 'HKD ' }, AU, 'HKD 1,500.00', 'HKD 1,500.00'],
    [{ item_currency_symbol: '£' }, AU, '£1,500.00', '£ 1,500.00'],
  ])('of %j for an account in %j reads %j, and %j on a rail', (named, account, page, rail) => {
    const item = { price: 1500, price_visible: true, ...named };
    expect(priceText({}, item, account)).toBe(page);
    // The assertion holds because the item above always has a price and its permission.
    expect(railPriceText(railPrice(item)!, account)).toBe(rail);
  });
  it('is on request on a rail unless the piece itself shows it', () => {
    expect(railPrice({ price: 980 })).toBeNull();
  });
});

it('deduplicates photos across hosts and URL encodings', () => {
  // The first photo matches the portal's doubly encoded one: two rounds of decoding turn that into
  // "x/ring one.JPG", and both keys become "ring one.jpg". The malformed thumbnail can't be
  // decoded, so its key stays the raw URL and the photo is kept.
  const shop = ['https://a.test/x/ring%20one.jpg?w=1000', 'https://a.test/two.png'];
  const portal = portalImages({
    images: [
      'https://b.test/asset?p=x%252Fring%2520one.JPG&w=2',
      { url: 'https://b.test/3.webp' },
      {},
    ],
    thumbnail: 'https://b.test/%E0%A4%A',
  });
  // Of two matching photos the shop's URL survives, as it comes first.
  expect(allPhotos(shop, portal)).toEqual([
    ...shop,
    'https://b.test/3.webp',
    'https://b.test/%E0%A4%A',
  ]);
});
