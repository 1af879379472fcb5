/*
 * Drives the stock list, its filters, search, sorting and the wishlist in a real browser, against
 * a sample shop that can be told to misbehave. Each test opens the app, reaches a list and
 * compares what the screen shows with counts, requests or responses taken on the way. Faults and
 * delays are registered through `shop.next` ahead of the step that triggers the request. Helpers
 * that read the page at once are therefore preceded by an assertion that waits, or wrapped in one
 * that retries.
 */
import type { Locator } from '@playwright/test';

import {
  button,
  expect,
  expectAccessible,
  field,
  openStock,
  openWishlist,
  signIn,
  tabPanel,
  test,
} from './fixtures';

/**
 * Takes the first run of digits and drops the thousands separators, so "1,204 pieces" gives 1204.
 * Text without digits gives NaN, which equals no expected count and so fails the comparison.
 */
const amount = (text: string) => Number(/[\d,]+/.exec(text)?.[0].replaceAll(',', ''));
const countOf = async (piecesLine: Locator) => amount(await piecesLine.innerText());

test('the filters promise as many pieces as the list then shows', async ({ page, open }) => {
  await open();
  await signIn(page);
  const stock = await openStock(page);
  const line = stock.getByText(/^[\d,]+ pieces/);
  const all = await countOf(line);

  await button(stock, 'Filters').click();
  const sheet = page.getByRole('dialog', { name: 'Filters' });
  const categories = sheet.getByRole('group', { name: 'Category', exact: true });
  await expect(button(sheet, `Show ${all} pieces`)).toBeVisible();
  // `allInnerTexts` doesn't wait for elements to appear; the check of the "Show" button above
  // makes sure that the sheet is up first.
  const counts = await categories.getByRole('button').allInnerTexts();
  // The sum matches only if each piece is counted under exactly one category. Without a start
  // value, `reduce` throws on an empty array, so a group that has no buttons fails here as well.
  expect(counts.map(amount).reduce((sum, count) => sum + count)).toBe(all);
  await expectAccessible(page);

  await button(categories, /^Rings/).click();
  const metals = sheet.getByRole('group', { name: 'Metal' });
  // The number comes from the counts read before the tap, so the button has to agree with what was
  // promised earlier. Had no label started with "Rings", the index -1 would give undefined and the
  // next check would fail.
  const rings = counts.map(amount)[counts.findIndex((text) => text.startsWith('Rings'))];
  await expect(button(sheet, `Show ${rings} pieces`)).toBeVisible();
  const platinum = button(metals, /^Platinum/);
  // Read before the tap and with Rings already chosen, so this has to be the count of platinum
  // rings, not of all platinum pieces.
  const promised = amount(await platinum.innerText());
  await platinum.click();
  await button(sheet, new RegExp(`^Show ${promised} pieces?$`)).click();
  // The anchor and the space keep a promise of 3 from being met by "13 pieces" or "30 pieces".
  await expect(line).toHaveText(new RegExp(`^${promised} pieces`));
  await expect(button(stock, 'Filters · 2')).toBeVisible();
});

test('all pieces never pass for a category whose filters failed to load', async ({
  page,
  openAs,
  shop,
}) => {
  // Just one request fails, so that "Try again" can succeed.
  shop.next('GET /api/weblogin/filters', { status: 500 });
  // The spaces and the lower case are deliberate: the name must still be matched to its category,
  // which the count of one active filter shows below.
  await openAs('anaya', { route: 'BizStock', params: { category: { name: ' rings ' } } });
  await button(page, 'Try again').click();
  await expect(button(page, 'Filters · 1')).toBeVisible();
  await expect(page.getByText(/Stock no\./).first()).toBeVisible();
});

test('a list that was scrolled keeps its place when the filters arrive', async ({
  page,
  openAs,
  shop,
}) => {
  let respond = () => {};
  // The executor runs synchronously, so `respond` already holds the real resolver when the hold is
  // handed to the shop. The empty function above merely gives the variable a value for the type
  // checker.
  const hold = new Promise<void>((resolve) => (respond = resolve));
  shop.next('GET /api/weblogin/filters', { hold });
  await openAs('anaya', { route: 'BizStock' });
  await expect(page.getByText(/Stock no\./).first()).toBeVisible();
  // The offset must follow the filter directly, so the wait for the unfiltered second page isn't
  // met by a request that carries `has_image=1`. Start the wait before the action that causes the
  // request, or a quick response is missed.
  const nextPage = (filter: string) =>
    page.waitForResponse(new RegExp(`/stock\\?limit=15${filter}&offset=15`));
  // Takes the largest scroll offset of any element, so the test needn't know which one scrolls.
  const place = () =>
    page.evaluate(() =>
      Math.max(...Array.from(document.querySelectorAll('*'), ({ scrollTop }) => scrollTop)),
    );
  const second = nextPage('');
  // Wheel events go to whatever lies under the pointer, so it has to be over the list first.
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 3000);
  await second;
  const before = await place();
  // Without this, a list that hadn't scrolled at all would pass the last comparison with 0 on both
  // sides.
  expect(before).toBeGreaterThan(1000);
  const filtered = nextPage('&has_image=1');
  respond();
  await filtered;
  expect(await place()).toBe(before);
});

test('search shows suggestions while typing, and a refused one is tried again', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  const stock = await openStock(page);
  const search = field(page, 'Search collection');
  await search.fill(' solit ');
  await expect(stock.getByText(/^See all results for “solit”/)).toBeVisible();
  // `fill` enters the text in one go, so one request is expected; a second would mean that the
  // same text was asked for twice.
  expect(shop.requests.filter(({ path }) => path.endsWith('/search-suggest'))).toHaveLength(1);
  await expectAccessible(page);

  await button(stock, /^Solitaire/)
    .first()
    .click();
  await expect(button(stock, 'Filters · 1')).toBeVisible();
  await expect(search).toHaveValue('');

  // The refusal is in the body and no error status is set, so the app has to look at `success` and
  // show the message it was given.
  shop.next(/\/stock\?q=ring&/, { body: { success: false, message: 'We are counting.' } });
  await search.fill('ring');
  await search.press('Enter');
  await expect(stock.getByText('We are counting.')).toBeVisible();
  await button(stock, 'Try again').click();
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
  await expect(search).toHaveValue('ring');
});

test('the list reloads by itself when the connection returns', async ({ page, open }) => {
  await open();
  await signIn(page);
  const stock = await openStock(page);
  await page.context().setOffline(true);
  // The list has already loaded, so a new search is needed to make a request fail while offline.
  await field(page, 'Search collection').fill('ring');
  await field(page, 'Search collection').press('Enter');
  await expect(button(stock, 'Try again')).toBeVisible();
  await page.context().setOffline(false);
  // Nothing taps "Try again" here; the pieces must come back through the reconnection alone.
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
});

/** The rendered cards from top to bottom. FlashList recycles cells, so DOM order means nothing. */
const readCards = (stock: Locator) =>
  stock.getByRole('button', { name: /^(Save to|Remove from) wishlist$/ }).evaluateAll((hearts) =>
    hearts
      .map((heart) => {
        // Climbs from the heart to the nearest ancestor that holds a stock number. For a heart
        // that has just been detached there is none, so `card` becomes null and the next read
        // throws; callers therefore retry.
        let card = heart as HTMLElement;
        while (!card.textContent?.includes('Stock no.')) card = card.parentElement!;
        return {
          top: card.getBoundingClientRect().top,
          stockNo: /Stock no\. (.+)/.exec(card.innerText)?.[1] ?? '',
          saved: heart.getAttribute('aria-label') === 'Remove from wishlist',
        };
      })
      .sort((a, b) => a.top - b.top),
  );

test('recycled cards show every piece once, in order, with its own heart', async ({
  page,
  open,
}) => {
  // The stock numbers in the order in which the portal sends them.
  const expected: string[] = [];
  // Registered before the app opens so that no page of the sorted list is missed. Each name is
  // stored at offset plus index: the third piece of the page at offset 15 goes to 17. Pages may
  // thus arrive late or twice without upsetting the order.
  page.on('response', async (response) => {
    const { pathname, searchParams } = new URL(response.url());
    if (!pathname.endsWith('/weblogin/stock') || searchParams.get('sort') !== 'price_low') return;
    const { products } = (await response.json()) as { products: { name: unknown }[] };
    const offset = Number(searchParams.get('offset'));
    products.forEach(({ name }, index) => (expected[offset + index] = String(name)));
  });
  await open();
  await signIn(page);
  const stock = await openStock(page);
  // `readCards` orders by the top edge alone, which is enough only where no two cards share a row.
  await button(stock, 'Switch to list view').click();
  await button(stock, 'Sort: Recommended').click();
  await page.getByRole('radio', { name: 'Price: low to high' }).click();
  await expect(page.getByRole('dialog', { name: 'Sort by' })).toBeHidden();
  // Reading fails while the list replaces its hearts.
  await expect(async () => {
    // An empty list makes `first` undefined and the next line throw, which counts as one more
    // failed attempt. Index 0 shows that the sorted list has replaced the recommended one.
    const [first] = await readCards(stock);
    expect(expected.indexOf(first!.stockNo)).toBe(0);
  }).toPass({ timeout: 30_000 });

  const cardFor = (stockNo: string) =>
    stock.getByRole('button').filter({ has: page.getByText(`Stock no. ${stockNo}`) });
  const savedNo = expected[0]!;
  await button(cardFor(savedNo).locator('..'), 'Save to wishlist').click();

  const { height } = page.viewportSize()!;
  const seen = new Set<string>();
  let visible: string[] = [];
  async function scrollAndCheck(distance: number) {
    await page.mouse.wheel(0, distance);
    await page.waitForTimeout(100);
    await expect(async () => {
      // Cards parked outside the screen for reuse are left out, as their contents needn't follow
      // the order.
      const cards = (await readCards(stock)).filter(({ top }) => top > -100 && top < height);
      visible = cards.map(({ stockNo }) => stockNo);
      // If the first visible piece is number 7 of the list and three are shown, they must be 7, 8
      // and 9. One comparison thus catches gaps, duplicates and wrong order. With no card visible,
      // the length check fails and the read is repeated.
      const start = expected.indexOf(visible[0]!);
      expect(visible.length).toBeGreaterThan(1);
      expect(visible).toEqual(expected.slice(start, start + visible.length));
      // A recycled card that kept the heart of its former piece would show up here as a second
      // saved one, or as the saved one without its mark.
      expect(cards.map(({ saved }) => saved)).toEqual(visible.map((no) => no === savedNo));
    }).toPass({ timeout: 30_000 });
    visible.forEach((stockNo) => seen.add(stockNo));
  }

  // Past two page boundaries, in steps small enough to see every piece.
  await scrollAndCheck(0);
  // Half a screen per step lets neighbouring views overlap. The limit of 40 steps ends the loop if
  // the list stops growing.
  for (let step = 0; step < 40 && seen.size < 35; step++) await scrollAndCheck(height / 2);
  expect(seen.size).toBeGreaterThanOrEqual(35);
  // A Set keeps the order of insertion, so a piece that was skipped on the way would shift all
  // that follow.
  expect([...seen]).toEqual(expected.slice(0, seen.size));

  // Opening a piece leaves the list where it was.
  const card = cardFor(visible[Math.floor(visible.length / 2)]!);
  // Hovering scrolls the card into view if needed, so the click below has no reason to move the
  // list after its position is read.
  await card.hover();
  const position = await card.boundingBox();
  await card.click();
  await expect(button(page, 'Share piece')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Share piece')).toBeHidden();
  await expect.poll(() => card.boundingBox()).toEqual(position);

  // Back at the top, the saved piece has its heart again.
  await card.hover();
  // Far more than the list's height, so the scroll stops at the top. The pointer is already over
  // the list from the hover.
  await scrollAndCheck(-100_000);
  await expect(button(cardFor(savedNo).locator('..'), 'Remove from wishlist')).toBeVisible();
});

test('saved pieces are found under the wishlist, and leave it at once', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  // Failing without limit holds the error on screen however often the app asks, until `restore` is
  // called.
  const restore = shop.next('/api/weblogin/saved', { status: 503, times: Infinity });
  const wishlist = await openWishlist(page);
  await expect(button(wishlist, 'Try again')).toBeVisible();
  restore();
  await button(wishlist, 'Try again').click();
  await expect(wishlist.getByText(/^Your wishlist is empty/)).toBeVisible();
  await button(wishlist, 'Browse stock').click();

  const stock = tabPanel(page, 'Collection');
  for (const saved of [1, 2]) {
    // A saved piece's button changes its name, so the first "Save to wishlist" is a different
    // piece in the second round. Waiting for the count keeps that round from tapping the same
    // heart.
    await button(stock, 'Save to wishlist').first().click();
    await expect(button(stock, 'Remove from wishlist')).toHaveCount(saved);
  }
  await openWishlist(page);
  await expect(wishlist.getByText('All 2 pieces shown')).toBeVisible();
  await expectAccessible(page);

  // Any reload of the saved list is held back for a minute, so the removal, the new count and the
  // empty search result have to appear without it.
  shop.next(/^GET .*\/saved/, { delay: 60_000, times: Infinity });
  await button(wishlist, 'Remove from wishlist').first().click();
  await expect(wishlist.getByText('All 1 pieces shown')).toBeVisible();
  const search = wishlist.getByRole('textbox', { name: 'Search collection' });
  await search.fill('nothing like it');
  await search.press('Enter');
  await expect(wishlist.getByText('No pieces match these filters.')).toBeVisible();
});
