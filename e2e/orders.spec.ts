/*
 * Follows orders from the list through returns and reordering to the cart, with the sample shop as
 * the server. `openAs` starts the app signed in on a given route. `shop.next` replaces the shop's
 * answer to a matching request once, or with `times: Infinity` until the function that it returns
 * is called. Failures are therefore set up before the step that runs into them.
 */
import type { Page } from '@playwright/test';

import { button, dismissAlert, expect, field, nextTap, test, visibleText } from './fixtures';
import type { Shop } from '../sample/server';
import { ORDER_STEP_MS } from '../sample/shopping/orders';

const ORDERS_TAB = { route: 'Main', params: { tab: 'orders' } };
/**
 * Ends at `/orders` or its query, so that requests for a single order, such as `/orders/4137`,
 * pass untouched.
 */
const LIST = /^GET .*\/custapp\/orders(\?|$)/;
const card = (page: Page, number: string) => page.getByRole('group', { name: number });
/**
 * Takes the latest matching request, so earlier failed attempts don't count; undefined if there
 * was none.
 */
const lastBody = (shop: Shop, end: string) =>
  shop.requests.findLast(({ path }) => path.endsWith(end))?.body;

test('orders load after a failure and move on live; a failed refresh is shown', async ({
  page,
  shop,
  openAs,
}) => {
  // The home tab requests the orders too, so a single failure might go to it.
  const restore = shop.next(LIST, { status: 503, times: Infinity });
  await openAs('thomas', ORDERS_TAB);
  await expect(page.getByText('Could not load your orders')).toBeVisible();
  restore();
  await button(page, 'Retry').click();
  await expect(page.getByText('4 active')).toBeVisible();
  await expect(page.getByText('Quotations & Orders')).toBeVisible();

  await button(page, /^On the way/).click();
  await expect(page.getByRole('group', { name: /^SO-/ })).toHaveCount(1);
  // The app must have joined its room before the clock moves, or the update would be sent while
  // nobody listens.
  await expect.poll(() => shop.state.live?.sockets.adapter.rooms.has('customer:102')).toBe(true);
  shop.state.advanceClock(ORDER_STEP_MS);
  await expect(card(page, 'SO-4134')).toContainText('Dispatched');

  await button(page, /^All/).click();
  await expect(page.getByRole('group', { name: /^SO-/ })).toHaveCount(6);
  shop.next(LIST, { status: 503, times: Infinity });
  // Makes the app fetch the list again, which now fails. The error and the empty list's text
  // replace the six orders, and the count of active ones goes too.
  shop.state.emit(102);
  await expect(page.getByText('Could not load your orders')).toBeVisible();
  await expect(page.getByText('Your orders will appear here.')).toBeVisible();
  await expect(page.getByText('Quotations & Orders')).toBeVisible();
  await expect(page.getByText(/\d active/)).toBeHidden();
});

test('staff learn that the documents of the counter failed to load', async ({
  page,
  shop,
  openAs,
}) => {
  const restore = shop.next(/exhibition\/docs/, { status: 503, times: Infinity });
  await openAs('vikram', ORDERS_TAB);
  await expect(page.getByText('The shop answers 503.')).toBeVisible();
  // A failed load must not look like an empty list.
  await expect(page.getByText('No orders here')).toBeHidden();
  restore();
  await button(page, 'Retry').click();
  await expect(button(page, /^QT-/).first()).toBeVisible();
});

test('a return keeps its reason after a failure; the invoice opens', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  // Not every customer may see the counter's documents, and an older server has none.
  shop.next(/exhibition\/docs/, { status: 404, garble: 'html', times: Infinity });
  await openAs('thomas', ORDERS_TAB);
  await button(card(page, 'SO-4128'), 'Invoice').click();
  await expect.poll(() => device.log('links')).toHaveLength(1);
  // Unlike the 503 that staff get above, a 404 for the documents counts as having none, so no
  // error may appear.
  await expect(page.getByText(/^Could not load/)).toHaveCount(0);
  // Fetched without the app's session headers, so the link has to work by itself.
  const invoice = await fetch(String((await device.log('links'))[0]!.url));
  expect(await invoice.text()).toMatch(/^%PDF/);

  await button(card(page, 'SO-4128'), 'Return or exchange').click();
  await button(page, 'Submit Request').click();
  await expect(page.getByText('Please add a reason')).toBeVisible();
  await button(page, 'Repair').click();
  await field(page, 'Tell us what went wrong…').fill(' A loose clasp ');
  shop.next(/\/returns/, { status: 503 });
  await button(page, 'Submit Request').click();
  await expect(page.getByText('The shop answers 503.')).toBeVisible();
  // A 504 leaves open whether the shop got the request, so the app warns of that instead of
  // reporting a plain failure as it does for the 503.
  shop.next(/\/returns/, { status: 504, body: {} });
  await button(page, 'Submit Request').click();
  await dismissAlert(page, /may have been sent/);
  await button(page, 'Submit Request').click();
  await expect(page.getByText('Return / Exchange')).toBeHidden();
  // The form kept its entries through both failures, and the spaces around the reason were
  // trimmed.
  expect(lastBody(shop, '/returns')).toEqual({
    order_id: 4128,
    return_type: 'repair',
    return_reason: 'A loose clasp',
  });
});

test('a returned order still says when it was delivered', async ({ page, shop, openAs }) => {
  // The two dates differ, so the text proves that the day of delivery is shown and not the
  // estimate.
  const order = { id: 9, status: 'Returned', delivered_on: '2026-11-20', eta: '2026-11-25' };
  shop.next(LIST, { body: { success: true, orders: [order] }, times: Infinity });
  await openAs('thomas', ORDERS_TAB);
  await expect(page.getByText('Delivered on: 20 Nov 2026')).toBeVisible();
});

test('with the cart on, an order is reordered and a coupon applied', async ({
  page,
  shop,
  openAs,
}) => {
  shop.next(/\/orders\/4137/, { status: 503 });
  await openAs('thomas', { route: 'OrderDetail', params: { id: 4137 }, build: { cart: '1' } });
  await button(page, 'Retry').click();
  await expect(page.getByText('Next up · Being made')).toBeVisible();
  await expect(page.getByText('GST 3%')).toBeVisible();
  await button(page, 'Reorder').click();
  await expect(page.getByText('Subtotal (3 Items)')).toBeVisible();

  const apply = async (code: string) => {
    await field(page, 'Have a coupon code?').fill(code);
    await page.getByRole('link', { name: 'Apply' }).click();
  };
  await apply('NOPE');
  await expect(page.getByText('This coupon is not valid.')).toBeVisible();
  await apply('WELCOME10');
  await expect(page.getByText(/^Applied — you saved \$\d/)).toBeVisible();
  await expect(page.getByText('Discount', { exact: true })).toBeVisible();

  shop.next(/^POST .*\/wishlist(\?|$)/, { status: 503 });
  await button(page, /for later$/)
    .first()
    .click();
  await expect(page.getByText('The shop answers 503.')).toBeVisible();

  await button(page, /^Remove /)
    .first()
    .click();
  await nextTap(page);
  // Without `first()`, Playwright fails if several buttons match, so this also proves that just
  // one is left.
  await button(page, /^Remove /).click();
  await expect(page.getByText('Your cart is empty')).toBeVisible();
  await expect(button(page, 'Request a Quote')).toBeHidden();
});

// Marta's line has an amount that she may not see; Thomas's has zero, which must not appear as $0.
for (const [user, price, hidden] of [
  ['marta', 950, 'hidden from a customer'],
  ['thomas', 0, 'on request'],
] as const) {
  test(`with the cart on, a price that is ${hidden} is no amount`, async ({ page, openAs }) => {
    const lines = [{ id: 1033, name: 'Solitaire ring', price, qty: 2 }];
    await openAs(user, {
      route: 'Cart',
      storage: { qv_cart: JSON.stringify(lines) },
      build: { cart: '1' },
    });
    // Waiting for this text first keeps the next check from passing on a page that is still empty.
    await expect(visibleText(page, 'Price on request')).toHaveCount(1);
    await expect(visibleText(page, /\$|Subtotal/)).toHaveCount(0);
  });
}

test('without the cart, ordering again leaves for a request', async ({ page, device, openAs }) => {
  await openAs('thomas', ORDERS_TAB);
  await button(card(page, 'SO-4137'), 'Details').click();
  await button(page, 'Order again').click();
  await expect(page.getByRole('textbox').first()).toHaveValue('Order again — SO-4137');
  // Ordering again must not fill a cart that this build doesn't offer.
  expect(await device.read('qv_cart')).toBeNull();
});
