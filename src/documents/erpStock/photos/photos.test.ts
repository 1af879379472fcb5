/*
 * Checks the steps from a stock row to a photo address: adding the token, choosing the id,
 * queueing lookups and falling back between sources. Spies stand in for the ERP calls. Lookup
 * results are cached for as long as the module lives, so the tests that look items up use
 * different stock ids.
 */
import { beforeAll, expect, it, vi } from 'vitest';

import { erpapi, setErpToken } from '@/net/erp';
import { eventually } from '@test/eventually';

import { firstPhoto } from './lookups';
import { firstAttempt, nextAttempt } from './sources';
import { authImageUri, stockIdOf } from './urls';

// Vitest hoists this above the imports, so the test build's values are in place when the ERP
// modules load.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

// The plus sign shows that the token is encoded, since a bare one in a query can be read as a
// space.
beforeAll(() => setErpToken('a+b'));

it.each([
  ['https://shop.test/a.jpg', 'https://shop.test/a.jpg?token=a%2Bb'],
  ['https://shop.test/a?w=9#top', 'https://shop.test/a?w=9&token=a%2Bb#top'],
  ['https://shop.test/a?token=old', 'https://shop.test/a?token=old'],
  ['https://shop.test.evil.example/a', 'https://shop.test.evil.example/a'],
  ['https://shop.test@evil.example/a', 'https://shop.test@evil.example/a'],
])('gives the token to the ERP only: %s', async (url, loadable) => {
  expect(await authImageUri(url)).toBe(loadable);
});

// A numeric 0 is passed over, but the text '0' counts as present.
it('takes the first stock id that is present', () => {
  expect([{ stock_id: 0, id: 12 }, { stock_id: '0', id: 12 }, {}].map(stockIdOf)).toEqual([
    12, 0, 0,
  ]);
});

it('runs four lookups at a time, and one for each item', async () => {
  // Holds each request open until the test answers it, which makes the limit of four visible.
  const respond: (() => void)[] = [];
  const request = vi.spyOn(erpapi, 'erpStockPhotos').mockImplementation(async (query) => {
    await new Promise<void>((resolve) => respond.push(resolve));
    return { success: true, images: [`/${query?.stock_id}.jpg`] };
  });
  // Six calls for five items: both calls for item 1 share a lookup.
  const photos = Promise.all([1, 1, 2, 3, 4, 5].map((id) => firstPhoto(id)));
  await eventually(() => expect(request).toHaveBeenCalledTimes(4));
  respond[0]?.();
  await eventually(() => expect(request).toHaveBeenCalledTimes(5));
  for (const resolve of respond) resolve();
  expect(await photos).toEqual(['/1.jpg', '/1.jpg', '/2.jpg', '/3.jpg', '/4.jpg', '/5.jpg']);
});

it('tries every source of a thumbnail, then gives up', async () => {
  // The query by `stock_id` fails, which forces the second one by `item_id`.
  vi.spyOn(erpapi, 'erpStockPhotos').mockImplementation(async (query) =>
    query?.item_id ? { success: true, images: ['stock.jpg'] } : { error: 'Not found' },
  );
  vi.spyOn(erpapi, 'erpJewelleryItem').mockResolvedValue({
    success: true,
    row: { foto_url: '/code.jpg' },
  });
  const sources = {
    stockId: 9,
    fallbackUri: '/fallback.jpg',
    rawUri: '/raw.jpg',
    code: 'V1',
    width: 320,
  };
  const tried = [];
  for (let now = await firstAttempt(sources); now.uri; now = await nextAttempt(now, sources)) {
    tried.push(now.uri);
  }
  const stock = 'https://shop.test/stock.jpg?w=320&token=a%2Bb';
  // The stock photo comes twice, at step 0 and again at step 3, before the code's image at step 4.
  expect(tried).toEqual([stock, '/fallback.jpg', '/raw.jpg', stock, '/code.jpg']);
});
