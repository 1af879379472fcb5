/*
 * Exercises the tools around image catalogues and certificates, mostly as a member of staff. A
 * fake camera, the image picker and the logs of `device` replace the phone's hardware, so a test
 * prepares a picture or an answer first, triggers the action, and then reads what was printed,
 * shared or opened. Expected prices are worked out from the same register that the sample shop
 * uses.
 */
import type { Page } from '@playwright/test';
import sharp from 'sharp';

import { FAKE_CAMERA, holdBeforeCamera } from './fakeCamera';
import { answerAlert, button, expect, expectAccessible, field, nextTap, test } from './fixtures';
import { registerPieces } from '../sample/register/pieces';
import { formulaOf, formulaPrice } from '../sample/register/pricing';
import { code39SvgMarkup } from '../src/screens/scanning/barcodes/code39';

test.use(FAKE_CAMERA);

const entry = registerPieces()[0]!;
const { record } = entry;
/**
 * For steps that wait for a scan or for a catalogue to be built, which can outlast the usual
 * limit.
 */
const SLOW = { timeout: 60_000 };
const catalogueField = (page: Page) => field(page, 'Scan / type code, design, name…');

test('a scanned piece is priced, printed, kept, and rebuilt when its file is gone', async ({
  page,
  openAs,
  device,
}) => {
  // The padding gives the bars the blank margin that a reader needs to find where the code begins
  // and ends, and `inline-block` keeps the picture close around it.
  await page.setContent(
    `<div style="display:inline-block;padding:30px">${code39SvgMarkup(record.matricola)}</div>`,
  );
  // The page is used for drawing only until here, as `openAs` then loads the app in it.
  await holdBeforeCamera(await page.locator('div').screenshot(), 700);
  // A saved catalogue that has its items but no file, so sending it means building it again.
  const lost = {
    id: 'cat_1',
    title: 'Vicenza',
    uri: '',
    formula: 'FIE',
    items: [{ id: 1, name: 'Old ring' }],
  };
  await openAs('vikram', {
    route: 'ImageCatalogue',
    edition: 'halcyra',
    storage: { 'catalogues.v1': JSON.stringify([lost]) },
  });
  await button(page, 'Price by formula').click();
  await page.getByRole('radio', { name: /ING · Ingrosso/ }).click();
  // Starts listening before the scan; a quick answer could otherwise be missed. It is awaited only
  // after the click that causes it.
  const priced = page.waitForResponse(/\/prezzo/, SLOW);
  await button(page, 'Scan a tag').click();
  await (await priced).finished();
  await expect(page.getByText('Selected · 1')).toBeVisible();
  await expectAccessible(page);

  await button(page, 'Print').click();
  // The new catalogue and the one put into storage make 2.
  await button(page, 'Saved catalogues, 2').click(SLOW);
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByText(/^1 piece · .* · certs · ING$/)).toBeVisible();
  const price = formulaPrice(entry, formulaOf(2)!).prezzo!;
  const [built, dialog] = await device.log('print');
  // The price is grouped and has at least two decimals, so 1250 would be `€ 1,250.00`.
  expect(built?.html).toContain(`€ ${price.toLocaleString('en-US', { minimumFractionDigits: 2 })}`);
  expect(dialog?.action).toBe('dialog');

  await button(sheet, 'Send').first().click();
  await expect.poll(() => device.log('share')).toHaveLength(1);
  // Still the file and the dialog from before: the new catalogue is sent from its existing file.
  // The older one below adds a further entry.
  expect(await device.log('print')).toHaveLength(2);
  await button(sheet, 'Send').last().click();
  await expect.poll(() => device.log('share'), SLOW).toHaveLength(2);
  expect((await device.log('print')).at(-1)?.html).toContain('Old ring');

  await button(sheet, 'Delete').last().click();
  await expect(sheet.getByText('Vicenza')).toBeHidden();
  await nextTap(page);
  await button(sheet, 'Delete').click();
  await expect(sheet.getByText('Nothing saved yet.')).toBeVisible();
});

test('a catalogue search that fails says so, and can be repeated', async ({
  page,
  shop,
  openAs,
}) => {
  shop.next(/oggetti\/search/, { status: 500, times: 2 });
  // With this source failing as well, the search has nothing to fall back on and must offer Retry.
  shop.next(/exhibition\/products/, { status: 500 });
  await openAs('vikram', { route: 'ImageCatalogue', params: { q: 'ring' } });
  await button(page, 'Retry').click();
  await page.getByRole('checkbox').first().click();
  // Selecting a piece empties the field, ready for the next code.
  await expect(catalogueField(page)).toHaveValue('');
  await expect(page.getByText('1 selected')).toBeVisible();
});

test('a certificate is uploaded, shared and removed', async ({ page, shop, openAs, device }) => {
  await openAs('vikram', { route: 'ItemCertificates' });
  await field(page, 'Scan / type code, certificate, design…').fill('band');
  await button(page, /, 0 certificates$/)
    .first()
    .click();
  await expect(page.getByText('No certificates yet')).toBeVisible();

  const photo = await sharp({ create: { width: 60, height: 40, channels: 3, background: '#eee' } })
    .png()
    .toBuffer();
  // A data URI carries the picture itself, so the picker needs no file.
  await device.answer('imagePicker', 'library', [
    { uri: `data:image/png;base64,${photo.toString('base64')}` },
  ]);
  await button(page, 'Upload file').click();
  await expect(page.getByText('1 certificate', { exact: true })).toBeVisible();
  await expectAccessible(page);

  await button(page, 'Share Certificate 1').click();
  await expect.poll(() => device.log('share')).toMatchObject([{ name: 'Certificate-1.jpg' }]);
  // Answers with a web page, as a server may when it wants a sign-in. The app must not share that
  // as the certificate, but open its link instead.
  await page.route('**/media/uploads/*', (route) =>
    route.fulfill({ contentType: 'text/html', body: 'Sign in' }),
  );
  await button(page, 'Share Certificate 1').click();
  await expect
    .poll(() => device.log('links'))
    .toMatchObject([{ url: expect.stringMatching(/^http.*uploads/) }]);
  expect(await device.log('share')).toHaveLength(1);

  shop.next(/^DELETE /, { status: 500 });
  // The failure is used up by the first round, which must leave the certificate in place; the
  // second round then removes it.
  for (const outcome of ['Could not remove', 'No certificates yet']) {
    await button(page, 'Remove Certificate 1').click();
    await answerAlert(page, 'Remove');
    await expect(page.getByText(outcome)).toBeVisible();
  }
});

test("a customer's tap on a certified stone opens its certificates", async ({ page, openAs }) => {
  await openAs('thomas', { route: 'CertifiedStones', edition: 'halcyra' });
  await button(page, /View 1 certificate$/)
    .first()
    .click();
  await expect(button(page, /^Open .* report$/)).toBeVisible();
});

test('certified stones come from the catalogue when the list fails', async ({
  page,
  shop,
  openAs,
}) => {
  // The list fails twice and the catalogue once: the first load has neither and shows the error,
  // while Retry gets its stones from the catalogue.
  shop.next(/item-certificates\/pieces/, { status: 404, times: 2 });
  shop.next(/\/products\?.*limit=200/, { status: 500 });
  await openAs('vikram', { route: 'CertifiedStones' });
  await expect(page.getByText('Could not load')).toBeVisible();
  await button(page, 'Retry').click();
  await button(page, /View 1 certificate$/)
    .first()
    .click();
  await expect(button(page, /^Open .* report$/)).toBeVisible();
});
