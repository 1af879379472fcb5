/*
 * Drives the business customer's screens in a browser against a sample shop, checking both what
 * the page shows and which requests it made. A test signs in through openAs, acts on the page by
 * role, label or visible text, and reads shop.requests or the device log for effects that the page
 * doesn't show. shop.next sets how a coming request is answered, so it has to stand before the
 * action that sends that request. Without times: Infinity such an answer is used up, and a retry
 * then meets the shop's ordinary reply.
 */
import type { Page } from '@playwright/test';

import { button, dismissAlert, expect, expectAccessible, field, test } from './fixtures';
import { bookOf } from '../sample/book/lookup';
import type { Shop } from '../sample/server';

/**
 * The first customer in the sample state is taken to be the one who signs in as anaya. If the
 * sample customers were reordered, the tests would look for another book's invoices.
 */
const anayasBook = ({ state }: Shop) => bookOf(state, state.customers[0]!)!;
/**
 * The query is kept apart from the path, so an ending such as '/order-status' matches whatever
 * page or filter was asked for. Requests stay in the order they were made, which the assertions on
 * sequences rely on.
 */
const requestsTo = (shop: Shop, end: string, method = 'GET') =>
  shop.requests.filter((request) => request.method === method && request.path.endsWith(end));
/**
 * Copies that are in the DOM but hidden are left out, so counts and clicks concern what the user
 * can see. The exact option affects strings; a regular expression needs its own anchors.
 */
const text = (page: Page, value: string | RegExp) =>
  page.getByText(value, { exact: true }).filter({ visible: true });

test('order status pages, and a filter asks for page 1 in one request', async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('rohan', { route: 'BizOrderStatus' });
  await button(page, /^PO 2291/).click();
  await expect(page.getByText(/#BX 4410 7782/)).toBeVisible();
  await button(page, 'Next page').click();
  await expect(text(page, 'PO 2291')).toBeHidden();
  await expect(button(page, 'Next page')).toBeDisabled();

  await text(page, 'Ready').last().click();
  await expect(button(page, 'Next page')).toBeHidden();
  // The log is read after the page has settled on the filtered list. Comparing the whole list also
  // rules out an extra 'ready 2', which would appear if the filter kept the old page number for a
  // moment.
  const asked = requestsTo(shop, '/order-status').map(
    ({ query }) => `${query.status} ${query.page}`,
  );
  expect(asked).toEqual(['all 1', 'all 2', 'ready 1']);
});

test('a drawing is reviewed, and a job leads to its order', async ({ page, shop, openAs }) => {
  await openAs('anaya', { route: 'BizProduction' });
  // Locators are resolved again at each use, so notes shrinks as drawings leave the list, and
  // first() then means the first one still there.
  const notes = page.getByRole('textbox', { name: /^Changes for/ });
  const askForChanges = page.getByRole('button', { name: /^Ask for changes to/ }).first();
  await askForChanges.click();
  await dismissAlert(page, 'What should change?');

  await notes.first().fill('A thinner band');
  // A reply without any sign of success counts as not sent, and the note must stay in its box for
  // another try.
  shop.next(/^POST .*cad\/review/, { body: {} });
  await askForChanges.click();
  await dismissAlert(page, 'Could not send');
  // The search below loads the list anew and fails. The typed note has to survive that failure and
  // the retry, though its row is gone from the page in between.
  shop.next(/\/production\?/, { status: 503 });
  await field(page, 'Search job, PO or design').fill('ring');
  await field(page, 'Search job, PO or design').press('Enter');
  await button(page, 'Try again').click();
  await expect(notes.first()).toHaveValue('A thinner band');
  await button(page, 'Clear search').click();

  // While the list can't be loaded again, only a confirmed decision takes a drawing off it.
  const restore = shop.next(/^GET .*weblogin\/cad/, { status: 503, times: Infinity });
  // A 504 leaves it open whether the decision arrived, so the alert says so and both drawings
  // stay. The same note can then be sent again, and the count falls from 2 to 1 on the confirmed
  // reply.
  shop.next(/^POST .*cad\/review/, { status: 504, body: {} });
  await askForChanges.click();
  await dismissAlert(page, 'may have been sent');
  await expect(notes).toHaveCount(2);
  await askForChanges.click();
  await dismissAlert(page, 'the bench has been told');
  await expect(notes).toHaveCount(1);
  restore();
  await page.getByRole('button', { name: /^Approve / }).click();
  await dismissAlert(page, 'the bench has been told');
  await expect(notes).toHaveCount(0);

  shop.next(/production\/job/, { status: 503 });
  await text(page, '4d late').click();
  await button(page, 'Retry production stages').click();
  await expect(page.getByText(/in progress$/)).toBeVisible();
  await button(page.getByRole('dialog'), /^PO /).click();
  // This assertion accepts a single match, so it also fails if more than one row is open after the
  // jump from the job.
  await expect(page.getByRole('button', { expanded: true })).toContainText('Partly dispatched');
  await expect(text(page, /^Invoice INV-/)).toHaveCount(2);
});

test('memo pieces are kept, and a failure keeps the selection', async ({ page, shop, openAs }) => {
  await openAs('anaya', { route: 'BizMemo' });
  await button(page, 'Keep').click();
  await dismissAlert(page, 'Tick the pieces first.');
  await page.getByRole('checkbox', { name: 'Select all of memo 318' }).click();
  await field(page, 'Note for the memo request').fill(' Sold on Friday ');
  await expectAccessible(page);
  // After the failure the button must still read 'Keep 3', which shows that the ticks were not
  // lost.
  shop.next(/^POST .*\/request/, { status: 503 });
  await button(page, 'Keep 3').click();
  await dismissAlert(page, 'Could not send');
  await button(page, 'Keep 3').click();
  await dismissAlert(page, 'We will bill the pieces you are keeping.');
  await expect(page.getByRole('checkbox', { checked: true })).toHaveCount(0);
  // The 3 on the button counts lines, not pieces: the quantities 1, 2 and 1 make four pieces. The
  // note goes out without its outer spaces.
  expect(requestsTo(shop, '/request', 'POST').at(-1)?.body).toMatchObject({
    type: 'memo_keep',
    note: 'Sold on Friday',
    items: [{ qty: 1 }, { qty: 2 }, { qty: 1 }],
  });
});

test('a shipment is found, tracked and opened as a PDF', async ({ page, shop, device, openAs }) => {
  let release = () => {};
  // The executor runs at once, so release already holds the resolver when the next line is
  // reached.
  const hold = new Promise<void>((resolve) => (release = resolve));
  shop.next(/weblogin\/features/, { hold, times: Infinity });
  await openAs('anaya', { route: 'BizShipments' });
  // The rows don't wait until the held request times out.
  const search = field(page, 'Invoice, tracking no., design…');
  await expect(search).toBeVisible({ timeout: 15_000 });
  // Case and spaces must not matter: ' bx 4410 ' has to find the shipment whose tracking link
  // carries BX44107782.
  await search.fill(' bx 4410 ');
  await page.getByRole('link', { name: /^Track shipment/ }).click();
  await expect.poll(async () => JSON.stringify(await device.log('links'))).toContain('BX44107782');
  await button(page, /INV-/).click();
  // While the features request is held, amounts appear as bare digits. The dollar sign may come
  // only after release().
  await expect(text(page, /^[\d,]+$/).first()).toBeVisible();
  release();
  await expect(text(page, /^\$[\d,]+$/).first()).toBeVisible();
  await button(page, 'Invoice PDF').click();
  await expect.poll(() => requestsTo(shop, '/pdf')[0]?.status).toBe(200);
});

test('rows keep their own type while another type loads', async ({ page, shop, openAs }) => {
  const { id, no } = anayasBook(shop).invoices[0]!;
  await openAs('anaya', { route: 'BizDocs' });
  await expect(text(page, no)).toBeVisible();
  let release = () => {};
  // Holding the quotations keeps the sales rows on screen under the newly chosen type, which is
  // the moment under test.
  shop.next(/docs\?type=qo/, { hold: new Promise<void>((resolve) => (release = resolve)) });
  await text(page, 'Quotations').click();
  await text(page, no).click();
  await expect(text(page, 'Courier')).toBeVisible();
  // The lines must be asked for under 'sales', the type of the row, and not under the type just
  // selected.
  expect(requestsTo(shop, '/items').map(({ path }) => path)).toEqual([
    `/api/weblogin/docs/sales/${id}/items`,
  ]);
  release();
  await expect(text(page, 'Quotations from us')).toBeVisible();
  await expect(page.getByRole('button', { expanded: true })).toHaveCount(0);
});

test('a long list shows a hundred rows and, below them, the linked document', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  // The amounts give a total that is easy to check: 250 documents at 4 each make the $1,000
  // expected below.
  const docs = Array.from({ length: 250 }, (_, id) => ({ id, no: `INV-${id}`, amount: 4 }));
  shop.next(/docs\?type=sales/, { body: { success: true, docs }, times: Infinity });
  await openAs('anaya', { route: 'BizDocs', params: { po: 'inv-240' } });
  const rows = page.getByRole('button', { name: /^Ask about/ });
  await expect(page.getByRole('button', { expanded: true })).toContainText('INV-240');
  // The first hundred rows are INV-0 to INV-99, and the linked INV-240 is added below them. That
  // makes 101 shown and 250 - 101 = 149 left.
  await expect(rows).toHaveCount(101);
  await expect(text(page, '$1,000')).toBeVisible();
  await button(page, 'Show more (149 left)').press('Enter');
  await expect(rows).toHaveCount(201);
  // Focus has to continue at the first newly shown row, INV-100, and not return to the top of the
  // page.
  await page.keyboard.press('Tab');
  await expect(button(page, /^INV-100/)).toBeFocused();

  // The scripted body refers to this same array, so the refresh delivers 251 documents. With 201
  // still shown, 50 are left.
  docs.push({ id: 250, no: 'INV-250', amount: 4 });
  await button(page, 'Refresh').click();
  await expect(button(page, 'Show more (50 left)')).toBeVisible();
  await expect(rows).toHaveCount(201);
  // Neither showing more rows nor refreshing may load the lines of the open document a second
  // time.
  expect(requestsTo(shop, '/items')).toHaveLength(1);

  const shipments = docs.map(({ id, no }) => ({ id, invoice_no: no }));
  shop.next(/\/shipments/, { body: { success: true, shipments } });
  await device.emit('notifications', 'tapped', { screen: 'BizShipments' });
  // The 251 shipments have no linked row, so 100 are shown at first and 151 are left; one more
  // step leaves 51.
  await button(page, 'Show more (151 left)').click();
  await expect(button(page, 'Show more (51 left)')).toBeVisible();
  // All the numbers contain 'inv', so nothing is filtered out. The count returns to 151 because a
  // new search starts again at a hundred rows.
  await field(page, 'Invoice, tracking no., design…').fill('inv');
  await expect(button(page, 'Show more (151 left)')).toBeVisible();
});

test('unreadable lines are a failure, not an empty document', async ({ page, shop, openAs }) => {
  await openAs('anaya', { route: 'BizDocs' });
  // An answer without a list of lines must not be shown as a document that has none.
  shop.next(/docs\/sales\/.*\/items/, { body: {} });
  await text(page, anayasBook(shop).invoices[0]!.no).click();
  await expect(text(page, 'Could not load the items.')).toBeVisible();
  await button(page, 'Retry').click();
  await expect(text(page, 'Courier')).toBeVisible();
});

test('failed requests can be retried, and a reply outlasts a failed list', async ({
  page,
  shop,
  openAs,
}) => {
  shop.next(/^GET .*\/enquiries/, { status: 503 });
  await openAs('anaya', { route: 'BizDocs', params: { type: 'po' } });
  await button(page, 'Retry').click();
  await button(page, /✓ Converted to order 2291/).click();
  await field(page, 'Reply').fill(' Please call before delivery. ');
  shop.next(/docs\?type=qo/, { status: 503 });
  await text(page, 'Quotations').click();
  await button(page, 'Try again').click();
  await button(page, 'Purchase orders').click();
  // The delay leaves time to type the next message while this one is still on its way.
  shop.next('POST /api/weblogin/enquiries/reply', { delay: 500 });
  await button(page, 'Send').click();
  await field(page, 'Reply').press('End');
  // Typing key by key adds to what is in the field. The exact value below therefore shows that the
  // sent text was cleared and the new text was not.
  await field(page, 'Reply').pressSequentially('Thank you.');
  await expect(field(page, 'Reply')).toHaveValue('Thank you.');
  await expect(text(page, 'Please call before delivery.')).toBeVisible();
});

test('a request sent from the stock is listed on the way back', async ({ page, openAs }) => {
  await openAs('anaya', { route: 'BizDocs', params: { type: 'qo' } });
  const requests = page.getByRole('button', { name: /#\d+ · .* piece/ });
  await expect(requests.first()).toBeVisible();
  // count() doesn't wait, so the visible first request above is what makes this number meaningful.
  const before = await requests.count();
  await button(page, '+ New from stock').click();
  await page.getByRole('checkbox', { name: 'Select' }).first().click();
  await button(page, 'Quotation').click();
  await button(page, 'Send request').click();
  await dismissAlert(page, 'Quotation requested');
  await button(page, 'Go back').click();
  await expect(requests).toHaveCount(before + 1);
});

test('a report is looked up, and only a web link opens', async ({ page, shop, device, openAs }) => {
  await openAs('anaya', { route: 'BizCertificates' });
  await field(page, 'Certificate report number').fill('1');
  await button(page, 'Look up certificate').click();
  await expect(text(page, 'We have no report with this number.')).toBeVisible();
  // The first link is a phone link and must be ignored; the second is a web link and must open.
  for (const [number, external] of [
    ['R1', 'tel:123'],
    ['R2', 'https://lab.example/R2'],
  ]) {
    shop.next(/\/certificate\?/, { body: { success: true, certificate: { number, external } } });
    await button(page, 'Look up certificate').click();
    // Waiting for the new number keeps the click from landing on the previous report's link.
    await expect(text(page, number!)).toBeVisible();
    await page.getByRole('link', { name: /^Verify/ }).click();
  }
  // The array must match in length too, so a logged 'tel:123' would fail here.
  await expect.poll(() => device.log('links')).toMatchObject([{ url: 'https://lab.example/R2' }]);
});

test('only changed business details are sent for review', async ({ page, shop, openAs }) => {
  shop.next(/business-profile/, { status: 503 });
  await openAs('kavita', { route: 'BizProfile' });
  await expect(text(page, 'Change password')).toBeVisible();
  await button(page, 'Try again').click();
  await button(page, 'Request business details change').click();
  // A field that is changed and then set back counts as unchanged, hence the alert below.
  await field(page, 'Phone').fill('1');
  await field(page, 'Phone').fill('9820011223');
  await button(page, 'Send for review').click();
  await dismissAlert(page, 'Edit a field first.');
  // Emptying a field is a change and is sent as an empty string, while the untouched fields are
  // left out.
  await field(page, 'Bank').clear();
  await button(page, 'Send for review').click();
  await dismissAlert(page, 'Sent for review');
  await expect(text(page, '1 change pending')).toBeVisible();
  expect(requestsTo(shop, '/business-profile', 'POST').map(({ body }) => body)).toEqual([
    { changes: { bank_name: '' }, note: '' },
  ]);
});
