import type { Locator } from '@playwright/test';

import {
  button,
  expect,
  expectAccessible,
  field,
  openTab,
  signIn,
  tabPage,
  test,
} from './fixtures';

const amount = (text: string) => Number(/[\d,]+/.exec(text)?.[0].replaceAll(',', ''));
const countOf = async (piecesLine: Locator) => amount(await piecesLine.innerText());

test('the filters promise as many pieces as the list then shows', async ({ page, open }) => {
  await open();
  await signIn(page);
  const stock = await openTab(page, 'Collection');
  const line = stock.getByText(/^[\d,]+ pieces/);
  await expect(line).toBeVisible();
  const all = await countOf(line);

  await button(stock, 'Filters').click();
  const sheet = page.getByRole('dialog', { name: 'Filters' });
  const categories = sheet.getByRole('group', { name: 'Category', exact: true });
  await expect(button(sheet, `Show ${all} pieces`)).toBeVisible();
  const counts = await categories.getByRole('button').allInnerTexts();
  expect(counts.map(amount).reduce((sum, count) => sum + count)).toBe(all);
  await expectAccessible(page);

  await button(categories, /^Rings/).click();
  const metals = sheet.getByRole('group', { name: 'Metal' });
  const rings = counts.map(amount)[counts.findIndex((text) => text.startsWith('Rings'))];
  await expect(button(sheet, `Show ${rings} pieces`)).toBeVisible();
  const platinum = button(metals, /^Platinum/);
  const promised = amount(await platinum.innerText());
  await platinum.click();
  await button(sheet, new RegExp(`^Show ${promised} pieces?$`)).click();
  await expect(line).toHaveText(new RegExp(`^${promised} pieces`));
  await expect(button(stock, 'Filters · 2')).toBeVisible();
});

test('a search suggests while it is typed, and a refused one can be put right', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  const stock = await openTab(page, 'Collection');
  const search = field(page, 'Search collection');
  await search.fill(' solit ');
  await expect(stock.getByText(/^See all results for “solit”/)).toBeVisible();
  expect(shop.requests.filter(({ path }) => path.endsWith('/search-suggest'))).toHaveLength(1);
  await expectAccessible(page);

  await button(stock, /^Solitaire/)
    .first()
    .click();
  await expect(button(stock, 'Filters · 1')).toBeVisible();
  await expect(search).toHaveValue('');

  shop.next('/api/weblogin/stock', { body: { success: false, message: 'Too many words.' } });
  await search.fill('ring of fire');
  await search.press('Enter');
  await expect(stock.getByText('Too many words.')).toBeVisible();
  await expect(button(stock, 'Try again')).toBeVisible();
  await search.fill('ring');
  await search.press('Enter');
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
  await expect(stock.getByText('Too many words.')).toBeHidden();
});

test('what a lost connection kept from the list comes by itself once it is back', async ({
  page,
  open,
}) => {
  await open();
  await signIn(page);
  const stock = await openTab(page, 'Collection');
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
  await page.context().setOffline(true);
  await field(page, 'Search collection').fill('ring');
  await field(page, 'Search collection').press('Enter');
  await expect(button(stock, 'Try again')).toBeVisible();
  await page.context().setOffline(false);
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
});

test('the pieces stand in order, also for keys and screen readers, however far one scrolls', async ({
  page,
  open,
}) => {
  await open();
  await signIn(page);
  const stock = await openTab(page, 'Collection');
  await button(stock, 'Sort: Recommended').click();
  await page.getByRole('radio', { name: 'Price: low to high' }).click();
  await button(stock, 'Switch to list view').click();
  await expect(button(stock, 'Switch to grid view')).toBeVisible();

  const prices = stock.getByText(/^\$[\d,]+$/);
  await expect(prices.first()).toBeVisible();
  await prices.first().hover();
  const lowest = await countOf(prices.first());
  for (let turn = 0; turn < 12; turn++) {
    await page.mouse.wheel(0, turn === 8 ? -900 : 900);
    await page.waitForTimeout(50);
  }
  await expect.poll(() => countOf(prices.first())).toBeGreaterThan(lowest);
  const shown = (await prices.allInnerTexts()).map(amount);
  expect(shown.length).toBeGreaterThan(4);
  expect(shown).toEqual([...shown].sort((one, other) => one - other));

  // A piece's page leaves the list where it was.
  const piece = stock.getByText(/Stock no\./).nth(Math.floor(shown.length / 2));
  const place = await piece.boundingBox();
  await piece.click();
  await expect(button(page, 'Share piece')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Share piece')).toBeHidden();
  await expect.poll(() => piece.boundingBox()).toEqual(place);
});

test('saved pieces are found under the wishlist, and leave it at once', async ({
  page,
  open,
  shop,
}) => {
  await open();
  await signIn(page);
  shop.next('/api/weblogin/saved', { status: 503 });
  const wishes = await openTab(page, 'Wishlist');
  await button(wishes, 'Try again').click();
  await expect(wishes.getByText(/^Your wishlist is empty/)).toBeVisible();
  await button(wishes, 'Browse stock').click();

  const stock = tabPage(page, 'Collection');
  for (const saved of [1, 2]) {
    await button(stock, 'Save to wishlist').first().click();
    await expect(button(stock, 'Remove from wishlist')).toHaveCount(saved);
  }
  await openTab(page, 'Wishlist');
  await expect(wishes.getByText('All 2 pieces shown')).toBeVisible();
  await expectAccessible(page);

  await button(wishes, 'Remove from wishlist').first().click();
  await expect(wishes.getByText('All 1 pieces shown')).toBeVisible();
  const search = wishes.getByRole('textbox', { name: 'Search collection' });
  await search.fill('nothing like it');
  await search.press('Enter');
  await expect(wishes.getByText('No pieces match these filters.')).toBeVisible();
});
