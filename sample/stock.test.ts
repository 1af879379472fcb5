/*
 * Runs one shop for all the tests and talks to it over HTTP as a signed-in customer. The tests
 * share its state, so a hold or an enquiry made in one is still there in the next. Where something
 * takes time, they advance the shop's clock instead of waiting; the clock is never set back. Most
 * answers are compared with other answers of the same shop, not with fixed numbers.
 */
import { afterAll, beforeAll, describe, expect, it } from 'vitest';

import { startShop, type Shop } from './server';

let shop: Shop;
let token: string;
beforeAll(async () => {
  shop = await startShop();
  token = shop.state.signIn(shop.state.customers[0]!);
});
afterAll(() => shop.close());

/**
 * A body makes it a POST; without one the body stays undefined, because fetch rejects a GET that
 * has one. The default for `parts` is evaluated at each call, so it sees the token that beforeAll
 * sets later. The HTTP status isn't checked: a refusal shows in the JSON.
 */
const portal = async (path: string, body?: object, parts = token) => {
  const answer = await fetch(`${shop.url}/api/weblogin/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { authorization: `Bearer ${parts}`, 'content-type': 'application/json' },
    body: body && JSON.stringify(body),
  });
  return answer.json();
};
interface Option {
  key: string;
  ids?: number[];
  count: number;
}
const sum = (options: Option[]) => options.reduce((total, { count }) => total + count, 0);

describe('the filters of the stock', () => {
  // None of these queries selects anything in the five groups summed below. A group ignores its
  // own selection, so with a category chosen the categories would add up to more than the total.
  it.each(['', 'stone=gemstone&has_image=1', 'q=ring', 'karat=402&dia_min=0.5'])(
    'add up, and show as many pieces as they promise: %s',
    async (query) => {
      const facets = await portal(`filters?${query}`);
      const { total } = await portal(`stock?${query}`);
      expect(facets.total).toBe(total);
      // Keeps the sums from agreeing merely because nothing was found.
      expect(total).toBeGreaterThan(3);
      // In these groups a piece falls under one option. Stones can't be summed like this, since a
      // piece with diamonds alone counts under two options.
      for (const group of ['categories', 'subcategories', 'collections', 'metals', 'prices']) {
        expect(sum(facets[group]), group).toBe(total);
      }
      // An option with a count of 0 would prove little about the filter.
      const option: Option = facets.categories.find(({ count }: Option) => count > 0);
      const chosen = await portal(`stock?${query}&category=${option.ids}`);
      expect(chosen.total).toBe(option.count);
    },
  );

  it('keep the other choices of a group in sight', async () => {
    const all = await portal('filters');
    const rings = await portal(`filters?category=${all.categories[0].ids}`);
    // Only the categories ignore the chosen category; the total does follow it, and so equals that
    // option's count.
    expect(rings.categories).toEqual(all.categories);
    expect(rings.total).toBe(all.categories[0].count);
  });
});

it('finds a hyphenated word, and a design by its code alone', async () => {
  expect((await portal('stock?q=three-stone+ring')).total).toBeGreaterThan(0);
  const { products } = await portal('stock?ids=1033');
  const found = await portal(`stock?limit=100&q=${products[0].design_code}`);
  const codes = found.products.map((one: { design_code: string }) => one.design_code);
  // Several pieces can share a design, so sets of codes are compared. An empty result fails as
  // well.
  expect(new Set(codes)).toEqual(new Set([products[0].design_code]));
});

it('has one price for a piece in every firm, also in the picks for a customer', async () => {
  for (const ccode of ['VELMORA', 'HLC']) {
    // Each path ends in '?' or '&', so that `ccode` can be appended directly.
    const ask = async (path: string) => {
      const headers = { authorization: `Bearer ${token}` };
      return (await fetch(`${shop.url}/api/${path}ccode=${ccode}`, { headers })).json();
    };
    const { store } = await ask('custapp/config?');
    const { product } = (await ask('custapp/foryou?')).items[0];
    const { products } = await ask(`weblogin/stock?ids=${product.id}&`);
    expect(products[0]).toMatchObject({
      price: product.price,
      item_currency_code: store.base_currency,
    });
  }
});

it('pages through the whole stock without showing a piece twice', async () => {
  const ids = new Set<number>();
  // Just enough to enter the loop; the first page then brings the real total.
  let total = 1;
  for (let offset = 0; offset < total; offset += 100) {
    const page = await portal(`stock?sort=price_low&limit=100&offset=${offset}`);
    total = page.total;
    for (const { id } of page.products) ids.add(id);
  }
  // A piece shown twice would push another off the pages and leave the set smaller than the total.
  // Pieces of equal price are where an unstable order would show.
  expect(ids.size).toBe(total);
});

it('holds a piece for one firm until the time is up', async () => {
  const other = shop.state.signIn(shop.state.customers[4]!);
  const ask = { type: 'hold', hours: 24, items: [{ id: 1001 }] };
  const colleague = shop.state.signIn(shop.state.customerWith('rohan@mehta.example')!);
  const seen = async (by = other) =>
    (await portal('stock?ids=1001', undefined, by)).products[0].on_hold;
  const status = async () => (await portal('holds')).holds[0].status;

  expect(await portal('request', ask)).toMatchObject({ success: true });
  expect(await status()).toBe('Requested');
  // The first request already blocks others while it is still 'Requested'.
  expect(await portal('request', ask, other)).toMatchObject({ success: false });
  // Runs whatever has come due before it returns, so the next request sees the hold confirmed.
  shop.state.advanceClock(60_000);
  expect([await status(), await seen()]).toEqual(['Held for you', true]);
  // The colleague shares the hold: the piece isn't marked as held for him, and his list of holds
  // is the same.
  expect(await seen(colleague)).toBe(false);
  expect(await portal('holds', undefined, colleague)).toEqual(await portal('holds'));
  // The clock is now 24 hours and a minute past the request.
  shop.state.advanceClock(24 * 3_600_000);
  expect([await status(), await seen()]).toEqual(['Expired', false]);
});

it('answers an enquiry after a while, and keeps the replies in its text', async () => {
  const items = [{ id: 1002, qty: 2, comment: 'In rose gold' }, { id: 1003 }];
  const { id } = await portal('enquiries', { items, note: 'By Friday' });
  await portal('enquiries/reply', { id, text: 'Any news?' });
  const find = async () =>
    (await portal('enquiries')).requests.find((one: { id: number }) => one.id === id);
  expect(await find()).toMatchObject({ status: 'new', answer: '', ref: '1002,1003' });
  // Fixes the order of the text: each piece with its comment beneath, then the note, then the
  // reply at the very end. The second item has no quantity and counts as 1.
  expect((await find()).body).toMatch(
    /\n• V\S+ — .+ × 2\n↳ In rose gold\n• V\S+ — .+ × 1\nNote: By Friday\n\n💬 Customer reply \(.+\): Any news\?$/,
  );
  shop.state.advanceClock(60_000);
  expect(await find()).toMatchObject({ status: 'answered', answer: expect.stringMatching(/./) });
});
