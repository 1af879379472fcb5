import { AxeBuilder } from '@axe-core/playwright';
import { expect, test as base, type Locator, type Page } from '@playwright/test';
import { readFileSync } from 'node:fs';

import { startShop, type Shop } from '../sample/server';

/** What a phone is like before the app starts. */
export interface DeviceStart {
  storage?: Record<string, string>;
  answers?: [service: string, action: string, reply: unknown][];
  launch?: { link?: string; notice?: Record<string, unknown> };
  build?: Record<string, unknown>;
  /** What the system bars cover; three-button navigation is `{ bottom: 48 }`. */
  insets?: { top?: number; right?: number; bottom?: number; left?: number };
  /** The text size of the phone's settings: 2 doubles every text. */
  fontScale?: number;
}

interface SignedInStart extends DeviceStart {
  /** The screen to open above the main screen, as a notification would. */
  route?: string;
  params?: Record<string, unknown>;
  edition?: 'velmora' | 'quenza' | 'halcyra';
}

/** The build settings that tell an edition apart. */
export function editionSettings(edition: string) {
  const { packageId, appKey, erpCcode } = JSON.parse(
    readFileSync(`editions/${edition}.json`, 'utf8'),
  ) as Record<string, unknown>;
  return { packageId, appKey, erpCcode };
}

/** Signs a sample user in, by first name. */
export function tokenOf(shop: Shop, firstName: string) {
  const user = shop.state.customers.find(({ email }) => email.startsWith(`${firstName}@`));
  if (!user) throw new Error(`The sample shop has no user ${firstName}.`);
  return shop.state.signIn(user);
}

export interface DeviceCall {
  service: string;
  action: string;
  [detail: string]: unknown;
}

interface Fixtures {
  /** A sample shop of this test's own, whose responses it can override, delay or garble. */
  shop: Shop;
  device: Device;
  /** Opens the app on a phone that was used before, unless told otherwise. */
  open: (start?: DeviceStart) => Promise<void>;
  /** Opens the app signed in as a sample user, by first name: `openAs('anaya', { route: 'BizDocs' })`. */
  openAs: (firstName: string, start?: SignedInStart) => Promise<void>;
}

/** Drives the web shims of the device services. */
export class Device {
  constructor(private readonly page: Page) {}

  log = (service: string) =>
    this.page.evaluate(
      (name) =>
        (globalThis as unknown as DeviceGlobal).__device.log.filter(
          (call) => call.service === name,
        ),
      service,
    );
  answer = (service: string, action: string, reply: unknown) =>
    this.page.evaluate((args) => (globalThis as unknown as DeviceGlobal).__device.answer(...args), [
      service,
      action,
      reply,
    ] as const);
  emit = (service: string, event: string, data?: unknown) =>
    this.page.evaluate((args) => (globalThis as unknown as DeviceGlobal).__device.emit(...args), [
      service,
      event,
      data,
    ] as const);
  read = (name: string) =>
    this.page.evaluate((key) => (globalThis as unknown as DeviceGlobal).__device.read(key), name);
  back = () => this.emit('keys', 'back');
  /** Covers the bottom of the window, as Android's keyboard does; 0 hides it. */
  showKeyboard = (height = 300) => this.emit('keyboard', 'change', height);
}

interface DeviceGlobal {
  __device: {
    log: DeviceCall[];
    answer: (service: string, action: string, reply: unknown) => void;
    emit: (service: string, event: string, data: unknown) => void;
    read: (name: string) => string | null;
  };
}

export const test = base.extend<Fixtures>({
  // eslint-disable-next-line no-empty-pattern -- Playwright reads the fixture's needs from here
  shop: async ({}, use) => {
    const shop = await startShop({ webRoot: 'dist/web', jitter: Number(process.env.E2E_JITTER) });
    await use(shop);
    await shop.close();
  },
  device: async ({ page }, use) => use(new Device(page)),
  open: async ({ page, shop }, use) => {
    const crashes: string[] = [];
    page.on('pageerror', (error) => crashes.push(String(error)));
    // A photo is rendered on its first request. Fetched by the browser itself, slow ones would hold
    // all six of its connections to the shop, and API calls would time out behind them.
    await page.context().route('**/media/pieces/**', (route) =>
      route
        .fetch({ timeout: 0 })
        .then((response) => route.fulfill({ response }))
        .catch(() => route.abort().catch(() => undefined)),
    );
    await use(async (start = {}) => {
      const storage = { qv_seen_onboarding: '1', ...start.storage };
      await page.addInitScript((value) => Object.assign(globalThis, { __deviceStart: value }), {
        ...start,
        storage,
      });
      await page.goto(shop.url);
    });
    expect(crashes, 'no failure went uncaught').toEqual([]);
  },
  openAs: async ({ open, shop }, use) => {
    await use(async (firstName, { route, params, edition, ...start } = {}) => {
      await open({
        ...start,
        storage: { qv_token: tokenOf(shop, firstName), ...start.storage },
        launch: route ? { notice: { ...params, screen: route } } : start.launch,
        build: { ...(edition && editionSettings(edition)), ...start.build },
      });
    });
  },
});

export { expect };

/** A field of the top screen; those of the screens below it are mounted but hidden. */
export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** By its whole name, or by a part of it where `name` is a pattern. */
export const button = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole('button', { name, exact: typeof name === 'string' });

/** In the dock of the main screen. */
export const tab = (page: Page, name: string) => page.getByRole('tab', { name });
export const tabPanel = (page: Page, name: string) => page.getByRole('tabpanel', { name });

export async function openTab(page: Page, name: string) {
  await tab(page, name).click();
  return tabPanel(page, name);
}

/** Opens the trade stock and waits for its list. */
export async function openStock(page: Page) {
  const withPhotos = page.waitForResponse(/weblogin\/stock\?(?=.*has_image=1)(?=.*offset=0)/);
  const stock = await openTab(page, 'Collection');
  const { total } = (await (await withPhotos).json()) as { total: number };
  await expect(stock.getByText(`${total} pieces`).first()).toBeVisible();
  await expect(stock.getByText(/Stock no\./).first()).toBeVisible();
  return stock;
}

/** The dock has no room for the wishlist. */
export async function openWishlist(page: Page) {
  await button(await openTab(page, 'More'), /^Wishlist/).click();
  return tabPanel(page, 'Wishlist');
}

/** Fills in the sign-in screen and sends it, unless told otherwise for the shop's first customer. */
export async function signIn(page: Page, email = 'anaya@mehta.example', password = 'brilliant') {
  await field(page, 'Email or mobile number').fill(email);
  await field(page, 'Password').fill(password);
  // What led here can have been pressed in the same place.
  await nextTap(page);
  await button(page, 'Login').click();
}

/**
 * No serious axe fault once the screen has settled. It polls, because a modal gets its role, and
 * fading text its contrast, only when the entrance has ended. axe can decide contrast only in a
 * modal; that of the screens is checked by the route sweep.
 */
export async function expectAccessible(page: Page) {
  const seriousFaults = async () => {
    const { violations } = await new AxeBuilder({ page }).analyze();
    return violations
      .filter(({ impact }) => impact === 'serious' || impact === 'critical')
      .map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.html).join('\n')}`);
  };
  await expect.poll(seriousFaults, { timeout: 45_000 }).toEqual([]);
}

/**
 * For pressing two things in one place, one after the other, and around an alert: the second press
 * would count as the second tap of a double tap, which a person makes only by mistake.
 */
export const nextTap = (page: Page) => page.waitForTimeout(300);

export const heading = (page: Page, name: string | RegExp) => page.getByRole('heading', { name });

/** Skips the same text on the screens below the top one. */
export const visibleText = (page: Page, text: string | RegExp) =>
  page.getByText(text).filter({ visible: true });

/** It isn't hidden behind the simulated keyboard. */
export async function expectAboveKeyboard(page: Page, text: string) {
  const keyboard = await page.getByTestId('keyboard').boundingBox();
  const bottom = async () => {
    const box = await visibleText(page, text).boundingBox();
    return box ? box.y + box.height : Infinity;
  };
  await expect.poll(bottom).toBeLessThan(keyboard?.y ?? 0);
}

/** Reads the alert before it presses the button, and looks at the screen before the next tap. */
export async function answerAlert(page: Page, answer: string) {
  const choice = button(page.getByRole('alertdialog'), answer);
  await expect(choice).toBeVisible();
  await nextTap(page);
  await choice.click();
  await nextTap(page);
}

export async function dismissAlert(page: Page, text: string | RegExp) {
  await expect(page.getByRole('alertdialog')).toContainText(text);
  await answerAlert(page, 'OK');
}
