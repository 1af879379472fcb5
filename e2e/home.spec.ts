/*
 * Opens the app on a phone-like web page, signed in as a sample user, and checks the home tab, the
 * drawer, the More tab and the exhibition screens. A test first sets up the responses or state of
 * its own sample shop, then opens the app, since the first requests go out at once. Results are
 * read from the page, and opened links from the log of the device shim. The two helpers return
 * lazy locators, which look the element up again at each use.
 */
import type { Page } from '@playwright/test';

import { button, expect, expectAccessible, heading, tab, tabPanel, test } from './fixtures';

const home = (page: Page) => tabPanel(page, 'Home');
const refresh = (page: Page) => button(page, 'Refresh');

test('the top shows before the feed, and stays in place when that arrives', async ({
  page,
  shop,
  openAs,
}) => {
  // A promise's executor runs at once, so `release` is already the real resolver when the app
  // opens. The empty function only gives the variable a value that TypeScript accepts.
  let release = () => {};
  shop.next('/api/custapp/home', { hold: new Promise<void>((resolve) => (release = resolve)) });
  await openAs('anaya');
  await expect(heading(page, 'Welcome back, Anaya')).toBeVisible();
  await expect(page.getByText('Live 22K gold · ₹8,915/g')).toBeVisible();
  await expect(button(home(page), 'Bands')).toBeVisible();
  await expect(heading(page, 'Recommended for You')).toBeVisible();
  // Both tops are measured from the window's edge, so scrolling cancels out and only a shift
  // between the two headings counts.
  const distance = () =>
    heading(page, 'Shop by Category').evaluate(
      (element) =>
        element.getBoundingClientRect().top -
        document.querySelector('h1')!.getBoundingClientRect().top,
    );
  const before = await distance();

  release();
  await expect(page.getByText('One of a kind')).toBeVisible();
  // With 0 digits, the two distances may differ by less than half a pixel.
  expect(await distance()).toBeCloseTo(before, 0);
  await expect(heading(page, '#VelmoraJewellery')).toBeVisible();
  await expectAccessible(page);
});

test('a failed refresh keeps the sections and counts, but not the categories', async ({
  page,
  shop,
  openAs,
}) => {
  shop.next('/api/custapp/orders', { body: { success: true, orders: [{}, {}, {}] } });
  await openAs('anaya');
  const counts = ['Total Orders: 3', 'Offers: 2'].map((name) => button(home(page), name));
  for (const control of [...counts, button(home(page), 'Bands')])
    await expect(control).toBeVisible();

  // One failure for each of the three requests that a refresh sends to these paths.
  shop.next(/custapp\/(home|orders|categories)/, { status: 500, times: 3 });
  await refresh(page).click();
  // The old content is still on show right after the click, so the checks below would prove
  // nothing before all three have failed.
  await expect.poll(() => shop.requests.filter(({ status }) => status === 500).length).toBe(3);
  await expect(refresh(page)).toBeEnabled();
  for (const control of counts) await expect(control).toBeVisible();
  await expect(heading(page, 'In the Press')).toBeVisible();
  await expect(button(home(page), 'Collection')).toBeVisible();
  await expect(button(home(page), 'Bands')).toHaveCount(0);
});

test('what failed loads again when the connection returns', async ({ page, shop, openAs }) => {
  shop.next('/api/custapp/home', { status: 503 });
  // Listens before the app opens, or the response could pass unnoticed.
  const failed = page.waitForResponse((response) => response.status() === 503);
  await openAs('anaya');
  await failed;
  await expect(button(home(page), 'Offers')).toContainText('—');
  // The connection was never cut: the event alone has to make the app load again.
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(button(home(page), 'Offers: 2')).toBeVisible();
});

test('offers, birthstones and gift tiles open the whole collection', async ({ page, openAs }) => {
  await openAs('anaya');
  for (const name of ['Offers: 2', /^Shop \w+ →/, /^Under \$500/]) {
    await button(home(page), name).click();
    await expect(tabPanel(page, 'Collection')).toBeVisible();
    await tab(page, 'Home').click();
  }
});

test('the drawer closes on the back key and opens a category', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('anaya');
  const drawer = page.getByRole('dialog', { name: 'Menu' });
  await button(page, 'Open menu').click();
  await expect(drawer.getByText('Hello, Anaya')).toBeVisible();
  await button(drawer, 'Website').click();
  // An array must match in length too, so this also proves that just one link was opened.
  expect(await device.log('links')).toMatchObject([{ action: 'open', url: shop.url }]);
  await device.back();
  await expect(drawer).toBeHidden();

  await button(page, 'Open menu').click();
  const filtered = page.waitForRequest(/\/stock\?.*category=/);
  await button(drawer, 'Bands').click();
  await filtered;
  await expect(tabPanel(page, 'Collection')).toBeVisible();
});

test('More hides what is switched off, and leads to the fairs', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  shop.state.config.modules.more!.features = { rewards: false, refer: false, emi: false };
  shop.next('/api/custapp/exhibitions', { status: 400 });
  await openAs('anaya', { route: 'Main', params: { tab: 'more' } });
  await expect(heading(page, 'SHOPPING')).toBeVisible();
  await expect(heading(page, 'REWARDS & OFFERS')).toBeHidden();

  await button(page, /^Exhibition/).click();
  await expect(page.getByText('The shop answers 400.')).toBeVisible();
  await button(page, 'Retry').click();
  await expect(button(page, /^Upcoming\s+\(3\)/)).toBeVisible();
  await button(page, 'WhatsApp').first().click();
  expect(await device.log('links')).toMatchObject([{ url: 'https://wa.me/912255500140' }]);
  await button(page, /^Past/).click();
  await expect(heading(page, 'Gulf Bridal Show')).toBeVisible();
  // The exact match leaves out the "Upcoming (3)" button, which a match by part, blind to case,
  // would find.
  await expect(page.getByText('UPCOMING', { exact: true })).toHaveCount(0);
  await button(page, 'Go back').click();
  await expect(tabPanel(page, 'Home')).toBeVisible();
});

test('the second layout has the exhibition hub', async ({ page, openAs }) => {
  // The edition reaches the page as build settings, so both layouts run from the same web build.
  await openAs('vikram', { edition: 'halcyra' });
  await expect(button(page, 'Choose currency')).toContainText('€ EUR');
  await tab(page, 'Exhibition').click();
  await button(page, /^Saved Items/).click();
  await expect(tabPanel(page, 'Wishlist')).toBeVisible();
});
