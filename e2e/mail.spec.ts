/*
 * Writes mails about a PDF document, from the viewer's button to the sent mail, and checks what
 * the sample shop received. Staff send through the shop from an account they choose, while a
 * customer is handed to the phone's mail app. The later tests hold a response back or bring in
 * notifications, to have two mails open at once and to see that neither disturbs the other. Since
 * `Shop` is set up for each test, its list of sent mail starts with that test.
 */
import type { Page } from '@playwright/test';

import {
  answerAlert,
  button,
  dismissAlert,
  expect,
  expectAccessible,
  field,
  test,
} from './fixtures';
import { allPieces } from '../sample/data/pieces';
import { sentMailOf } from '../sample/routes/mail';
import type { Shop } from '../sample/server';

const SEND = '/api/erpapp/mail/send';
/**
 * Pieces without a report add nothing to the flat list, so this is the first report there is.
 */
const report = allPieces().flatMap((piece) => piece.reports)[0];
const viewer = {
  route: 'PdfViewer',
  params: { url: `/media/reports/${report}.pdf`, title: 'Grading report' },
};
/**
 * `openAs` merges this storage with the customer's token, so the app starts with both sessions.
 */
const asStaff = ({ state }: Shop) => ({
  ...viewer,
  storage: { qv_erp_token: state.signIn(state.staff[0]!, 'erp') },
});

/**
 * Doesn't wait for the preview, because an address that is refused brings an alert instead.
 */
async function previewMail(page: Page, to: string) {
  await field(page, 'To').fill(to);
  await button(page, 'Preview').click();
}

test('staff draft a mail and send the document from a chosen account', async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('vikram', asStaff(shop));
  await button(page, 'Email document').click();
  await expect(button(page, /^Showroom/)).toBeVisible();
  await field(page, 'Message').fill('My own words');
  await button(page, 'Draft').click();
  // A draft replaces typed words only after a question, so both answers are tried.
  await answerAlert(page, 'Cancel');
  await expect(field(page, 'Message')).toHaveValue('My own words');
  await button(page, 'Draft').click();
  await answerAlert(page, 'Replace');
  // The `s` flag lets the dot run across line breaks, from the greeting to the sender's name.
  await expect(field(page, 'Message')).toHaveValue(/^Dear client,.*The Showroom/s);
  await button(page, /^Showroom/).click();
  await expectAccessible(page);
  await page.getByRole('radio', { name: /^Accounts/ }).click();
  // Choosing another account changes the signature too. Without the `m` flag, `$` means the end of
  // the whole message, so nothing of the old signature can follow.
  await expect(field(page, 'Message')).toHaveValue(/help\.\n\nYours sincerely,\nAccounts Office$/);

  await previewMail(page, 'anaya@mehta');
  await dismissAlert(page, 'This does not look like an address: anaya@mehta');
  await previewMail(page, 'anaya@mehta.example');

  // Only the first attempt fails. The second press works without another preview, which shows that
  // a failure leaves the preview open.
  shop.next(SEND, { status: 500, body: { error: 'The mailbox is full.' } });
  await button(page, 'Send now').click();
  await dismissAlert(page, 'The mailbox is full.');
  await button(page, 'Send now').click();
  await dismissAlert(page, 'Sent to anaya@mehta.example from accounts@house.example ✓');
  await expect(button(page, 'Send now')).toBeHidden();

  // An empty rest proves that the failed attempt left no mail behind.
  const [sent, ...others] = sentMailOf(shop.state);
  expect(others).toEqual([]);
  expect(sent?.files).toMatchObject([{ name: 'Grading_report.pdf', type: 'application/pdf' }]);
  // Latin-1 turns each byte into one character, so binary data can be compared as text.
  expect(sent?.files[0]?.data.toString('latin1')).toMatch(/^%PDF-/);
});

test('a customer’s mail opens in the phone’s mail app', async ({ page, openAs, device }) => {
  await openAs('anaya', viewer);
  await button(page, 'Email document').click();
  await expect(page.getByText(/^No sending address is set up/)).toBeVisible();
  await previewMail(page, 'rohan@mehta.example');
  await button(page, 'Send now').click();
  await dismissAlert(page, 'the phone Mail app was opened instead');
  // The link is percent-encoded: `@` becomes `%40` and the space in the title `%20`.
  expect(await device.log('links')).toMatchObject([
    { url: 'mailto:rohan%40mehta.example?subject=Grading%20report&body=' },
  ]);
});

test('a send that ends late leaves the next mail open', async ({ page, shop, openAs, device }) => {
  let release = () => {};
  // The shop answers this send only when `release` is called, which leaves time to begin another
  // mail.
  shop.next(SEND, { hold: new Promise<void>((resolve) => (release = resolve)) });
  await openAs('vikram', asStaff(shop));
  await button(page, 'Email document').click();
  await expect(button(page, /^Showroom/)).toBeVisible();
  await button(page, 'Remove Grading_report.pdf').click();
  await previewMail(page, 'anaya@mehta.example');
  await button(page, 'Send now').click();
  await expect(button(page, 'Sending…')).toBeDisabled();

  // Leaves the preview, then the mail itself, while its send is still pending. The next "Email
  // document" starts a new mail.
  await device.back();
  await expect(field(page, 'To')).toHaveValue('anaya@mehta.example');
  await button(page, 'Close').click();
  await button(page, 'Email document').click();
  await field(page, 'To').fill('layla@haddad.example');
  // Must come after the new address is typed, since the late answer could wrongly clear or close
  // just that.
  release();
  await dismissAlert(page, 'Sent to anaya@mehta.example');
  await expect(field(page, 'To')).toHaveValue('layla@haddad.example');
  expect(sentMailOf(shop.state)).toMatchObject([{ files: [] }]);
});

test('a notification covers the mail that is being written, until its screen closes', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  await openAs('vikram', asStaff(shop));
  await button(page, 'Email document').click();
  await expect(button(page, /^Showroom/)).toBeVisible();
  await field(page, 'Message').fill('My own words');
  // Spread after the viewer's parameters, its title wins: the address of the document stays, but
  // the subject becomes "Bill" and tells the second mail from the first.
  const notification = { title: 'Bill', body: 'It is ready.', screen: 'PdfViewer' };
  await device.emit('notifications', 'received', { ...viewer.params, ...notification });
  await button(page, /It is ready/).click();
  await expect(field(page, 'Message')).toBeHidden();

  await button(page, 'Email document').click();
  await expect(field(page, 'Subject')).toHaveValue('Bill');
  await button(page, /^Showroom/).click();
  await page.getByRole('radio', { name: /^Accounts/ }).click();
  await expect(button(page, /^Accounts/)).toBeVisible();
  // The first step back closes the second mail, the next one the viewer that the notification
  // opened. Only then does the first mail show again.
  await device.back();
  await expect(field(page, 'Subject')).toBeHidden();
  await device.back();
  await expect(field(page, 'Subject')).toHaveValue('Grading report');
  await expect(field(page, 'Message')).toHaveValue(/^My own words/);
  await expect(button(page, /^Showroom/)).toBeVisible();
});

test('of two mails only the newer one shows, and each keeps its sender', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  // The body serves as a pattern, so it must hold no special characters. The helper ends when the
  // banner is gone, so that it can't get in the way of the next press.
  const tapNotification = async (body: string, screen: string) => {
    const notification = { ...viewer.params, title: 'Bill', body, screen };
    await device.emit('notifications', 'received', notification);
    await button(page, new RegExp(body)).click();
    await expect(button(page, new RegExp(body))).toBeHidden();
  };
  await openAs('vikram', asStaff(shop));
  await button(page, 'Email document').click();
  await expect(button(page, /^Showroom/)).toBeVisible();
  let respond = () => {};
  const hold = new Promise<void>((resolve) => (respond = resolve));
  // Holds the draft for the first mail until the second one is open with another sender.
  shop.next('/api/erpapp/ai', { hold });
  await button(page, 'Draft').click();
  await tapNotification('It is ready', 'PdfViewer');
  await expect(page.getByRole('heading', { name: 'Bill' })).toBeVisible();
  await expect(field(page, 'Message')).toBeHidden();

  await button(page, 'Email document').click();
  await button(page, /^Showroom/).click();
  await page.getByRole('radio', { name: /^Accounts/ }).click();
  const drafted = page.waitForResponse(/erpapp\/ai/);
  respond();
  await drafted;
  // Going to the main screen takes the "Bill" viewer away, but not the mail written from it.
  await tapNotification('New pieces are here', 'Main');
  await expect(page.getByRole('heading', { name: 'Bill' })).toHaveCount(0);
  await expect(field(page, 'Subject')).toHaveValue('Bill');
  await button(page, 'Close').click();
  // The draft arrived while "Accounts" was chosen in the newer mail, yet it went to the older one
  // and bears that one's sender.
  await expect(field(page, 'Message')).toHaveValue(/^Dear client,.*The Showroom/s);
  await expect(button(page, /^Showroom/)).toBeVisible();
});
