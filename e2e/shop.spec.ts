/*
 * Drives the catalogue against a sample shop: browsing, filters, sorting, search by words or
 * photo, and product lists. Each test opens the app through `openAs`, acts on controls by their
 * accessible names, and then checks the page, the phone's storage or the requests that the shop
 * recorded. Answers given to `shop.next` replace the shop's own, so they have to be queued before
 * the step that sends the request. Requests and storage lag behind a click, which is why many of
 * these checks poll.
 */
import type { Page } from '@playwright/test';

import { button, expect, expectAccessible, field, openTab, test } from './fixtures';
import { allPieces } from '../sample/data/pieces';
import { photograph } from '../sample/images/studio';
import { lookAlikes } from '../sample/photoSearch';
import { inStock, photo } from '../sample/records';
import type { Shop } from '../sample/server';

/**
 * The end of the pattern keeps out longer paths: `GET /api/custapp/products?limit=3` matches, `GET
 * /api/custapp/products/1001` doesn't.
 */
const PRODUCTS = /^GET \/api\/custapp\/products(\?|$)/;
/**
 * Searches from the end, because each change of a filter can add a request. It is undefined until
 * the list has been asked for once.
 */
const lastQuery = (shop: Shop) =>
  shop.requests.findLast(({ path }) => path === '/api/custapp/products')?.query;
/**
 * The tests look for this message on the screen, which shows that the app passes on the shop's own
 * words.
 */
const down = { status: 503, body: { success: false, message: 'The catalogue is being updated.' } };

// The steps build on one another: the price range and formula are added to the category, and the
// sorting starts from the cleared filters.
test('a private buyer opens a category, narrows it by price and sorts it', async ({
  page,
  openAs,
  shop,
}) => {
  await openAs('thomas', { route: 'Categories' });
  // The capitals show that the search for categories ignores case.
  await field(page, 'Search categories…').fill('NECK');
  await button(page, 'Necklaces').click();
  // The count appears once the list has been answered, so the query can be read below without
  // polling.
  await expect(page.getByText(/^\d+ of \d+ Designs$/)).toBeVisible();
  expect(lastQuery(shop)).toMatchObject({ categoria: expect.any(String), sort: 'newest' });

  await button(page, /^Filters/).click();
  await expect(page.getByRole('radio', { name: 'Necklaces' })).toBeChecked();
  await button(page, 'Price').click();
  await button(page, 'ING').click();
  await button(page, '1K – 5K').click();
  // The chosen labels become plain query values: `1K – 5K` is sent as 1000 and 5000, and `ING` as
  // formula 2.
  await expect
    .poll(() => lastQuery(shop))
    .toMatchObject({ price_min: '1000', price_max: '5000', formula_id: '2' });
  await expectAccessible(page);
  // The letter must not cut the number short. Read as 9000, the minimum lies above the maximum of
  // 5000 chosen before, so nothing can match.
  await field(page, 'Min').fill('9x000');
  await button(page, 'View 0 Items').click();
  await expect(page.getByText('No products match these filters.')).toBeVisible();
  await page.getByRole('link', { name: 'Clear Filters' }).click();

  await button(page, 'Sort: Newest First').click();
  // The default order counts as no choice: the button names it, but no option is checked.
  await expect(page.getByRole('radio', { checked: true })).toHaveCount(0);
  await page.getByRole('radio', { name: 'Lightest First' }).click();
  await expect.poll(() => lastQuery(shop)).toMatchObject({ sort: 'peso', order: 'asc' });
  // The poll has already seen the request with the new order, so a single look is enough to show
  // that the formula went with the cleared filters.
  expect(lastQuery(shop)).not.toHaveProperty('formula_id');

  // The tab starts afresh, with the category that it was opened with.
  await openTab(page, 'Home');
  await openTab(page, 'Collection');
  await expect(button(page, 'Sort: Newest First')).toBeVisible();
  await expect.poll(() => lastQuery(shop)).toMatchObject({ categoria: expect.any(String) });
});

test('who may see no prices cannot filter by them', async ({ page, openAs, shop }) => {
  // Without `times: Infinity`, a repeated request for the access rights would get the shop's own
  // answer, and prices could come back.
  shop.next('/api/custapp/my-access', { body: { success: true, gp_show: 0 }, times: Infinity });
  await openAs('thomas', { route: 'Main', params: { tab: 'shop' } });
  await expect(page.getByText('Price on request').first()).toBeVisible();
  await button(page, 'Filters').click();
  // Waits for a filter that must be there. `toBeHidden` also passes while the filters are still
  // opening, so the next check alone would prove nothing.
  await expect(button(page, 'Metal Type')).toBeVisible();
  await expect(button(page, 'Price')).toBeHidden();
});

test('a card opens its piece also where it says "360°"', async ({ page, openAs }) => {
  await openAs('thomas', { route: 'Main', params: { tab: 'shop' } });
  // Clicks on the mark itself, which must pass the tap on to the card around it.
  await page.getByRole('img', { name: 'View in 360 degrees' }).first().click();
  await expect(button(page, 'View full screen')).toBeVisible();
});

test('the shop recovers from a failed page, and pages on while the colour hides all', async ({
  page,
  openAs,
  shop,
}) => {
  // Each answer has one piece but claims a total of 2, so a second page remains to be loaded after
  // the first.
  const respond = (id: number, gold_color: string) => ({
    body: { success: true, total: 2, products: [{ id, gold_color, design_code: `D-${id}` }] },
  });
  // A price formula would request the first page again.
  shop.next('/api/custapp/hv/formule', { body: { success: true, data: [] } });
  await openAs('thomas');
  await expect(page.getByRole('tab', { name: 'Collection' })).toBeVisible();
  // Used in this order: the first page fails, Retry brings the YG piece, the second page fails by
  // itself, and Load More brings the WG piece. They are queued after the start, so that no request
  // made while starting can use one up.
  for (const response of [down, respond(1, 'YG'), down, respond(2, 'WG')])
    shop.next(PRODUCTS, response);
  await openTab(page, 'Collection');
  await expect(page.getByText(down.body.message)).toBeVisible();
  await button(page, 'Filters').click();
  await button(page, 'View Items').click();
  await button(page, 'Retry').click();
  await expect(page.getByText('1 of 2 Designs')).toBeVisible();
  await expect(page.getByRole('alert')).toHaveText(down.body.message);

  await button(page, 'Filters').click();
  await button(page, 'Gold Color').click();
  await page.getByRole('radio', { name: /^WG/ }).click();
  await button(page, 'View Items').click();
  // The colour is applied to the pieces already loaded. Only the YG piece is there, so WG leaves 0
  // of 2, but a further page may still hold a match and the shop must not say that there is none.
  await expect(page.getByText('0 of 2 Designs')).toBeVisible();
  await expect(page.getByText('No products match')).toBeHidden();
  await button(page, 'Load More').click();
  await expect(page.getByText('D-2')).toBeVisible();
  await expect(button(page, 'Load More')).toBeHidden();
});

/** The first card, known by its weight. */
const pieceCard = (page: Page) => button(page, /\d\sg\b/).first();

test('a failed search is retried, and its term is offered again', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  shop.next('/api/custapp/search', down);
  await openAs('thomas', { route: 'Search' });
  await button(page, 'Rings').click();
  await expect(page.getByText(down.body.message)).toBeVisible();
  await button(page, 'Retry').click();
  await expect(pieceCard(page)).toBeAttached();
  await field(page, 'Search jewellery, designs…').fill('zzz');
  await expect(page.getByText('No results for “zzz”')).toBeVisible();
  await button(page, 'Clear search').click();
  await expect(page.getByRole('heading', { name: 'Recent' })).toBeVisible();
  // The retried term is kept once, and `zzz`, which found nothing, isn't kept.
  expect(await device.read('qv_recent_search')).toBe('["Rings"]');
});

test('a new search starts at its top and records its own impressions', async ({
  page,
  openAs,
  device,
  shop,
}) => {
  // Keeps the events in the queue, where they can be counted.
  shop.next('/api/activity/collect', { status: 503, times: Infinity });
  await openAs('thomas', { route: 'Search', storage: { act_consent: 'granted' } });
  const search = field(page, 'Search jewellery, designs…');
  // Splitting gives one part more than there are events: 1 for a queue without impressions, 3 for
  // two of them. Hence the comparison with 1 below.
  const impressions = async () =>
    (await device.read('act_queue_v1'))?.split('"product.impression"').length ?? 0;
  await search.fill('ring');
  await expect(pieceCard(page)).toBeInViewport();
  await expect.poll(impressions).toBeGreaterThan(1);
  const before = await impressions();
  await search.fill('pendant');
  await expect.poll(impressions).toBeGreaterThan(before);

  // The wheel scrolls what lies under the pointer, so the pointer has to be over the results
  // first.
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 2500);
  const suggestions = page.getByRole('heading', { name: 'Designs' });
  await expect(suggestions).not.toBeInViewport();
  await search.fill('bracelet');
  await expect(suggestions).toBeInViewport();
});

test('the shop of the next day keeps its place', async ({ page, openAs, device, shop }) => {
  await openAs('thomas', { route: 'Main', params: { tab: 'shop' } });
  const count = page.getByText(/^24 of \d+ Designs$/);
  const before = await count.innerText();
  // Takes the greatest scroll offset of all elements, so the test needn't know which one scrolls.
  const place = () =>
    page.evaluate(() =>
      Math.max(...Array.from(document.querySelectorAll('*'), ({ scrollTop }) => scrollTop)),
    );
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 900);
  await expect.poll(place).toBe(900);

  // One piece fewer changes the total, and the new count then proves that the list was loaded
  // again.
  shop.state.sold.add(allPieces()[0]!.id);
  await page.clock.setFixedTime(Date.now() + 24 * 60 * 60_000);
  await device.emit('app', 'foreground');
  await expect(count).not.toHaveText(before);
  // A list with a new query would scroll to its top in the next frame.
  await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))));
  // Read once, after that frame. A poll would also accept a list that jumped and came back.
  expect(await place()).toBe(900);
});

test("a photo of one of the shop's pieces finds that piece", async ({
  page,
  openAs,
  shop,
  device,
}) => {
  const piece = allPieces().find(
    ({ look, photos }) => look.model === 'bracelet.station' && photos,
  )!;
  // On a busy machine, rendering the images to compare takes longer than the app waits.
  test.slow();
  // The result is dropped: the call does the slow work ahead, with the same piece and size as the
  // picture that the picker returns below.
  await lookAlikes(await photograph(piece.look, 0, piece.photos, 480), inStock(shop.state));
  await openAs('thomas', { route: 'Search' });
  await expect(button(page, 'Search by photo')).toBeVisible();
  await device.answer('imagePicker', 'library', [{ uri: shop.url + photo(piece, 0, 480) }]);
  await button(page, 'Search by photo').click();
  // Accepts 90% to 99%, as the match needn't be perfect.
  await expect(page.getByText(/^9\d% match$/).first()).toBeVisible();
  await expect(pieceCard(page)).toContainText(piece.design.code);
  await expect(pieceCard(page)).not.toContainText('Price on request');
  await page.getByRole('link', { name: 'Clear' }).click();
  await expect(page.getByRole('heading', { name: 'Popular' })).toBeVisible();
});

test('a product list keeps the pieces that it was given until its query succeeds', async ({
  page,
  openAs,
  shop,
}) => {
  shop.next(PRODUCTS, down);
  const params = { title: 'Latest', query: { limit: 3 }, items: [{ id: 1, design_code: 'D-1' }] };
  await openAs('thomas', { route: 'ProductList', params });
  await expect(page.getByRole('alert')).toHaveText(down.body.message);
  await expect(page.getByText('D-1', { exact: true })).toBeVisible();
  await button(page, 'Retry products').click();
  // The three pieces of the query replace the given one instead of joining it.
  await expect(page.getByText('3 designs')).toBeVisible();
  await expect(page.getByText('D-1', { exact: true })).toBeHidden();
});
