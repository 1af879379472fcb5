import type { Page } from '@playwright/test';

import { button, expect, field, test } from './fixtures';
import { bookOf } from '../sample/book/lookup';
import type { Shop } from '../sample/server';

function quotation(shop: Shop) {
  const anaya = shop.state.customers[0]!;
  const { id } = bookOf(shop.state, anaya)!.quotations[0]!;
  const url = `${shop.url}/api/custapp/my-quotations/${id}/pdf?token=${shop.state.signIn(anaya)}`;
  return { route: 'PdfViewer', params: { url, title: 'Quotation 26/114' } };
}

const pages = (page: Page) => page.frameLocator('iframe[title="Document pages"]');

test('a quotation is retried, read, downloaded and mailed', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  shop.next(/\/pdf/, { status: 503, body: { message: 'The office is busy.' } });
  await openAs('anaya', quotation(shop));
  await expect(page.getByText('The office is busy.')).toBeVisible();
  await expect(button(page, 'Download document')).toBeDisabled();

  await button(page, 'Retry document').click();
  await expect(pages(page).getByRole('img', { name: /^Page 2 of/ })).toBeAttached();
  const reach = (url: string) =>
    fetch(url, { mode: 'no-cors' }).then(
      () => 'online',
      () => 'offline',
    );
  expect(await page.frames()[1]!.evaluate(reach, shop.url)).toBe('offline');

  await button(page, 'Download document').click();
  await expect
    .poll(() => device.log('files'))
    .toContainEqual(expect.objectContaining({ action: 'open', mime: 'application/pdf' }));

  await device.answer('files', 'open', { error: 'No activity' });
  await device.answer('share', 'available', false);
  await button(page, 'Download document').click();
  await expect(page.getByText('This device could not open or share the file.')).toBeVisible();
  await button(page, 'OK').click();

  await button(page, 'Email document').click();
  await expect(field(page, 'Subject')).toHaveValue('Quotation 26/114');
  await expect(page.getByText('Quotation_26_114.pdf')).toBeVisible();
});

test('an HTML document becomes a PDF with its page breaks', async ({ page, shop, openAs }) => {
  const body = '<style>h1 { page-break-after: always }</style><h1>One</h1><h1>Two</h1><p>Three';
  await page.route('**/bills/7', (route) => route.fulfill({ contentType: 'text/html', body }));
  await openAs('anaya', { route: 'PdfViewer', params: { url: `${shop.url}/bills/7` } });
  await expect(pages(page).getByRole('img', { name: 'Page 3 of 3' })).toBeAttached();
});

test('a PDF of 12 MB is shown', async ({ page, shop, openAs }) => {
  const start = quotation(shop);
  const pdf = await (await fetch(start.params.url)).text();
  const body = pdf.replace(/startxref\s+\d+\s+%%EOF\s*$/, (end) => `%${'x'.repeat(12e6)}\n${end}`);
  await page.route('**/pdf?*', (route) => route.fulfill({ contentType: 'application/pdf', body }));
  await openAs('anaya', start);
  await expect(pages(page).getByRole('img', { name: /^Page 1 of/ })).toBeAttached();
});

test('a damaged PDF says so', async ({ page, shop, openAs }) => {
  const damaged = { contentType: 'application/pdf', body: '%PDF-1.4 and no more' };
  await page.route('**/pdf?*', (route) => route.fulfill(damaged));
  await openAs('anaya', quotation(shop));
  await expect(pages(page).getByText('Could not render this PDF.')).toBeVisible();
});

test("a report is retried, and can't read the app's storage", async ({ page, shop, openAs }) => {
  shop.next('/api/reports/stock', { status: 500 });
  await openAs('anaya', { route: 'ReportView', params: { url: `${shop.url}/api/reports/stock` } });
  await expect(page.getByText('The report server returned an error.')).toBeVisible();

  await button(page, 'Retry report').click();
  const heading = page.frameLocator('iframe[title="Report"]').getByRole('heading');
  await expect(heading).toHaveText('Stock by category');
  await expect(heading.evaluate(() => localStorage.length)).rejects.toThrow(/sandboxed/);
});
