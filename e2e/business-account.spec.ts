/*
 * Covers the screens for business customers: documents, account summary, payments, reports,
 * requests, line sheet and team. The sample shop keeps a book of orders, invoices, returns and
 * payments for such a customer, and the tests compare the page with that book or change it
 * beforehand. Failures are scripted with `shop.next` ahead of the action, and the recorded calls
 * under `/api/weblogin/` show what was sent. Where the shop answers a request later, a test
 * advances the shop's clock and then looks at the book again.
 */
import type { Page } from '@playwright/test';

import { answerAlert, button, expect, expectAccessible, field, heading, test } from './fixtures';
import { outstandingOf } from '../sample/book/accounts';
import { bookOf } from '../sample/book/lookup';
import { ANSWERING } from '../sample/enquiries';
import { issueTicket } from '../sample/routes/appSwitch';
import type { Shop } from '../sample/server';

const PHOTO =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mP8z8BQDwAEhQGAhKmMIQAAAABJRU5ErkJggg==';

/**
 * Relies on Anaya being the first customer of the sample shop.
 */
const anayasBook = ({ state }: Shop) => bookOf(state, state.customers[0]!)!;
/**
 * Matches method and whole path, without the query, so callers can tell calls apart by `query`,
 * `body` or `status`. Failed calls are in the list as well.
 */
const callsTo = (shop: Shop, method: string, path: string) =>
  shop.requests.filter((call) => call.method === method && call.path === `/api/weblogin/${path}`);

/**
 * Checks the exact text before answering, so a different alert fails the test instead of being
 * clicked away.
 */
async function dismiss(page: Page, text: string) {
  await expect(page.getByText(text, { exact: true })).toBeVisible();
  await answerAlert(page, 'OK');
}

test('the hub lists what the role allows', async ({ page, openAs }) => {
  await openAs('rohan', { route: 'BusinessHub' });
  await expect(page.getByText('Signed in as buyer')).toBeVisible();
  await expect(button(page, /^Team/)).toHaveCount(0);
  await button(page, /^Account summary/).click();
  await expect(page.getByText(/Your login does not include accounts/)).toBeVisible();
  await expect(button(page, 'Send payment proof')).toHaveCount(0);
});

test('the account tab does not count a failed list as 0', async ({ page, openAs, shop }) => {
  // Just the purchase orders fail; the invoices load and show their count. A zero in place of the
  // failed count would tell the customer that there are none.
  shop.next(/weblogin\/docs\?type=po/, { status: 503 });
  await openAs('anaya', { route: 'Main', params: { tab: 'account' } });
  await expect(button(page, /^Invoices: [1-9]/)).toBeVisible();
  await expect(button(page, 'Retry')).toBeVisible();
  await expect(button(page, /^Purchase orders: /)).toHaveCount(0);
  await button(page, 'Retry').click();
  await button(page, /^Purchase orders: [1-9]/).click();
  await expect(page.getByText('From us, and the ones you asked for')).toBeVisible();
});

test('a chat about a document leads back to it', async ({ page, openAs, shop }) => {
  // Takes the second invoice, so that a screen which simply opens its first entry wouldn't pass.
  const { no } = anayasBook(shop).invoices[1]!;
  await openAs('anaya', { route: 'BizDocs' });
  await button(page, `Ask about ${no}`).click();
  await page.getByRole('button', { name: /tap to view/ }).click();
  // A covered screen may stay in the document, hence the filter for the entry that can be seen.
  const opened = page.getByRole('button', { expanded: true }).filter({ visible: true });
  await expect(opened).toContainText(no);
});

test('purchases are paged and filtered, and the ledger is exported', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('anaya', { route: 'BizSummary' });
  await button(page, 'Next page').click();
  await expect(page.getByText('2 / 2')).toBeVisible();
  await button(page, 'Last 90 days').click();
  await expect(button(page, 'Next page')).toHaveCount(0);
  const filtered = callsTo(shop, 'GET', 'purchase-items').filter(({ query }) => query.from);
  // The list was on page 2 when the period changed. Exactly one filtered request, for page 1,
  // shows that the app didn't first ask for page 2 of the shorter list.
  expect(filtered.map(({ query }) => query.page)).toEqual(['1']);

  await button(page, 'Custom').click();
  const from = field(page, 'From date');
  await from.fill('2025-02-01');
  await expect
    .poll(() => callsTo(shop, 'GET', 'dashboard').at(-1)?.query)
    .toMatchObject({ from: '2025-02-01' });
  await from.fill('last spring');
  await from.blur();
  await expect(from).toHaveAttribute('aria-invalid', 'true');
  await from.fill('');
  await field(page, 'Search purchases').fill(anayasBook(shop).invoices[0]!.no);
  await expect(heading(page, 'What you bought · 1 invoice')).toBeVisible();

  await button(page, 'Download ledger CSV').click();
  await expect.poll(() => device.log('share')).toMatchObject([{ mime: 'text/csv' }]);

  // The switch has to go back to off when the shop refuses the change.
  shop.next('POST /api/weblogin/prefs', { status: 503 });
  await page.getByRole('switch').click();
  await dismiss(page, 'Could not save');
  await expect(page.getByRole('switch')).not.toBeChecked();
  // These preferences differ from the ones loaded with the screen. The save has to read them first
  // and change one field: the e-mail in the body is the new one, with `monthly_statement` set to
  // true.
  const prefs = { monthly_statement: false, statement_email: 'new@books.example' };
  shop.next('GET /api/weblogin/prefs', { body: { success: true, prefs } });
  await page.getByRole('switch').click();
  await expect
    .poll(() => callsTo(shop, 'POST', 'prefs').at(-1)?.body)
    .toEqual({ ...prefs, monthly_statement: true });
  await expectAccessible(page);
});

test('what is owed includes the bills of a house that is a day ahead', async ({
  page,
  openAs,
  shop,
}) => {
  const DAY = 24 * 60 * 60_000;
  // The sample shop dates its bills in UTC, whatever the phone's time zone.
  const shopsDay = new Date().toISOString().slice(0, 10);
  // Sets the phone to noon on the day before the shop's date. With the shop on 10 March, the phone
  // shows 9 March, 12:00. Text without a zone is read as local time, and noon keeps clear of the
  // change of day.
  await page.clock.setFixedTime(Date.parse(`${shopsDay}T12:00`) - DAY);
  const { invoices } = anayasBook(shop);
  const bill = { no: 'INV-NEW', at: Date.now(), due: Date.now() + 30 * DAY, settled: 0 };
  // Newest invoices come first in the book. The copy supplies the remaining fields, while number,
  // dates and amount are replaced. To the phone this bill is dated tomorrow, yet a period ending
  // today has to include it.
  invoices.unshift({ ...invoices[0]!, ...bill, amount: 2632 });
  await openAs('anaya', { route: 'BizSummary' });
  await button(page, 'Last 30 days').click();
  await expect(page.getByText(/^Opening \$[1-9]/)).toBeVisible();
  await expect(button(page, 'PDF of INV-NEW')).toBeVisible();
  await expect(page.getByText('Net you owe')).toBeVisible();
  await expect(page.getByText(/credit not yet adjusted/)).toHaveCount(0);
});

test('the statement e-mail of one user is never saved for the next', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  await openAs('anaya', { route: 'BizSummary' });
  const monthly = page.getByRole('switch');
  await expect(monthly).toBeVisible();
  let respond = () => {};
  const hold = new Promise<void>((resolve) => (respond = resolve));
  // Switching the statement on reads the preferences before it saves them. Holding that read
  // leaves time to change the user between the two steps.
  shop.next('GET /api/weblogin/prefs', { hold });
  await monthly.click();
  const ticket = issueTicket(shop.state, 'layla@haddad.example', 'customer');
  await device.emit('links', 'url', { url: `qv-customer://switch?t=${ticket}` });
  await expect(page.getByText('Layla').first()).toBeVisible();
  // Has to be set up before `respond`, or the answer could pass unnoticed.
  const answered = page.waitForResponse(/weblogin\/prefs/);
  respond();
  await answered;
  await device.emit('notifications', 'tapped', { screen: 'BizSummary' });
  await expect(heading(page, 'Your account is not linked yet')).toBeVisible();
  // No save at all may follow: the pending change belonged to Anaya, and sending it now would
  // store it under Layla's session.
  expect(callsTo(shop, 'POST', 'prefs')).toEqual([]);
});

test('a payment proof survives a failure and then settles bills', async ({
  page,
  openAs,
  shop,
  device,
}) => {
  // Uses the shop's clock, which the end of the test moves forward, and works out the total anew
  // at each call.
  const owed = () => outstandingOf(anayasBook(shop), shop.state.now()).total;
  const before = owed();
  await openAs('kavita', { route: 'BizSummary' });
  await button(page, 'Send payment proof').first().click();
  await field(page, 'Amount ($)').fill('1,000');
  await button(page, 'Send').click();
  await dismiss(page, 'Enter a valid amount greater than zero.');
  await field(page, 'Amount ($)').fill('1000');
  await field(page, 'Paid on (YYYY-MM-DD)').fill('5/12/2026');
  const slip = { uri: PHOTO, name: 'slip.png' };
  // One more than the limit of six. The whole choice is turned down, and the single slip chosen
  // next becomes photo 1.
  await device.answer('imagePicker', 'library', Array(7).fill(slip));
  await button(page, /^Add photos/).click();
  await dismiss(page, 'Choose up to 6 photos.');
  await device.answer('imagePicker', 'library', [slip]);
  await button(page, /^Add photos/).click();
  await expect(button(page, 'Remove photo 1')).toBeVisible();

  // Reports success but names no uploaded file. Without one the proof would arrive with no photo,
  // so the app has to treat this as a failure.
  shop.next('/api/weblogin/upload', { body: { success: true } });
  await button(page, 'Send').click();
  await dismiss(page, 'Could not upload slip.png.');

  // The photo uploads first, and a correction made meanwhile wouldn't be sent.
  let respond = () => {};
  const hold = new Promise<void>((resolve) => (respond = resolve));
  shop.next('/api/weblogin/upload', { hold });
  await button(page, 'Send').click();
  await expect(button(page, 'Remove photo 1')).toBeDisabled();
  await field(page, 'Amount ($)').focus();
  // Would turn 1000 into 10000 if the field still took input. While the upload is held, what is on
  // screen must stay equal to what will be sent.
  await page.keyboard.type('0');
  await expect(field(page, 'Amount ($)')).toHaveValue('1000');
  respond();
  await dismiss(page, 'Payment proof sent. Our accounts team will confirm it.');
  // The array has one element, so neither the rejected amount nor the failed upload led to a
  // request. The date goes out just as it was typed.
  expect(callsTo(shop, 'POST', 'request')).toMatchObject([
    {
      body: {
        type: 'payment',
        amount: '1000',
        paid_on: '5/12/2026',
        attachments: [expect.stringMatching(/png$/)],
      },
    },
  ]);
  // The shop deals with the proof after this delay. The amount owed then falls by exactly the 1000
  // that was paid.
  shop.state.advanceClock(ANSWERING);
  expect(owed()).toBe(before - 1000);
});

test('a report keeps its category across years and failures', async ({ page, openAs, shop }) => {
  await openAs('anaya', { route: 'BizReports' });
  await button(page, 'Rings').click();
  // Waits for the first report with the category, so that the failure scripted next meets the
  // request for the year.
  await expect.poll(() => callsTo(shop, 'GET', 'reports').at(-1)?.status).toBe(200);
  // The last invoice is the oldest. Its year is taken in UTC, so it doesn't depend on the time
  // zone of the machine.
  const year = String(new Date(anayasBook(shop).invoices.at(-1)!.at).getUTCFullYear());
  shop.next(new RegExp(`reports\\?year=${year}`), { status: 500 });
  await button(page, `Show ${year}`).click();
  await button(page, 'Try again').click();
  await expect(page.getByText(`Year ${year}`)).toBeVisible();
  expect(callsTo(shop, 'GET', 'reports').at(-1)?.query).toMatchObject({ year, category: 'Rings' });
});

test('a re-order of a bought piece becomes an order', async ({ page, openAs, shop }) => {
  shop.next('/api/weblogin/purchase-items', { status: 503 });
  await openAs('anaya', { route: 'BizRequests', params: { type: 'reorder' } });
  await button(page, 'Retry purchased pieces').click();
  await button(page, 'Send re-order request').click();
  await dismiss(page, 'Pick the pieces');
  await page.getByRole('checkbox').first().click();
  await button(page, /^Increase quantity/).click();

  // An answer without `success` counts as a failure, even with a good status. The picked piece and
  // its quantity have to survive it, as the next tap sends them unchanged.
  shop.next('POST /api/weblogin/request', { body: {} });
  await button(page, 'Send re-order request').click();
  await dismiss(page, 'Could not send');
  await button(page, 'Send re-order request').click();
  await dismiss(page, 'Request sent');
  await expect(page.getByRole('checkbox').first()).not.toBeChecked();
  await expect(page.getByText('Reorder', { exact: true })).toBeVisible();

  shop.state.advanceClock(ANSWERING);
  const { orders, invoices } = anayasBook(shop);
  // The first piece offered is the first line of the newest invoice. Its quantity started at 1 and
  // was raised once, hence 2.
  expect(orders[0]!.lines).toMatchObject([{ piece: invoices[0]!.lines[0]!.piece, pcs: 2 }]);
});

test('an account without entries keeps its frame', async ({ page, openAs, shop, device }) => {
  const { orders, invoices, returns, payments } = anayasBook(shop);
  // Setting the length empties the book's own arrays. Assigning new ones to these variables would
  // leave the book as it was.
  for (const list of [orders, invoices, returns, payments]) list.length = 0;
  await openAs('anaya', { route: 'BusinessHub' });
  // The first text names the entry in the hub, the others have to appear on its screen even
  // without data. The back key returns to the hub for the next entry.
  for (const [entry, ...parts] of [
    ['Account summary', 'Last 30 days', 'Ageing', 'No ledger entries in this period.', 'CSV'],
    ['Reports', 'Avg invoice', 'By month'],
    ['Orders & production', 'Pieces ordered', 'List', 'No purchase orders yet.'],
  ] as const) {
    await button(page, new RegExp(`^${entry}`)).click();
    for (const part of parts) await expect(page.getByText(part, { exact: true })).toBeVisible();
    await device.back();
  }
});

test('a new request shows although more than a hundred were converted', async ({
  page,
  openAs,
  shop,
}) => {
  // Request 0 is open and the other 150 are converted. With 50 left to show, 151 − 50 = 101 are
  // listed, and the open one must be among them.
  const requests = Array.from({ length: 151 }, (_, id) => ({
    id,
    kind: 'repair',
    subject: `Repair ${id}`,
    converted: id > 0,
  }));
  shop.next(/\/enquiries/, { body: { success: true, requests }, times: Infinity });
  await openAs('anaya', { route: 'BizRequests' });
  await expect(button(page, 'Show more (50 left)')).toBeVisible();
  await expect(page.getByText('Repair 0', { exact: true })).toBeVisible();
});

test('another kind of request begins with an empty form', async ({ page, openAs }) => {
  // The picked piece and the note belong to the repair. Carried over to the return, they would be
  // sent with the wrong kind of request.
  await openAs('anaya', { route: 'BizRequests', params: { type: 'repair' } });
  await page.getByRole('checkbox').first().click();
  await field(page, 'Note for our team (optional)').fill('A loose stone');
  await page.getByRole('tab', { name: 'Return' }).click();
  await expect(field(page, 'Invoice no.')).toHaveValue('');
  await expect(field(page, 'Note for our team (optional)')).toHaveValue('');
});

test('the line sheet is shared with its markup', async ({ page, openAs, shop, device }) => {
  shop.state.save(101, 1001, true);
  const products = [{ id: 1001, design_code: 'R-1', price: 1000 }];
  shop.next(/stock\?ids=1001&limit=100/, {
    body: { success: true, price_visible: true, products },
  });
  // Fails until `restore` is called. Without the currency the prices can't be labelled, so the app
  // has to refuse to share instead of leaving it out.
  const restore = shop.next(/portal\/me/, { status: 503, times: Infinity });
  await openAs('anaya', { route: 'BizLinesheet' });
  // The letter is dropped, which leaves 12.5 percent: 1000 × 1.125 = 1125, the $1,125 at the end
  // of the shared text.
  await field(page, 'Line sheet markup percentage').fill('1a2.5');
  await button(page, 'Share line sheet').first().click();
  await dismiss(page, 'The currency of your prices could not be loaded.');
  restore();
  await device.answer('share', 'text', { error: 'No app can share.' });
  await button(page, 'Share line sheet').first().click();
  await dismiss(page, 'No app can share.');
  // One entry: the attempt without a currency never got as far as the phone's share sheet, while
  // the one that the phone refused did.
  expect(await device.log('share')).toMatchObject([{ message: expect.stringMatching(/\$1,125$/) }]);
});

test('the owner adds, disables and removes team members', async ({ page, openAs }) => {
  await openAs('anaya', { route: 'BizTeam' });
  await button(page, 'Add team member').click();
  await field(page, 'Name').fill('Isha Mehta');
  await button(page, 'Add member').click();
  await dismiss(page, 'Check team details');
  // Rohan already has a login, so the shop refuses the address. The name and password stay in the
  // form, and correcting the e-mail is enough.
  await field(page, 'Email').fill('rohan@mehta.example');
  await field(page, 'Temporary password').fill('first-day');
  await button(page, 'Add member').click();
  await dismiss(page, 'This email already has a login.');
  await field(page, 'Email').fill('isha@mehta.example');
  await button(page, 'Add member').click();
  await dismiss(page, 'isha@mehta.example can now sign in.');

  // The button that opened the form also closes it; the missing password field further down
  // confirms that.
  await button(page, 'Add team member').click();
  const access = page.getByRole('switch', { name: 'Enable access for Isha Mehta' });
  await access.click();
  await expect(access).not.toBeChecked();
  await expect(field(page, 'Temporary password')).toHaveCount(0);
  await button(page, 'Remove Isha Mehta from team').click();
  await dismiss(page, 'Removed.');
  await expect(heading(page, 'Members (2)')).toBeVisible();
});
