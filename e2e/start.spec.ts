/*
 * Covers what happens between launching the app and reaching a usable screen: the introduction,
 * maintenance, updates, a notification, an ended session or a missing network. The tests set
 * `shop.state.config` and the phone's storage before `open`, and some change the config later and
 * then give the app a reason to read it again, such as coming to the foreground or a reload. The
 * last test watches which phrases leave the phone for translation.
 */
import type { Page } from '@playwright/test';

import {
  button,
  dismissAlert,
  expect,
  expectAccessible,
  field,
  heading,
  nextTap,
  signIn,
  test,
} from './fixtures';
import type { Shop } from '../sample/server';

const home = (page: Page) => page.getByRole('tab', { name: 'Home' });
/** The storage of a phone on which the shop's first customer is signed in. */
const signedIn = ({ state }: Shop) => ({ qv_token: state.signIn(state.customers[0]!) });

/** The keys whose writes have finished; a reload loses pending ones. */
const persistedKeys = (page: Page) =>
  page.evaluate(async () => {
    // Turns an IndexedDB request into a promise. The handler is attached in time, because a
    // request reports its result only after the running code has ended.
    const resultOf = <T>(request: IDBRequest<T>) =>
      new Promise<T>((resolve) => (request.onsuccess = () => resolve(request.result)));
    const db = await resultOf(indexedDB.open('phone'));
    const keysOf = (table: string) =>
      resultOf(db.transaction(table).objectStore(table).getAllKeys());
    // Joins the keys of all tables into one text, so that a part of a key is enough to find it.
    // The slash in `/config?` matters: without it, the key with `/app-config?` would match too.
    return (await Promise.all(Array.from(db.objectStoreNames, keysOf))).flat().join();
  });

test('the first launch introduces the firm, once', async ({ page, open, device }) => {
  await open({ storage: { qv_seen_onboarding: '' } });
  await expect(heading(page, 'Velmora')).toBeVisible();
  await expectAccessible(page);

  // The slides follow the keyboard, and the dots follow the slides.
  const second = button(page, 'Introduction slide 2 of 3');
  await second.click();
  // The neighbouring slides can count as visible while they lie beside the screen, so only the
  // viewport tells which one is shown.
  await expect(page.getByText('Certified stones')).toBeInViewport();
  await expect(second).toHaveAttribute('aria-pressed', 'true');

  await button(page, 'Get Started').click();
  await expect(field(page, 'Email or mobile number')).toBeVisible();
  // The introduction must not be waiting underneath.
  await device.back();
  await expect(field(page, 'Email or mobile number')).toBeVisible();
  expect(await device.read('qv_seen_onboarding')).toBe('1');
});

test('maintenance closes the app, and it opens again when the firm has finished', async ({
  page,
  open,
  shop,
  device,
}) => {
  Object.assign(shop.state.config.app, { maintenance: true });
  shop.state.config.settings.social_instagram = 'instagram.example/velmora';
  await open({ storage: signedIn(shop) });
  await expect(heading(page, 'right back')).toBeVisible();
  await expectAccessible(page);
  await page.getByRole('link', { name: 'Instagram' }).click();
  expect(await device.log('links')).toContainEqual(
    expect.objectContaining({ action: 'open', url: 'https://instagram.example/velmora' }),
  );
  await expect(page.getByRole('link')).toHaveCount(5);
  await button(page, "Notify me when it's back").click();
  await dismissAlert(page, "We'll let you know the moment we're back.");

  Object.assign(shop.state.config.app, { maintenance: false });
  // The 2.5 seconds leave time to see the text before the main screen replaces it.
  const splash = { duration_ms: 2500, loader_text: 'Opening the showroom' };
  Object.assign(shop.state.config.modules, { splash: { config: splash } });
  // The app reads the config again when it returns to the foreground, so the changes have to be
  // made before this.
  await device.emit('app', 'foreground');
  await expect(page.getByText(splash.loader_text)).toBeVisible();
  await expect(home(page)).toBeVisible();
});

test('a build that is too old leads to the new one, and nowhere else', async ({
  page,
  open,
  shop,
  device,
}) => {
  // The app calls itself 1.0.0, which is below 1.10, so the forced update applies even to somebody
  // who is signed in.
  Object.assign(shop.state.config.app, { force_update: true, min_version: '1.10' });
  shop.state.config.settings.update_url = 'https://house.example/new';
  await open({ storage: signedIn(shop) });
  await expect(heading(page, 'Update Required')).toBeVisible();
  await expect(page.getByText('v1.10', { exact: true })).toBeVisible();
  await expectAccessible(page);
  await button(page, 'Update Now').click();
  expect(await device.log('links')).toContainEqual(
    expect.objectContaining({ action: 'open', url: 'https://house.example/new' }),
  );
  // The back key must not lead past the notice.
  await device.back();
  await expect(heading(page, 'Update Required')).toBeVisible();
  await expect(home(page)).toHaveCount(0);
});

test('a newer build is offered until the user says later', async ({ page, open, shop, device }) => {
  // Without `force_update`, the newer version is merely offered and Later is there.
  const newer = { latest_version: '1.10', apk_url: 'https://house.example/app.apk' };
  Object.assign(shop.state.config.app, newer);
  await open();
  const prompt = page.getByRole('dialog', { name: 'Update Available' });
  await expect(prompt).toContainText('Version 1.10  (you have 1.0.0)');
  await expectAccessible(page);
  await button(page, 'Download Update').click();
  expect(await device.log('links')).toContainEqual(
    expect.objectContaining({ action: 'open', url: newer.apk_url }),
  );
  await button(page, 'Later').click();
  // Once put off, the prompt must leave the sign-in free to use.
  await expect(prompt).toBeHidden();
  await nextTap(page);
  await signIn(page);
  await expect(home(page)).toBeVisible();

  // The prompt returns at the next start, and a forced update can't be postponed.
  Object.assign(shop.state.config.app, { force_update: true });
  await page.reload();
  await expect(prompt).toContainText('This update is required to continue.');
  await device.back();
  await expect(prompt).toBeVisible();
  // The button must be gone, as it would let the user past a required update.
  await expect(button(page, 'Later')).toHaveCount(0);
});

test('the notification that launched the app opens its screen, with the main screen below', async ({
  page,
  open,
  shop,
  device,
}) => {
  // Unlike a launch that needs a sign-in, this one can open the piece at once, but the main screen
  // still has to be placed below it for the back key.
  await open({
    storage: signedIn(shop),
    launch: { notice: { screen: 'Product', id: 1001 } },
  });
  await expect(button(page, 'Share piece')).toBeVisible();
  await device.back();
  await expect(home(page)).toBeVisible();
});

test('a session that has ended leads to the sign-in screen', async ({ page, open, shop }) => {
  const storage = signedIn(shop);
  await open({ storage });
  await expect(home(page)).toBeVisible();
  // Ends the session at the shop while the phone still holds its token; the app learns of it only
  // when it starts again.
  shop.state.signOut(storage.qv_token);
  await page.reload();
  await expect(field(page, 'Email or mobile number')).toBeVisible();
  await expectAccessible(page);
});

test('a start without network shows the shop as it was known, and goes on once it is back', async ({
  page,
  open,
  shop,
}) => {
  const tabs = shop.state.config.tabs;
  const more = page.getByRole('tab', { name: 'More' });
  // The first start gets no More tab. Its later appearance then proves that the config was read
  // again, and its absence offline that the stored one was used.
  shop.state.config.tabs = tabs.filter(({ key }) => key !== 'more');
  await open({ storage: signedIn(shop) });
  await expect(home(page)).toBeVisible();
  // The person and both configs must be stored before the reload, or the start without network
  // would have nothing to show.
  for (const cached of ['qv_person', '/app-config?', '/config?']) {
    await expect.poll(() => persistedKeys(page)).toContain(cached);
  }

  // The app itself comes from the phone; only the servers are out of reach.
  await page.route('**/api/**', (route) => route.abort('internetdisconnected'));
  await page.reload();
  await page.getByRole('tab', { name: 'Collection' }).click();
  await expect(page.getByText('Could not load this')).toBeVisible();
  await expect(more).toHaveCount(0);
  await expectAccessible(page);

  shop.state.config.tabs = tabs;
  // The tabs are restored and the servers within reach before the event is sent, since that is
  // when the app tries again. The event is sent by hand because blocking the requests never took
  // the browser itself offline.
  await page.unroute('**/api/**');
  await page.evaluate(() => dispatchEvent(new Event('online')));
  await expect(more).toBeVisible();
  await expect(page.getByText(/Stock no\./).first()).toBeVisible();
});

test("a notification's words are not sent for translation", async ({
  page,
  openAs,
  shop,
  device,
}) => {
  // With Italian chosen, the app has phrases to send for translation, so the absence of the
  // private ones means something.
  await openAs('anaya', { storage: { qv_lang: 'it' } });
  await expect(page.getByRole('tabpanel')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('lang', 'it');
  await device.emit('notifications', 'received', {
    title: 'Private title',
    body: 'Private words',
    data: {},
  });
  await expect(page.getByText('Private words')).toBeVisible();

  // Phrases are sent in order, so a later one shows that the queue has moved past them.
  const later = 'The showroom is closed today.';
  // The failing product puts a phrase of the shop's own on the screen, which the app will want
  // translated.
  shop.next('/api/custapp/products/', { status: 503, body: { message: later } });
  await device.emit('notifications', 'tapped', { screen: 'Product', id: 1033 });
  // Makes one text of all the translation requests, so a phrase is found wherever it stands in
  // them.
  const sent = () =>
    JSON.stringify(
      shop.requests.filter(({ path }) => path.endsWith('/translate')).map(({ body }) => body),
    );
  await expect.poll(sent).toContain(later);
  // A single look is enough here, as the later phrase has already gone out.
  expect(sent()).not.toContain('Private');
});
