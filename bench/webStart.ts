import type { Browser } from '@playwright/test';

import { launchBrowser, median, newPage } from './browser';
import type { Row } from './main';
import { startShop } from '../sample/server';

const ROUNDS = 5;
const CPU_SLOWDOWN = 4;

/** Time to the sign-in screen in the browser, against the empty app. */
export async function webStart(): Promise<Row[]> {
  const app = await startShop({ webRoot: 'dist/web' });
  const empty = await startShop({ webRoot: 'dist/empty-web' });
  const browser = await launchBrowser();
  const appTimes: number[] = [];
  const emptyTimes: number[] = [];
  // Alternate, so that other load on the machine affects both alike.
  for (let round = 0; round <= ROUNDS; round++) {
    appTimes.push(await timeUntilVisible(browser, app.url, 'input[type="password"]'));
    emptyTimes.push(await timeUntilVisible(browser, empty.url, '#root *'));
  }
  await Promise.all([browser.close(), app.close(), empty.close()]);

  // The first round only warms the servers up.
  const appTime = median(appTimes.slice(1));
  const emptyTime = median(emptyTimes.slice(1));
  return [
    {
      label: 'Browser: time to the sign-in screen, against the empty app',
      value: appTime / emptyTime,
      unit: '×',
      detail: `${appTime.toFixed()} ms against ${emptyTime.toFixed()} ms`,
    },
  ];
}

async function timeUntilVisible(browser: Browser, url: string, selector: string) {
  const { page, cdp } = await newPage(browser, {
    __deviceStart: { storage: { qv_seen_onboarding: '1' } },
  });
  await cdp.send('Emulation.setCPUThrottlingRate', { rate: CPU_SLOWDOWN });
  // Source text, so that the page checks from its first frame on, without waiting for Playwright.
  await page.addInitScript(`(function check() {
    const element = document.querySelector(${JSON.stringify(selector)});
    if (element?.checkVisibility({ opacityProperty: true })) window.__visibleAt = performance.now();
    else requestAnimationFrame(check);
  })()`);
  await page.goto(url, { waitUntil: 'commit' });
  const time = await (await page.waitForFunction<number>('window.__visibleAt')).jsonValue();
  await page.close();
  return time;
}
