import type { Page } from '@playwright/test';

import { button, dismissAlert, expect, tab, test } from './fixtures';
import { allPieces } from '../sample/data/pieces';
import { issueTicket } from '../sample/routes/appSwitch';

const REDEEM = '/api/custapp/appswitch/redeem';
/**
 * The ticket is encoded, so that characters with a meaning in a query don't change it.
 */
const link = (ticket: string) => `qv-customer://switch?t=${encodeURIComponent(ticket)}`;
const handle = (page: Page) => button(page, 'Switch section (drag to move)');

test('a link from the paired app signs in once; a failed switch keeps the session', async ({
  page,
  shop,
  device,
  open,
}) => {
  const url = link(issueTicket(shop.state, 'anaya@mehta.example', 'customer'));
  // Filters the log anew at each call, since requests keep being added during the test.
  const redeemed = () => shop.requests.filter(({ path }) => path === REDEEM);
  await open({ launch: { link: url } });
  await expect(tab(page, 'Home')).toBeVisible();

  // Android repeats the link when the app is reopened from Recents.
  await page.reload();
  // The tab alone wouldn't reveal a second redemption, so the test also waits for the network to
  // go quiet before it counts. The reload delivers the same launch link, and the count must stay
  // at 1.
  await expect(tab(page, 'Home')).toBeVisible();
  await page.waitForLoadState('networkidle');
  expect(redeemed()).toHaveLength(1);

  // In a running app the same link does get redeemed again. The shop refuses the used ticket, and
  // the session stays.
  await device.emit('links', 'url', { url });
  await dismissAlert(page, /Switch failed.*This link has expired/);

  const forErp = issueTicket(shop.state, 'vikram@house.example', 'erp');
  await device.emit('links', 'url', { url: link(forErp) });
  await dismissAlert(page, /Switch failed.*Please switch again\./);

  // The shop claims success, but the token it hands over isn't valid. The app has to find that out
  // before it gives up the present session.
  shop.next(REDEEM, { body: { success: true, target: 'customer', token: 'revoked' } });
  await device.emit('links', 'url', { url });
  await dismissAlert(page, /Switch failed.*Saved session expired/);

  await expect(tab(page, 'Home')).toBeVisible();
  // One redemption at launch and one for each of the three failed links: 1 + 3 = 4.
  expect(redeemed()).toHaveLength(4);
});

test('a link that starts the app replaces the last session', async ({ page, shop, openAs }) => {
  const url = link(issueTicket(shop.state, 'anaya@mehta.example', 'customer'));
  // Slows the check of Thomas's stored session, so that it is still running while the link is
  // redeemed. Its late answer must neither bring him back nor raise an alert.
  shop.next('GET /api/custapp/auth/me', { delay: 700 });
  await openAs('thomas', { launch: { link: url } });
  await expect(page.getByText('Anaya').first()).toBeVisible();
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
});

test('a link for somebody else ends an administrator’s session', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  const report = allPieces().flatMap((piece) => piece.reports)[0];
  const params = { url: `/media/reports/${report}.pdf`, title: 'Report' };
  await openAs('vikram', { route: 'PdfViewer', params, build: { allSections: '1' } });
  for (const section of [/^HRMS/, /^ERP/]) {
    await handle(page).click();
    await button(page, section).click();
    // The sheet gets its role a moment after it has opened, so the role can't tell when it closes.
    await expect(button(page, section)).toBeHidden();
  }
  // Opens the document by a notification, which works from whatever section or session is active,
  // so the same steps serve the administrator and the customer.
  const openComposer = async () => {
    await device.emit('notifications', 'tapped', { screen: 'PdfViewer', ...params });
    await button(page, 'Email document').click();
  };
  await openComposer();
  await expect(button(page, /^Showroom/)).toBeVisible();

  const url = link(issueTicket(shop.state, 'thomas@berg.example', 'customer'));
  await device.emit('links', 'url', { url });
  await expect(tab(page, 'Home')).toBeVisible();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(handle(page)).toBeHidden();
  const asked = () => shop.requests.filter(({ path }) => path.endsWith('/appswitch/sections'));
  // Waits until the sections have been asked for as a customer. The handle is checked before and
  // after, because it could return with that answer.
  await expect.poll(() => asked().at(-1)?.query.kind).toBe('customer');
  await expect(handle(page)).toBeHidden();
  await openComposer();
  await expect(page.getByText('No sender configured')).toBeVisible();
});

test('an administrator changes section, and can then send mail from the firm’s accounts', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  await openAs('vikram', { build: { allSections: '1' } });
  const box = (await handle(page).boundingBox())!;
  await page.mouse.move(box.x + 8, box.y + 19);
  await page.mouse.down();
  // The pointer grabbed the handle 19 px below its top, so following it to 5 would put the top at
  // 5 − 19 = −14. The handle has to stop at 70 instead, and the drag must not count as a tap that
  // opens the sheet.
  await page.mouse.move(box.x + 8, 5, { steps: 30 });
  await page.mouse.up();
  await expect.poll(async () => (await handle(page).boundingBox())?.y).toBe(70);
  await expect(page.getByRole('dialog')).toBeHidden();

  await handle(page).click();
  await expect(button(page, /^Customer app/)).toContainText('You are here');
  await expect(button(page, /^Marketing/)).toBeVisible();
  // An HTML page in place of JSON must end in an alert, with the sheet still usable for the second
  // attempt.
  shop.next(REDEEM, { garble: 'html' });
  await button(page, /^ERP/).click();
  await dismissAlert(page, /Could not switch.*Invalid server response/);
  await button(page, /^ERP/).click();
  await expect(tab(page, 'Home')).toBeHidden();
  await expect(page.getByRole('dialog')).toBeHidden();

  await handle(page).click();
  await expect(button(page, /^ERP/)).toContainText('You are here');
  await button(page, /^Customer app/).click();
  await expect(tab(page, 'Home')).toBeVisible();

  const report = allPieces().flatMap((piece) => piece.reports)[0];
  const data = { screen: 'PdfViewer', url: `/media/reports/${report}.pdf`, title: 'Report' };
  await device.emit('notifications', 'tapped', data);
  await button(page, 'Email document').click();
  await button(page, /^Showroom/).click();
  await expect(page.getByRole('radio', { name: /^(Showroom|Accounts|Exhibitions)/ })).toHaveCount(
    3,
  );
});
