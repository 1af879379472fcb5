import type { Page } from '@playwright/test';

import { button, dismissAlert, expect, tab, test } from './fixtures';
import { allPieces } from '../sample/data/pieces';
import { issueTicket } from '../sample/routes/appSwitch';

const REDEEM = '/api/custapp/appswitch/redeem';
const link = (ticket: string) => `qv-customer://switch?t=${encodeURIComponent(ticket)}`;
const handle = (page: Page) => button(page, 'Switch section (drag to move)');

test('a link from the paired app signs in once; a failed switch keeps the session', async ({
  page,
  shop,
  device,
  open,
}) => {
  const url = link(issueTicket(shop.state, 'anaya@mehta.example', 'customer'));
  await open({ launch: { link: url } });
  await expect(tab(page, 'Home')).toBeVisible();

  await device.emit('links', 'url', { url });
  await dismissAlert(page, /Switch failed.*This link has expired/);

  const forErp = issueTicket(shop.state, 'vikram@house.example', 'erp');
  await device.emit('links', 'url', { url: link(forErp) });
  await dismissAlert(page, /Switch failed.*Please switch again\./);

  shop.next(REDEEM, { body: { success: true, target: 'customer', token: 'revoked' } });
  await device.emit('links', 'url', { url });
  await dismissAlert(page, /Switch failed.*Saved session expired/);

  await expect(tab(page, 'Home')).toBeVisible();
  expect(shop.requests.filter(({ path }) => path === REDEEM)).toHaveLength(4);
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
  await page.mouse.move(box.x + 8, 5, { steps: 30 });
  await page.mouse.up();
  await expect.poll(async () => (await handle(page).boundingBox())?.y).toBe(70);
  await expect(page.getByRole('dialog')).toBeHidden();

  await handle(page).click();
  await expect(button(page, /^Customer app/)).toContainText('You are here');
  await expect(button(page, /^Marketing/)).toBeVisible();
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
