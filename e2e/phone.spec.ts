/*
 * Checks the layout on phone screens: room for the system bars, the gallery's page width, the
 * scroll position of the stock list, and texts at twice their size. `openAs` passes the insets and
 * the font scale to the app, and the tests then measure the rendered elements in CSS pixels. Where
 * a layout settles late, the measurement is repeated until it fits.
 */
import type { Locator, Page } from '@playwright/test';

import { button, expect, field, openStock, tab, test } from './fixtures';

const NAVIGATION_BAR = 48;

/**
 * Turns Playwright's box, a corner and a size, into edges. An element that isn't visible has no
 * box, and the destructuring then throws.
 */
const boxOf = async (element: Locator) => {
  const { x, y, width, height } = (await element.boundingBox())!;
  return { top: y, right: x + width, bottom: y + height };
};
/**
 * On a screen 780 px high, the navigation bar starts at 732.
 */
const safeBottom = (page: Page) => page.viewportSize()!.height - NAVIGATION_BAR;

test('the dock and the selection bar stay clear of the system bars, also after rotation', async ({
  page,
  openAs,
  device,
}) => {
  await openAs('anaya', { insets: { bottom: NAVIGATION_BAR } });
  const stock = await openStock(page);
  await stock.getByRole('checkbox').first().click();
  const [order, home] = [button(stock, 'Purchase order'), tab(page, 'Home')];
  expect((await boxOf(home)).bottom).toBeLessThanOrEqual(safeBottom(page));
  expect((await boxOf(order)).bottom).toBeLessThan((await boxOf(home)).top);

  await page.setViewportSize({ width: 780, height: 360 });
  // Moves the navigation bar to the right edge. Once the dock reaches below 360 - 48 = 312 px, the
  // new insets have been applied and the selection bar can be measured: it must end before 780 -
  // 48 = 732 px.
  await device.emit('insets', 'change', { right: NAVIGATION_BAR });
  await expect.poll(async () => (await boxOf(home)).bottom).toBeGreaterThan(safeBottom(page));
  expect((await boxOf(order)).right).toBeLessThan(780 - NAVIGATION_BAR);
});

test('the gallery’s pages fit its scroller, and the viewer clears the navigation bar', async ({
  page,
  openAs,
}) => {
  const insets = { bottom: NAVIGATION_BAR };
  await openAs('anaya', { route: 'Product', params: { id: 1033 }, insets });
  const overhang = await button(page, 'View product image').evaluate((slide) => {
    let scroller = slide;
    // Climbs to the nearest ancestor that scrolls sideways. If the pages were 2 px wider than it,
    // the third would already sit 4 px off.
    while (getComputedStyle(scroller).overflowX !== 'auto') scroller = scroller.parentElement!;
    return slide.clientWidth - scroller.clientWidth;
  });
  expect(overhang).toBe(0);

  await button(page, 'View full screen').click();
  expect((await boxOf(button(page.getByRole('dialog'), /^Photo 1 of/))).bottom).toBeLessThan(
    safeBottom(page),
  );
});

test('the stock list stays at its top when a search is cleared', async ({ page, openAs }) => {
  // Registered before the app opens, or the response could be missed. The lookaheads accept the
  // two parameters in either order.
  const firstPage = page.waitForResponse(/weblogin\/stock\?(?=.*has_image=1)(?=.*offset=0)/);
  await openAs('anaya');
  const stock = await openStock(page);
  const count = stock.getByText(/^[\d,]+ pieces?/);
  const all = await count.innerText();
  const search = field(page, 'Search collection');
  // A piece further down the full list, to which the list would scroll.
  const { products } = (await (await firstPage).json()) as { products: { name: string }[] };
  await search.fill(products[12]!.name);
  await search.press('Enter');
  await expect(count).toHaveText(/^\d/);
  // The count has to change before the search is cleared, or the later comparison with `all` could
  // pass on the old text.
  await expect(count).not.toHaveText(all);
  await search.clear();
  await search.press('Enter');
  await expect(count).toHaveText(all);
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
  // Being visible isn't enough: Playwright also calls an element visible that has been scrolled
  // away.
  await expect(count).toBeInViewport();
});

test('on a narrow phone the stock tools share one row, also with the longest sort label', async ({
  page,
  openAs,
}) => {
  await page.setViewportSize({ width: 360, height: 780 });
  await openAs('anaya', { route: 'Main', params: { tab: 'shop' } });
  await button(page, 'Sort: Recommended').click();
  await page.getByRole('radio', { name: 'Diamond weight: high to low' }).click();

  const tools = ['Filters', /^Sort: Diamond/, 'My quotation requests', 'Switch to list view'];
  await expect(async () => {
    const boxes = await Promise.all(tools.map((name) => button(page, name).boundingBox()));
    // Four hidden buttons would share one `y` too, namely undefined, so the heights are compared
    // as well.
    expect(new Set(boxes.map((box) => box?.y)).size).toBe(1);
    expect(boxes.map((box) => box?.height)).toEqual([48, 48, 48, 48]);
  }).toPass();
});

/** The texts that are cut off with "…", and single words that break in the middle. */
const cutTexts = (texts: (HTMLElement | SVGElement)[]) =>
  texts
    .filter((text) => {
      // Playwright runs this function inside the page, so it can use only its argument and the
      // browser's own functions.
      const { textOverflow, fontSize } = getComputedStyle(text);
      if (textOverflow !== 'ellipsis' || !text.checkVisibility()) return false;
      // A single word should fit on one line, so a box more than two font sizes high gives a break
      // away: at 24 px, anything above 48 px.
      const isOneWord = !/\s/.test(text.textContent.trim());
      return (
        text.scrollWidth > text.clientWidth ||
        text.scrollHeight > text.clientHeight + 3 ||
        (isOneWord && text.clientHeight > 2 * parseFloat(fontSize))
      );
    })
    .map((text) => text.textContent);

for (const [route, user, shown, params] of [
  ['BizMemo', 'anaya', 'VC-130'],
  ['BizInvoices', 'anaya', 'INV-2295'],
  ['Proforma', 'vikram', 'Oreficeria Santangelo & Figli'],
  ['Stock', 'vikram', 'Diamond Mangalsutra'],
  ['ProformaInvoice', 'vikram', '€ 1,400.00', { id: 4102 }],
] as const) {
  test(`with the phone's text at 200 %, ${route} cuts no name, number or amount`, async ({
    page,
    openAs,
  }) => {
    await page.setViewportSize({ width: 360, height: 780 });
    const edition = user === 'vikram' ? 'halcyra' : undefined;
    await openAs(user, { route, params, edition, fontScale: 2 });
    const text = page.getByRole('main').getByText(shown).first();
    await expect(text).toBeVisible();
    // Proves that the scale took effect, as a text of 12 px or less wouldn't pass. Otherwise the
    // check for cut texts would say little.
    expect(
      await text.evaluate((one) => parseFloat(getComputedStyle(one).fontSize)),
    ).toBeGreaterThan(24);
    // Comparing with an empty list makes a failure name the cut texts.
    expect(await page.locator('[dir=auto]').evaluateAll(cutTexts)).toEqual([]);
  });
}
