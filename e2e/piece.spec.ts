/*
 * Covers the screen of a single piece: its photos, price, certificates, enquiries and orders, and
 * what it shows when the shop fails. A test reaches the piece through a card, a route or a
 * notification, with either a business or a private customer signed in. `shop.next` stages
 * answers, sometimes held back by a promise, so that the state in between can be checked. What
 * leaves the app is read from the requests that the shop recorded and from the device's logs of
 * links and shared files.
 */
import { button, dismissAlert, expect, expectAccessible, test, type DeviceStart } from './fixtures';
import type { Shop } from '../sample/server';

/** Pieces of the sample shop. */
const TURNING = 1048; // a video, twelve photos, and a certificate without a PDF
const REPORTED = 1033; // four photos, and a certificate with its PDF
const UNPRICED = 1077;
const ONE_PHOTO = 1026;

/**
 * Signs in the first sample customer and starts the app as if a notification for the piece had
 * been tapped.
 */
const at = (shop: Shop, id: number): DeviceStart => ({
  storage: { qv_token: shop.state.signIn(shop.state.customers[0]!) },
  launch: { notice: { screen: 'Product', id } },
});

test('a card leads to the piece, and the piece to the next one', async ({
  page,
  shop,
  open,
  device,
}) => {
  // Only the storage is used, so the id doesn't matter; the launch below goes to the stock
  // instead.
  const { storage } = at(shop, 0);
  await open({ storage, launch: { notice: { screen: 'BizStock' } } });
  await page.getByText('Diamond Bracelet').first().click();
  await expect(page.getByRole('heading', { name: 'Diamond Station Bracelet' })).toBeVisible();
  await expect(page.getByText('YOUR TRADE PRICE')).toBeVisible();
  await expect(page.getByText(/^USD [\d,]+\.00$/).first()).toBeVisible();
  await expect(page.getByText('Net metal weight')).toBeVisible();
  await expectAccessible(page);

  await page.getByRole('tab', { name: 'Filter Complete the Look: Rings' }).click();
  await page.getByText('RINGS', { exact: true }).first().click();
  await expect(page.getByText('RING SIZE')).toBeVisible();
  // Going back from the ring must lead to the bracelet, not straight to the stock list.
  await device.back();
  await expect(page.getByRole('heading', { name: 'Diamond Station Bracelet' })).toBeVisible();
});

test('a piece is seen closely and from all sides', async ({ page, shop, open, device }) => {
  // Serves the same photo for all: rendering them would take the sample shop too long.
  const drawn = await fetch(`${shop.url}/media/pieces/${TURNING}-1.jpg?w=640`);
  const body = Buffer.from(await drawn.arrayBuffer());
  // Has to be in place before the app opens, or the first photos would still come from the shop.
  await page.route('**/media/pieces/**', (route) =>
    route.fulfill({ contentType: 'image/jpeg', body }),
  );
  await open(at(shop, TURNING));
  await expect(page.locator('video')).toBeVisible();
  await button(page, 'Next').click();
  // The video and the twelve photos make thirteen slides.
  await expect(page.getByText('2 / 13')).toBeVisible();
  // The player must be gone once its slide has been left, not just out of sight.
  await expect(page.locator('video')).toHaveCount(0);

  await button(page, 'View full screen').click();
  const photos = page.getByRole('dialog', { name: 'Photos' });
  const photo = photos.locator('img[src*="-1.jpg"]').first();
  // The viewer leaves the video out, so it counts 12 where the gallery counts 13.
  await expect(photos.getByText('1 / 12')).toBeVisible();
  // The next photo is rendered beside it once the gesture code has loaded.
  await expect(photos.locator('img[src*="-2.jpg"]')).toHaveCount(2);
  // The box includes the zoom's transform, so its width tells the current scale.
  const widthOf = async () => (await photo.boundingBox())!.width;
  const whole = await widthOf();
  await photo.dblclick();
  // A double tap zooms to 2.4 times: a photo 400 px wide grows to 960. The 0 allows a difference
  // of less than half a pixel.
  await expect.poll(widthOf).toBeCloseTo(whole * 2.4, 0);
  await expectAccessible(page);
  // Three steps out have to bring the photo back to exactly its whole width.
  await page.keyboard.press('-');
  await page.keyboard.press('-');
  await page.keyboard.press('-');
  await expect.poll(widthOf).toBeCloseTo(whole, 0);
  // The third tap zooms out, the fourth in again.
  await photo.click({ clickCount: 4, delay: 25 });
  await expect.poll(widthOf).toBeCloseTo(whole * 2.4, 0);
  // Choosing a photo in the strip resets the zoom, even if it is the one already shown.
  await button(photos, 'Photo 1 of 12').click();
  await expect.poll(widthOf).toBeCloseTo(whole, 0);
  await page.keyboard.press('ArrowRight');
  await expect(photos.getByText('2 / 12')).toBeVisible();
  // The back button closes just the viewer; the next step still needs the piece behind it.
  await device.back();
  await expect(photos).toBeHidden();

  // Observed inside the page, because the rotation may end before the test looks.
  const turning = page.waitForFunction(() => /^([2-9]|1[0-2])\/12$/m.test(document.body.innerText));
  await button(page, '360°').click();
  const sides = page.getByRole('dialog', { name: '360° view' });
  const { width, height } = page.viewportSize()!;
  // It rotates once by itself, back to the first frame.
  await turning;
  // Means something only after `turning`, since the view also starts at 1/12.
  await expect(sides.getByText('1/12', { exact: true })).toBeVisible();
  await page.mouse.move(width / 2, height / 2);
  await page.mouse.down();
  // Dragging 36 px to the left turns the piece back by three frames, from 1 through 12 and 11 to
  // 10. The four steps send moves of 9 px each, as a finger would.
  await page.mouse.move(width / 2 - 36, height / 2, { steps: 4 });
  await page.mouse.up();
  await expect(sides.getByText('10/12')).toBeVisible();
});

test('a single photo has its strip and its 360° view too', async ({ page, openAs }) => {
  await openAs('anaya', { route: 'Product', params: { id: ONE_PHOTO } });
  await button(page, '360°').click();
  await expect(page.getByText('Single view available for this design')).toBeVisible();
});

test('the thumbnails load although the first photo was left before it had', async ({
  page,
  shop,
  open,
}) => {
  // The handler never answers, so the first photo stays pending for the whole test. The last `*`
  // also covers a query such as `?w=640`.
  await page.route(`**/media/pieces/${REPORTED}-1.jpg*`, () => undefined);
  await open(at(shop, REPORTED));
  await button(page, 'Next').click();
  await expect(button(page, 'Photo 3 of 4').locator('img')).toBeVisible();
});

test('one tap asks for a price or orders the piece', async ({ page, shop, open }) => {
  await open(at(shop, UNPRICED));
  await expect(page.getByText('Ask for a personalised quotation.')).toBeVisible();
  // A function, because the list has to be read afresh after each step.
  const sent = () => shop.requests.filter(({ path }) => path.endsWith('/enquiries'));

  // The promise's constructor runs its callback at once, so `answer` already holds the real
  // `resolve` when the request is staged.
  let answer = () => {};
  const hold = new Promise<void>((resolve) => (answer = resolve));
  shop.next(/^POST .*\/enquiries/, { hold });
  await button(page, 'Quotation').click();
  await expect(button(page, 'Sending…')).toBeVisible();
  // Tapped while the quotation is still on its way. The single entry in the list below proves that
  // this sent nothing.
  await button(page, 'Purchase order').click();
  answer();
  await expect(page.getByText(/^Quotation request sent/)).toBeVisible();
  expect(sent().map(({ body }) => body)).toEqual([
    {
      items: [{ id: UNPRICED, code: expect.any(String), name: 'Diamond Station Necklace' }],
      note: '',
      channel: 'app',
      correlation_id: expect.any(String),
    },
  ]);

  shop.next(/^POST .*\/enquiries/, { status: 409, body: { message: 'It was sold this morning.' } });
  await button(page, 'Purchase order').click();
  await expect(page.getByText('It was sold this morning.')).toBeVisible();
  // A success without a body confirms nothing, so the app can't claim that the order arrived and
  // warns that it may have.
  shop.next(/^POST .*\/enquiries/, { garble: 'empty' });
  await button(page, 'Purchase order').click();
  await dismissAlert(page, /may have been sent/);
  await button(page, 'Purchase order').click();
  await expect(page.getByText('Your purchase order has been sent.')).toBeVisible();
  // Looks at the last request only, as the refused and the unconfirmed orders were recorded before
  // it.
  expect(sent().at(-1)?.body).toMatchObject({
    kind: 'purchase_order',
    items: [{ id: UNPRICED, qty: 1, comment: '' }],
  });
});

test('a certificate opens at the laboratory', async ({ page, shop, open, device }) => {
  await open(at(shop, TURNING));
  // This certificate has no PDF in the shop, so the tap goes straight to the laboratory's page,
  // whose address ends in the ten digits of the report number.
  await button(page, /^GIA Certified · \d+\. View certificates$/).click();
  await expect
    .poll(() => device.log('links'))
    .toEqual([
      expect.objectContaining({ url: expect.stringMatching(/gia\.edu.*reportno=\d{10}$/) }),
    ]);
});

test('the house’s own copy of a certificate is shared', async ({ page, shop, open, device }) => {
  await open(at(shop, REPORTED));
  await button(page, /View certificates$/).click();
  await expect(page.getByText('Report PDF')).toBeVisible();
  await expectAccessible(page);
  await button(page, /^Share IGI certificate \d+$/).click();
  await expect
    .poll(() => device.log('share'))
    .toEqual([expect.objectContaining({ action: 'file', mime: 'application/pdf' })]);

  // A web page in place of the PDF must not be shared. The error can appear only because the
  // second tap downloads the file again.
  shop.next('/media/reports/', { garble: 'html' });
  await button(page, /^Share IGI certificate \d+$/).click();
  await expect(page.getByText('Certificate download failed. Please try again.')).toBeVisible();
});

test('a piece is compared at the shop’s price', async ({ page, shop, openAs, device }) => {
  // The trade price can't be loaded during this test, so the amount in the comparison has to come
  // from elsewhere.
  shop.next('/api/weblogin/stock', { status: 500, times: Infinity });
  await openAs('anaya', { route: 'Product', params: { id: REPORTED } });
  await button(page, 'Compare').click();
  await expect(page.getByText('Added to Compare')).toBeVisible();
  await device.emit('notifications', 'tapped', { screen: 'Compare' });
  await expect(page.getByText('$6,670', { exact: true })).toBeVisible();
});

test('a private customer’s price is the portal’s answer too', async ({ page, shop, openAs }) => {
  // Covers every request below this path, not just the price, which is why three places on the
  // screen report it.
  const restore = shop.next('/api/weblogin/', {
    status: 403,
    body: { disabled: true },
    times: Infinity,
  });
  await openAs('thomas', { route: 'Product', params: { id: REPORTED } });
  await expect(page.getByText('On request', { exact: true })).toBeVisible();
  await expect(page.getByText('This is switched off for your account.')).toHaveCount(3);
  // Lifted before the tap, or the retry would get the same refusal.
  restore();
  await button(page, 'Retry trade price').click();
  await expect(page.getByText('YOUR TRADE PRICE')).toBeVisible();
});

test('a private customer asks for a quotation, but cannot order', async ({
  page,
  shop,
  openAs,
}) => {
  await openAs('thomas', { route: 'Product', params: { id: REPORTED } });
  shop.next(/^POST .*\/enquiries/, { garble: 'empty' });
  await button(page, 'Quotation').click();
  // There is no list where Thomas could look for it.
  await dismissAlert(page, /may have been sent\.(?! Look)/);
  await button(page, 'Quotation').click();
  await expect(page.getByText(/^Quotation request sent/)).toBeVisible();
  // Comes after the confirmation, so the button is missing from a finished screen and not from one
  // that is still loading.
  await expect(button(page, 'Purchase order')).toHaveCount(0);
});

test('nothing can be ordered before the piece is accepted', async ({ page, shop, openAs }) => {
  await openAs('anaya', { route: 'BizStock' });
  let respond = () => {};
  const hold = new Promise<void>((resolve) => (respond = resolve));
  const body = { message: 'This piece is no longer listed.' };
  // Held back so that the screen can be checked while it waits: the card's piece is known by then,
  // but the shop hasn't confirmed it.
  shop.next('/api/custapp/products/', { hold, status: 404, body });
  await page.getByText('Diamond Bracelet').first().click();
  await expect(page.getByRole('heading', { name: 'Piece', exact: true })).toBeVisible();
  await expect(button(page, 'Purchase order')).toBeHidden();
  respond();
  await expect(page.getByRole('alert')).toHaveText(body.message);
});

test('no param of a notification takes the screen down', async ({ page, openAs, device }) => {
  // An object whose `toString` isn't a function throws when it is turned into a string, so the app
  // may not simply convert what it is given.
  const params = { id: REPORTED, card: 'x', key: { toString: 1 } };
  await openAs('anaya', { route: 'Product', params });
  await expect(page.getByRole('heading', { name: 'Diamond Solitaire Ring' })).toBeVisible();
  // Half of a surrogate pair is a string, but `encodeURIComponent` throws on it. Both ids must end
  // in the screen's own error, and going back must leave it.
  for (const id of ['\ud83d', { toString: 1 }]) {
    await device.emit('notifications', 'tapped', { screen: 'Product', id });
    await expect(button(page, 'Retry piece details')).toBeVisible();
    await device.back();
    await expect(button(page, 'Retry piece details')).toBeHidden();
  }
});

test('a failed load can be retried', async ({ page, shop, open }) => {
  // Fails only the first request, so the retry gets the piece. The price keeps failing until
  // `restore`, which shows that the two are loaded and retried separately.
  shop.next('/api/custapp/products/', { status: 503, body: { message: 'Back in a minute.' } });
  // The price is requested again once the account's currency is known.
  const restore = shop.next('/api/weblogin/stock?ids=', { status: 500, body: {}, times: Infinity });
  shop.next('/api/weblogin/similar-styles', { garble: 'list' });
  await open(at(shop, REPORTED));
  await expect(page.getByRole('alert')).toHaveText('Back in a minute.');
  await button(page, 'Retry piece details').click();
  await expect(page.getByRole('heading', { name: 'Diamond Solitaire Ring' })).toBeVisible();
  await expect(page.getByText('On request', { exact: true })).toBeVisible();
  await expect(button(page, 'Retry trade price')).toBeVisible();
  restore();
  await button(page, 'Retry trade price').click();
  await expect(page.getByText('USD 6,670.00')).toBeVisible();
  await button(page, 'Retry Similar Styles').click();
  await expect(button(page, 'Retry Similar Styles')).toBeHidden();
});
