/*
 * Tests the classic product page and the comparison that is filled from it: saving, enquiries,
 * certificates, trying a piece on, and removing pieces again. Most tests open one piece directly,
 * act on it and then read the last matching POST or the device's storage, so that a message on
 * screen isn't taken as proof by itself. Photos are replaced before each test by a plain square,
 * and the camera shows an image supplied by the test. Answers of the device's dialogs and
 * permissions are queued before the tap that asks for them.
 */
import sharp from 'sharp';

import { FAKE_CAMERA, holdBeforeCamera } from './fakeCamera';
import {
  answerAlert,
  button,
  dismissAlert,
  expect,
  expectAccessible,
  field,
  nextTap,
  test,
  visibleText,
} from './fixtures';
import type { Shop } from '../sample/server';

test.use(FAKE_CAMERA);

const REPORTED = 1033;
const UNCERTIFIED = 1001;
const classic = { route: 'ProductClassic', params: { id: REPORTED } };
/**
 * Matches the piece itself, with or without a query, but not a longer id such as 10331 or a path
 * below it. The backslash is doubled because a template literal would otherwise swallow it.
 */
const PRODUCT = new RegExp(`/products/${REPORTED}(\\?|$)`);

const square = () =>
  sharp({ create: { width: 64, height: 64, channels: 3, background: '#c9a24a' } })
    .png()
    .toBuffer();
/**
 * Returns the body of the newest POST whose path has this ending, refused ones included, or
 * undefined if there was none.
 */
const lastPost = (shop: Shop, ending: string) =>
  shop.requests.findLast(({ method, path }) => method === 'POST' && path.endsWith(ending))?.body;

// Rendering the sample photos is slow on a busy machine.
test.beforeEach(async ({ page }) => {
  const body = await square();
  await page.route('**/media/pieces/**', (route) => route.fulfill({ body }));
});

test('a piece loads after a failure, and is saved, compared and asked about', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  shop.next(PRODUCT, { status: 503, body: { success: false, message: 'Back in a minute.' } });
  await openAs('thomas', classic);
  await expect(visibleText(page, 'Back in a minute.')).toBeVisible();
  await button(page, 'Retry').click();
  await expect(visibleText(page, 'Key Details')).toBeVisible();
  await expect(visibleText(page, 'Complete the Set')).toBeVisible();
  await expectAccessible(page);

  // Saving first reads the wishlists and then adds the item, so each round breaks one of the two
  // steps.
  for (const request of [/^GET .*\/wishlists/, /^POST .*\/items/]) {
    shop.next(request, { status: 500 });
    await button(page, 'Save this piece').click();
    await expect(visibleText(page, 'Could not save to your wishlist')).toBeVisible();
    // Waits for the message to go, or the second round could be satisfied by the one left over
    // from the first.
    await expect(visibleText(page, 'Could not save to your wishlist')).toBeHidden();
  }
  // A list request that failed must not be taken for "no wishlist yet", which would create a
  // second one.
  expect(lastPost(shop, '/wishlists'), 'no other list is created').toBeUndefined();
  await button(page, 'Save this piece').click();
  await expect(visibleText(page, '♥ Saved to wishlist')).toBeVisible();
  expect(lastPost(shop, '/items')).toEqual({ stock_id: REPORTED, qty: 1 });

  await button(page, 'Compare').click();
  // Ids are stored as strings, so the text is `["1033"]` and not `[1033]`.
  await expect.poll(() => device.read('qv_compare')).toBe(`["${REPORTED}"]`);

  await button(page, 'Get Best Price').click();
  // A single space has to count as no name; further down, "Thomas " must arrive without its
  // trailing space.
  await field(page, 'Your name').fill(' ');
  await button(page, 'Send Request').click();
  await expect(visibleText(page, 'Please enter your name and an email or phone.')).toBeVisible();
  await field(page, 'Your name').fill('Thomas ');
  await button(page, 'Send Request').click();
  await expect(visibleText(page, 'Our concierge will reach out')).toBeVisible();
  expect(lastPost(shop, '/ask')).toMatchObject({
    name: 'Thomas',
    message: expect.stringMatching(/^\[Best Price Enquiry\] Please share .*\nPiece: /),
  });
});

test('a trade customer’s wishlist has the piece too', async ({ page, shop, openAs }) => {
  await openAs('anaya', classic);
  await button(page, 'Save this piece').click();
  await expect(visibleText(page, '♥ Saved to wishlist')).toBeVisible();
  expect(lastPost(shop, '/items')).toEqual({ stock_id: REPORTED, qty: 1 });
  // Polled because the message on screen doesn't show that this second request has been sent too.
  await expect
    .poll(() => lastPost(shop, '/saved'))
    .toMatchObject({ stock_id: REPORTED, saved: true });
});

test('after the phone is turned, the heart still flies to the header’s', async ({
  page,
  openAs,
}) => {
  await openAs('thomas', classic);
  const save = button(page, 'Save this piece');
  // Waits until the screen has its layout.
  await save.click({ trial: true });
  await page.setViewportSize({ width: 780, height: 360 });
  // The home tab loads below this screen; its heart must not become the target.
  await expect(page.getByLabel('Voice command')).toBeAttached();
  // Observed inside the page: the heart vanishes as soon as it has shrunk to this size.
  const landed = page.evaluate(
    () =>
      new Promise<DOMRect>((resolve) => {
        // Changes of the inline style are what moves the heart, so attributes are watched
        // throughout the body. Only the first match counts, as later calls to `resolve` have no
        // effect.
        new MutationObserver(() => {
          const heart = document.querySelector('[style*="translateX"][style*="scale(0.3)"]');
          if (heart) resolve(heart.getBoundingClientRect());
        }).observe(document.body, { subtree: true, attributes: true });
      }),
  );
  // `landed` is already watching but deliberately not awaited yet: without this tap it would never
  // resolve.
  await save.click();
  const { x, width } = (await button(page, /^Wishlist/).boundingBox())!;
  const heart = await landed;
  // Compares the centres, as the two hearts differ in size. A precision of 0 allows a difference
  // of less than half a pixel.
  expect(heart.x + heart.width / 2).toBeCloseTo(x + width / 2, 0);
});

test('certificates that fail to load aren’t called missing', async ({ page, shop, openAs }) => {
  // Fails until `restore` is called, so the page can't recover by asking again on its own.
  const restore = shop.next(/^GET .*\/item-certificates/, { status: 500, times: Infinity });
  await openAs('vikram', { route: 'ProductClassic', params: { id: UNCERTIFIED } });
  await expect(button(page, 'Retry certificates')).toBeVisible();
  await expect(visibleText(page, 'No documents yet')).toHaveCount(0);
  restore();
  await button(page, 'Retry certificates').click();
  await expect(visibleText(page, 'No documents yet')).toBeVisible();
});

test('an administrator uploads and removes a certificate', async ({
  page,
  shop,
  openAs,
  device,
}) => {
  const png = `data:image/png;base64,${(await square()).toString('base64')}`;
  await openAs('vikram', classic);
  await expect(visibleText(page, 'Stone certificates')).toBeVisible();
  await device.answer('imagePicker', 'library', [{ uri: png, name: 'scan.png' }]);
  // The shop saves the certificate, but its response is lost.
  shop.next(/^POST .*\/item-certificates/, { garble: 'empty' });
  await button(page, 'Upload').click();
  await dismissAlert(page, /may have been saved/);
  await expect(visibleText(page, /Vikram Shah/)).toBeVisible();
  // The title is taken from what the app posted, so the test needn't know how it is made up.
  const { title } = lastPost(shop, '/item-certificates') as { title: string };

  shop.next(/^DELETE /, { status: 500 });
  await device.answer('alerts', 'show', 'Remove');
  await button(page, `Remove certificate ${title}`).click();
  await expect(visibleText(page, 'Could not remove it. Please try again.')).toBeVisible();
  await answerAlert(page, 'OK');
  // An answer serves one dialog, so the second attempt needs its own.
  await device.answer('alerts', 'show', 'Remove');
  await button(page, `Remove certificate ${title}`).click();
  await expect(page.getByText(title, { exact: true })).toHaveCount(0);
});

test('a piece is dragged and sized over the camera', async ({ page, openAs, device }) => {
  await holdBeforeCamera(await square());
  await openAs('thomas', classic);
  // Refused first, then granted, to show that the page can ask again without being reopened.
  await device.answer('camera', 'permission', false);
  await button(page, 'Try On').click();
  await expect(visibleText(page, 'Allow camera access to try this piece on.')).toBeVisible();
  await device.answer('camera', 'permission', true);
  await button(page, 'Allow Camera').click();

  const piece = page.getByRole('img', { name: 'Piece to try on' });
  const start = (await piece.boundingBox())!;
  // Both drags cover 20 pixels from the same point on the screen, so the piece must end 20 and
  // then 40 pixels from its start. A second drag that began again from the original place would
  // stop at 20.
  for (const shift of [20, 40]) {
    await page.mouse.move(start.x + 45, start.y + 45);
    await page.mouse.down();
    await page.mouse.move(start.x + 65, start.y + 45, { steps: 4 });
    await page.mouse.up();
    await expect.poll(async () => (await piece.boundingBox())?.x).toBeCloseTo(start.x + shift, 0);
  }
  await button(page, 'Larger').click();
  // One tap enlarges by 12 percent: a piece 200 pixels wide becomes 224.
  await expect.poll(async () => (await piece.boundingBox())?.width).toBeCloseTo(start.width * 1.12);
  await button(page, 'Reset').click();
  // Comparing the whole box shows that the dragging is undone along with the size.
  await expect.poll(() => piece.boundingBox()).toEqual(start);
  await device.back();
  await expect(piece).toHaveCount(0);
});

test('pieces are compared, without one that is no longer listed', async ({
  page,
  openAs,
  device,
}) => {
  await openAs('thomas', { route: 'Compare', storage: { qv_compare: '["1001","9","1033"]' } });
  // Three ids are stored, but 9 isn't listed and so isn't counted.
  await expect(visibleText(page, '2 of 4 selected')).toBeVisible();
  await expect(visibleText(page, 'Best Price')).toHaveCount(1);
  await expectAccessible(page);
  await button(page, /^Remove .*ring/i).click();
  await expect(visibleText(page, '1 of 4 selected')).toBeVisible();
  // Removing 1033 leaves the unlisted 9 in storage: showing the comparison doesn't tidy it away.
  // It surfaces below, once no listed piece remains.
  expect(await device.read('qv_compare')).toBe('["1001","9"]');
  await nextTap(page);
  await button(page, /^Remove/).click();
  await expect(visibleText(page, 'This piece is no longer listed.')).toBeVisible();
  await page.getByRole('link', { name: 'Clear' }).click();
  await expect(visibleText(page, 'Your compare list is empty')).toBeVisible();
  expect(await device.read('qv_compare')).toBe('[]');
});

test('a user who is shown no prices sees none in the comparison', async ({ page, openAs }) => {
  await openAs('marta', { route: 'Compare', storage: { qv_compare: '["1001","1033"]' } });
  await expect(visibleText(page, '2 of 4 selected')).toBeVisible();
  // A count of 0 would also hold on a page that hasn't loaded, so the check of the two selected
  // pieces has to come first.
  await expect(page.getByRole('group').getByText(/Price|[₹€$]/)).toHaveCount(0);
});
