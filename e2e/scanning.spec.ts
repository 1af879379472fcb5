/*
 * Tests the tag scanner with a picture of a sample tag held before a fake camera, and with photos
 * and typed codes. The picture comes from the shop's own page of tags, and the expected values
 * from the first piece of the same register. Each scanner test takes its picture before it opens
 * the app, because both use the same page. The last test needs no page and asks the server
 * directly.
 */
import type { Page } from '@playwright/test';

import { FAKE_CAMERA, holdBeforeCamera } from './fakeCamera';
import { answerAlert, button, expect, field, test, visibleText } from './fixtures';
import { registerPieces } from '../sample/register/pieces';
import type { Shop } from '../sample/server';

test.use(FAKE_CAMERA);

/**
 * Must be the piece on the sheet's first tag, because the tests compare what the app reads from
 * that picture with this record.
 */
const { record } = registerPieces()[0]!;
/** Text recognition compiles its engine first, which takes long on a busy machine. */
const SLOW = { timeout: 60_000 };

/** The first tag of the sample shop's sheet. */
async function tagImage(page: Page, shop: Shop, { withBars = true } = {}) {
  // Navigates away from whatever the page shows, so call it before `openAs`.
  await page.goto(`${shop.url}/tags`);
  // Hides only the rectangles with an `x` attribute, the bars, so that the printed text stays
  // readable.
  if (!withBars) await page.addStyleTag({ content: 'rect[x] { display: none }' });
  return page.locator('svg').first().screenshot();
}

/**
 * Needs the open scanner. It doesn't wait for the lookup, so the caller has to wait for the
 * result.
 */
async function typeCode(page: Page, code: string) {
  await button(page, 'Type code').click();
  await field(page, 'Type the code on the tag').fill(code);
  await page.keyboard.press('Enter');
}

test('the camera reads a tag: its barcode, then its printed text', async ({
  page,
  shop,
  openAs,
}) => {
  await holdBeforeCamera(await tagImage(page, shop));
  await openAs('vikram', { route: 'ScanTag', edition: 'halcyra' });
  await button(page, 'Scan barcode').click();
  await expect(page.getByText(/— scan the next tag/)).toContainText(record.codice_modello, SLOW);
  await button(page, 'Close scanner').click();

  await expect(visibleText(page, record.descrizione).first()).toBeVisible();
  await expect(page.getByText(record.barcode, { exact: true }).first()).toBeVisible();
  // Weights show two decimals, so 3.5 must appear as "3.50 g".
  await expect(
    page.getByText(`${record.peso.toFixed(2)} g`, { exact: true }).first(),
  ).toBeVisible();
  await expect(page.getByText('✓ Printed matricola matches the barcode').first()).toBeVisible();
});

test('a barcode too far away is logged, and the shutter reads it', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  // At this setting the decoder still finds the barcode, but reports it as too small in the frame
  // instead of accepting it.
  await holdBeforeCamera(await tagImage(page, shop), 290);
  await openAs('vikram', { route: 'ScanTag', edition: 'halcyra' });
  await button(page, 'Scan barcode').click();
  await button(page, 'Show what the decoder read').click();
  await expect(page.getByText(/itf14 · 8 · too small in frame/).first()).toBeVisible();

  // The printed code contradicts the piece that the barcode finds.
  await device.answer('ocr', 'recognize', 'SD999999\nMAT 1A2B');
  await button(page, 'Capture and read the tag').click();
  await expect(page.getByText('SD999999 — scan the next tag')).toBeVisible();
  await button(page, 'Close scanner').click();
  await expect(page.getByText('Decoded · not in register')).toBeVisible();
  // The message says in Hindi that the printed matricola doesn't match the barcode. It follows
  // from the "1A2B" in the faked text.
  await expect(page.getByText(/Printed matricola barcode se mel nahi khata/)).toBeVisible();
});

test('a photo without a barcode is read by its printed text', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  const photo = await tagImage(page, shop, { withBars: false });
  await holdBeforeCamera(photo);
  await openAs('vikram', { route: 'ScanTag', edition: 'halcyra' });
  await button(page, 'Scan barcode').click();
  // A data URL carries the photo itself, so the faked picker needs no file.
  const uri = `data:image/png;base64,${photo.toString('base64')}`;
  await device.answer('imagePicker', 'library', [{ uri }]);
  await button(page, 'Read a tag from a photo').click();
  await expect(page.getByText(/— scan the next tag/)).toBeVisible(SLOW);
  await button(page, 'Close scanner').click();
  await expect(visibleText(page, record.descrizione)).toBeVisible();
});

test('typed codes are tried in all their forms, and listed also when the register fails, with Retry', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  // Without bars, the camera can't add a barcode to the two typed codes that are counted below.
  await holdBeforeCamera(await tagImage(page, shop, { withBars: false }));
  await openAs('vikram', { route: 'ScanTag', answers: [['camera', 'permission', false]] });
  await button(page, 'Scan barcode').click();
  await expect(page.getByRole('alertdialog')).toContainText('Camera access needed');
  await answerAlert(page, 'OK');

  // The refusal answered only the first request, so this time the scanner opens.
  await button(page, 'Scan barcode').click();
  // The matricola is hexadecimal: 1A2B would be 6699 and be typed as "06699". The register is
  // asked for the code as typed, then without the zero, then in hexadecimal, and the list below
  // checks that order.
  const decimal = String(parseInt(record.matricola, 16));
  await typeCode(page, `0${decimal}`);
  await expect(page.getByText(`${record.matricola} — scan the next tag`)).toBeVisible();
  const asked = shop.requests.filter(({ path }) => path.endsWith('/hv/oggetti/scan'));
  expect(asked.map(({ query }) => query.code)).toEqual([`0${decimal}`, decimal, record.matricola]);

  // Every lookup fails until `recover` is called, yet the code must still be listed.
  const recover = shop.next(/\/hv\/oggetti\/scan/, { status: 503, times: Infinity });
  await typeCode(page, record.codice_modello);
  await expect(page.getByText(`${record.codice_modello} — scan the next tag`)).toBeVisible();
  await button(page, 'Close scanner').click();
  await expect(page.getByText('Scanned (2)')).toBeVisible();
  // Matches a single element, since the second scan has no description until Retry succeeds. Both
  // codes belong to the same piece, so afterwards there are two.
  await expect(visibleText(page, record.descrizione)).toBeVisible();
  recover();
  await button(page, 'Retry').click();
  await expect(visibleText(page, record.descrizione)).toHaveCount(2);
  // Closing the scanner must also release the camera, so its last logged action is the stop.
  expect((await device.log('camera')).at(-1)?.action).toBe('stop');

  await button(page, 'Clear').click();
  await expect(page.getByText(/Abhi koi scan nahi hua/)).toBeVisible();
});

test('customers are refused the staff lookups', async ({ shop, request }) => {
  // This customer is signed in, so the 403 refuses the role and not a missing session.
  const headers = { authorization: `Bearer ${shop.state.signIn(shop.state.customers[0]!)}` };
  for (const path of ['hv/oggetti/scan', 'hv/oggetti/search', 'exhibition/products']) {
    expect((await request.get(`${shop.url}/api/custapp/${path}`, { headers })).status()).toBe(403);
  }
});
