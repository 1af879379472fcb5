import { chromium, type Browser } from '@playwright/test';

const PHONE = { viewport: { width: 412, height: 839 }, deviceScaleFactor: 2, hasTouch: true };

export const launchBrowser = () => chromium.launch({ executablePath: process.env.CHROMIUM });

/** Opens a page in a fresh profile; `globals` are defined before its scripts run. */
export async function newPage(browser: Browser, globals: object) {
  const page = await browser.newPage(PHONE);
  await page.addInitScript((values) => Object.assign(globalThis, values), globals);
  return { page, cdp: await page.context().newCDPSession(page) };
}

export const median = (values: number[]) =>
  [...values].sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? NaN;
