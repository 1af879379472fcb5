import { AxeBuilder } from '@axe-core/playwright';
import { expect, test as base, type Locator, type Page } from '@playwright/test';

import { startShop, type Shop } from '../sample/server';

/** What a phone is like before the app starts. */
export interface DeviceStart {
  storage?: Record<string, string>;
  answers?: [service: string, action: string, reply: unknown][];
  launch?: { link?: string; notice?: Record<string, unknown> };
}

export interface DeviceCall {
  service: string;
  action: string;
  [detail: string]: unknown;
}

interface Fixtures {
  /** A sample shop of this test's own, which it may make refuse, wait or answer rubbish. */
  shop: Shop;
  device: Device;
  /** Opens the app on a phone that was used before, unless told otherwise. */
  open: (start?: DeviceStart) => Promise<void>;
}

/** The phone as the browser plays it. */
export class Device {
  constructor(private readonly page: Page) {}

  log = (service: string) =>
    this.page.evaluate(
      (name) =>
        (globalThis as unknown as Levers).__device.log.filter((call) => call.service === name),
      service,
    );
  answer = (service: string, action: string, reply: unknown) =>
    this.page.evaluate((args) => (globalThis as unknown as Levers).__device.answer(...args), [
      service,
      action,
      reply,
    ] as const);
  emit = (service: string, event: string, data?: unknown) =>
    this.page.evaluate((args) => (globalThis as unknown as Levers).__device.emit(...args), [
      service,
      event,
      data,
    ] as const);
  read = (name: string) =>
    this.page.evaluate((key) => (globalThis as unknown as Levers).__device.read(key), name);
  back = () => this.emit('keys', 'back');
}

interface Levers {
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
    const shop = await startShop({ webRoot: 'dist/web' });
    await use(shop);
    await shop.close();
  },
  device: async ({ page }, use) => use(new Device(page)),
  open: async ({ page, shop }, use) => {
    const crashes: string[] = [];
    page.on('pageerror', (error) => crashes.push(String(error)));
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
});

export { expect };

/** A field of the page on top: those of the pages below it are still there, out of sight. */
export const field = (page: Page, name: string) => page.getByRole('textbox', { name, exact: true });

/** By its whole name, or by a part of it where `name` is a pattern. */
export const button = (place: Page | Locator, name: string | RegExp) =>
  place.getByRole('button', { name, exact: typeof name === 'string' });

/** In the dock of the main screen. */
export const tab = (page: Page, name: string) => page.getByRole('tab', { name });
export const tabPage = (page: Page, name: string) => page.getByRole('tabpanel', { name });

export async function openTab(page: Page, name: string) {
  await tab(page, name).click();
  return tabPage(page, name);
}

/** Fills in the sign-in page and sends it, unless told otherwise for the shop's first customer. */
export async function signIn(page: Page, email = 'anaya@mehta.example', password = 'brilliant') {
  await field(page, 'Email or mobile number').fill(email);
  await field(page, 'Password').fill(password);
  await button(page, 'Login').click();
}

/** No serious fault for people who see, hear or move differently. */
export async function expectAccessible(page: Page) {
  const { violations } = await new AxeBuilder({ page }).analyze();
  const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
  expect(
    serious.map(({ id, nodes }) => `${id}: ${nodes.map((node) => node.html).join('\n')}`),
  ).toEqual([]);
}
