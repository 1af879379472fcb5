/*
 * Opens quotations, bills and reports in the app's viewers and checks what their frames show,
 * partly by reading pixels from the page canvases. The documents come from the sample shop or from
 * bodies that a test puts in their place with `page.route`. Such routes and one-time server
 * failures must be in place before `openAs`, which starts the app directly on the viewer. Later
 * steps cover retrying, downloading, mailing and what a framed document can't reach.
 */
import type { Page } from '@playwright/test';

import { answerAlert, button, expect, field, tab, test } from './fixtures';
import { bookOf } from '../sample/book/lookup';
import type { Shop } from '../sample/server';

/**
 * Builds the start screen for `openAs`: the first quotation of the first customer, with a token
 * newly issued by the shop's state in the URL. The sample data must contain both, or the non-null
 * assertions fail here.
 */
function quotation(shop: Shop) {
  const anaya = shop.state.customers[0]!;
  const { id } = bookOf(shop.state, anaya)!.quotations[0]!;
  const url = `${shop.url}/api/custapp/my-quotations/${id}/pdf?token=${shop.state.signIn(anaya)}`;
  return { route: 'PdfViewer', params: { url, title: 'Quotation 26/114' } };
}

/** 8 by 8 pixels. */
const BLACK_JPEG_2000 =
  'FF4FFF510029000000000008000000080000000000000000000000080000000800000000000000000001070101FF52000C00000001000004040001FF5C00044040FF640025000143726561746564206279204F70656E4A5045472076657273696F6E20322E352E30FF90000A0000000000160001FF93DF8028115054A36FFFD9';

const pages = (page: Page) => page.frameLocator('iframe[title="Document pages"]');

test('a quotation is retried, read, downloaded and mailed', async ({
  page,
  shop,
  device,
  openAs,
}) => {
  // Fails one request only, so the retry below gets the real PDF. The message in the body is what
  // the viewer has to show.
  shop.next(/\/pdf/, { status: 503, body: { message: 'The office is busy.' } });
  await openAs('anaya', quotation(shop));
  await expect(page.getByText('The office is busy.')).toBeVisible();
  await expect(button(page, 'Download document')).toBeDisabled();

  await button(page, 'Retry document').click();
  await expect(pages(page).getByRole('img', { name: /^Page 2 of/ })).toBeAttached();
  // Runs inside the frame, so it can use nothing from this scope but its argument. With `no-cors`,
  // a server that merely sends no CORS headers still counts as online, and only a failed or
  // blocked request as offline.
  const reach = (url: string) =>
    fetch(url, { mode: 'no-cors' }).then(
      () => 'online',
      () => 'offline',
    );
  // Frame 0 is the page itself and frame 1 the document's. The shop is running, so `offline` means
  // that the frame is kept from the network.
  expect(await page.frames()[1]!.evaluate(reach, shop.url)).toBe('offline');

  await button(page, 'Download document').click();
  await expect
    .poll(() => device.log('files'))
    .toContainEqual(expect.objectContaining({ action: 'open', mime: 'application/pdf' }));

  // Opening fails and sharing is unavailable, so both ways out are closed and the app has to show
  // the alert.
  await device.answer('files', 'open', { error: 'No activity' });
  await device.answer('share', 'available', false);
  await button(page, 'Download document').click();
  await expect(page.getByText('This device could not open or share the file.')).toBeVisible();
  await answerAlert(page, 'OK');

  await button(page, 'Email document').click();
  await expect(field(page, 'Subject')).toHaveValue('Quotation 26/114');
  // The file name comes from the title, with the space and the slash each replaced by an
  // underscore.
  await expect(page.getByText('Quotation_26_114.pdf')).toBeVisible();
});

test('an HTML document becomes a PDF with its page breaks', async ({ page, shop, openAs }) => {
  // Each heading forces a break after itself: One, Two and Three land on separate pages, which
  // gives the 3 below.
  const body = '<style>h1 { page-break-after: always }</style><h1>One</h1><h1>Two</h1><p>Three';
  await page.route('**/bills/7', (route) => route.fulfill({ contentType: 'text/html', body }));
  await openAs('anaya', { route: 'PdfViewer', params: { url: `${shop.url}/bills/7` } });
  await expect(pages(page).getByRole('img', { name: 'Page 3 of 3' })).toBeAttached();
});

/** The colours that a line down the pages meets. */
const coloursDown = (canvases: HTMLCanvasElement[]) =>
  canvases.flatMap((canvas) => {
    // Reads a strip one pixel wide at 60% of the width, inside the second column of the table
    // below, where its coloured rules are. Each pixel takes four bytes, so row `y` has its red at
    // `4 * y` and its green at `4 * y + 1`.
    const { width, height } = canvas;
    const { data } = canvas.getContext('2d')!.getImageData(0.6 * width, 0, 1, height);
    const colours = Array.from({ length: height }, (_, y) => {
      // Light paper has much green, black and red have little. Pure red (255, 0, 0) passes the
      // green test and then counts as red for its 255.
      if (data[4 * y + 1]! > 100) return '';
      return data[4 * y]! > 200 ? 'red' : 'black';
    });
    // Keeps the first pixel of each run: blank, black, black, blank, red becomes black, red. Runs
    // are counted per canvas, so a rule cut in two by a page end would count twice.
    return colours.filter((colour, y) => colour && colour !== colours[y - 1]);
  });

for (const browser of ['Chromium', 'Firefox']) {
  test(`a table over several pages keeps its lines, columns and total as in ${browser}`, async ({
    page,
    shop,
    openAs,
  }) => {
    // Firefox never breaks a table between columns, so its tables are split into rows.
    if (browser === 'Firefox') {
      // Installed before the app opens, because an init script affects only documents loaded after
      // it, frames included.
      await page.addInitScript(() => Object.assign(CSS, { supports: () => true }));
    }
    // Two rows that share a spanning first cell, each with one black rule in the second column.
    // Repeated 35 times, that makes 70 rules.
    const month = '<tr><td rowspan="2"><td><hr><td>Ring<tr><td><hr><td>Ring';
    const body = `<style>table { width: 100% } td { width: 50% } td + td { width: 20% }
      hr { height: 20px; border: 0; background: #000 } tfoot hr { background: #f00 }</style>
      <table><tfoot><tr><td>Total<td><hr><td></tfoot>${month.repeat(35)}</table>`;
    await page.route('**/bills/7', (route) => route.fulfill({ contentType: 'text/html', body }));
    await openAs('anaya', { route: 'PdfViewer', params: { url: `${shop.url}/bills/7` } });
    // The back-reference matches only the last page, such as "Page 4 of 4". `evaluateAll` doesn't
    // wait, so all pages must be there before the pixels are read.
    await expect(pages(page).getByRole('img', { name: /^Page (.+) of \1$/ })).toBeAttached();
    const colours = await pages(page).locator('canvas').evaluateAll(coloursDown);
    // The footer stands first in the markup but must be drawn once, after the 70 rules. A lost or
    // split rule, or a footer repeated on each page, would change the list.
    expect(colours).toEqual([...Array<string>(70).fill('black'), 'red']);
  });
}

test('a PDF of 12 MB is shown', async ({ page, shop, openAs }) => {
  const start = quotation(shop);
  const pdf = await (await fetch(start.params.url)).text();
  // Pads the file with a PDF comment of 12 million characters. It goes in just before `startxref`,
  // behind everything the file's offsets point to, so they stay right and the ending stays at the
  // end.
  const body = pdf.replace(/startxref\s+\d+\s+%%EOF\s*$/, (end) => `%${'x'.repeat(12e6)}\n${end}`);
  await page.route('**/pdf?*', (route) => route.fulfill({ contentType: 'application/pdf', body }));
  await openAs('anaya', start);
  await expect(pages(page).getByRole('img', { name: /^Page 1 of/ })).toBeAttached({
    timeout: 60_000,
  });
});

test('scanned pages are shown, whichever way they are compressed', async ({
  page,
  shop,
  openAs,
}) => {
  // Two black squares side by side: one compressed like a fax, one as JPEG 2000.
  const fax =
    '/ColorSpace /DeviceGray /Decode [1 0] /DecodeParms [null <</K -1 /Columns 8 /Rows 8>>] /Filter [/ASCIIHexDecode /CCITTFaxDecode]';
  const jpeg = '/Filter [/ASCIIHexDecode /JPXDecode]';
  // The data is written as hex text ending in `>`, so the file can be built as a string. That mark
  // counts in the length: `FF001001>` gives 9.
  const image = (entries: string, data: string) =>
    `<</Subtype /Image /Width 8 /Height 8 /BitsPerComponent 1 ${entries} /Length ${data.length}>> stream\n${data}\nendstream endobj`;
  // The page is 200 by 100 units, with image A on the left half and B on the right. The space
  // after the last `Q` belongs to the stream's length of 60, so trimming it would make that number
  // wrong. There is no cross-reference table, so a reader has to find the objects by scanning.
  const body = `%PDF-1.5
1 0 obj <</Type /Catalog /Pages 2 0 R>> endobj
2 0 obj <</Type /Pages /Kids [3 0 R] /Count 1>> endobj
3 0 obj <</Type /Page /Parent 2 0 R /MediaBox [0 0 200 100] /Contents 4 0 R /Resources <</XObject <</A 5 0 R /B 6 0 R>>>>>> endobj
4 0 obj <</Length 60>> stream
q 100 0 0 100 0 0 cm /A Do Q q 100 0 0 100 100 0 cm /B Do Q 
endstream endobj
5 0 obj ${image(fax, 'FF001001>')}
6 0 obj ${image(jpeg, `${BLACK_JPEG_2000}>`)}
trailer <</Root 1 0 R>>`;
  await page.route('**/pdf?*', (route) => route.fulfill({ contentType: 'application/pdf', body }));
  await openAs('anaya', quotation(shop));
  const drawn = pages(page).getByRole('img', { name: 'Page 1 of 1' });
  await expect(drawn).toBeAttached();
  // Samples the middle of each square, at 50 and 150 of the 200 units. The fourth number matters:
  // an unpainted canvas pixel is 0,0,0,0, not opaque black.
  const colours = await drawn.evaluate((canvas: HTMLCanvasElement) =>
    [0.25, 0.75].map((x) => {
      const context = canvas.getContext('2d')!;
      return [...context.getImageData(canvas.width * x, canvas.height / 2, 1, 1).data].join();
    }),
  );
  expect(colours).toEqual(['0,0,0,255', '0,0,0,255']);
});

test('a damaged PDF says so', async ({ page, shop, openAs }) => {
  // Arrives as a successful response with a PDF header, so the failure comes from drawing it and
  // not from loading it.
  const damaged = { contentType: 'application/pdf', body: '%PDF-1.4 and no more' };
  await page.route('**/pdf?*', (route) => route.fulfill(damaged));
  await openAs('anaya', quotation(shop));
  await expect(pages(page).getByText('Could not render this PDF.')).toBeVisible();
});

test('a page of another server opens in the browser, not in the app', async ({
  page,
  openAs,
  device,
}) => {
  const url = 'https://stranger.example/login';
  await openAs('anaya', { route: 'ReportView', params: { url, title: 'Velmora' } });
  await expect(tab(page, 'Home')).toBeVisible();
  // The array must match in length too, so the address was opened exactly once.
  expect(await device.log('links')).toMatchObject([{ action: 'open', url }]);
  await expect(page.locator('iframe')).toHaveCount(0);
});

test("a report is retried, and can't read the app's storage", async ({ page, shop, openAs }) => {
  shop.next('/api/reports/stock', { status: 500 });
  await openAs('anaya', { route: 'ReportView', params: { url: `${shop.url}/api/reports/stock` } });
  await expect(page.getByText('The report server returned an error.')).toBeVisible();

  await button(page, 'Retry report').click();
  const heading = page.frameLocator('iframe[title="Report"]').getByRole('heading');
  await expect(heading).toHaveText('Stock by category');
  // Runs in the report's own document, where a sandbox without the app's origin makes any access
  // to `localStorage` throw. The heading was awaited first, so the rejection can't come from a
  // missing element.
  await expect(heading.evaluate(() => localStorage.length)).rejects.toThrow(/sandboxed/);
});
