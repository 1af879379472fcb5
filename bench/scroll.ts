import type { Browser, CDPSession } from '@playwright/test';

import { launchBrowser, median, newPage } from './browser';
import type { Row } from './main';
import { inStock, photo } from '../sample/records';
import { startShop } from '../sample/server';

const PASSES = 3;
const PIXELS_PER_FRAME = 200;
const PASS_TIMEOUT = 180_000;
/** On the home tab, which the app loads some time after the stock that covers it. */
const HOME_TEXT = 'Shop by Category';

/** Scrolls through the whole stock, in the app and in a bare FlashList of the same pieces. */
export async function scroll(): Promise<Row[]> {
  const shop = await startShop({ webRoot: 'dist/web' });
  const baseline = await startShop({ webRoot: 'dist/flash-list-web' });
  // The home tab lies under the stock; without its pieces it can't be mistaken for the list.
  shop.next(
    /custapp\/(home|categories|recommendations|ai\/buying)|has_image=1&sort=newest&limit=24/,
    {
      body: { success: true },
      times: 10,
    },
  );
  const browser = await launchBrowser();
  const app = await measurePasses(browser, shop.url, HOME_TEXT, {
    __deviceStart: {
      storage: { qv_seen_onboarding: '1', qv_token: shop.state.signIn(shop.state.customers[0]!) },
      launch: { notice: { screen: 'BizStock' } },
    },
  });
  const bare = await measurePasses(browser, baseline.url, null, {
    __pieces: inStock(baseline.state).map((piece) => ({
      image: piece.photos ? photo(piece, 0, 480) : undefined,
      title: piece.design.category,
      code: piece.design.code,
      price: `$${piece.price ?? 0}`,
    })),
  });
  await Promise.all([browser.close(), shop.close(), baseline.close()]);

  const firstHeap = app.heaps[0]!;
  const lastHeap = app.heaps.at(-1)!;
  return [
    {
      label: 'Main-thread time to scroll through the stock, against a bare FlashList',
      value: app.seconds / bare.seconds,
      unit: '×',
      detail: `${app.seconds.toFixed(1)} s against ${bare.seconds.toFixed(1)} s`,
    },
    {
      label: 'Memory after the third pass through the stock, against the first',
      value: lastHeap / firstHeap,
      unit: '×',
      limit: 1.1,
      detail: `${app.heaps.map((bytes) => (bytes / 1e6).toFixed(1)).join(', ')} MB of JS heap`,
    },
  ];
}

/**
 * Returns the median main-thread time of a pass, and the heap size after each pass. The first
 * waits for `loadedText`: what the page loads later than that would count as growth.
 */
async function measurePasses(
  browser: Browser,
  url: string,
  loadedText: string | null,
  globals: object,
) {
  const { page, cdp } = await newPage(browser, globals);
  // CPU time rather than wall time, which would include waiting for other processes.
  await cdp.send('Performance.enable', { timeDomain: 'threadTicks' });
  await page.goto(url);
  if (loadedText)
    await page.getByText(loadedText).waitFor({ state: 'attached', timeout: PASS_TIMEOUT });
  const firstImage = page.locator('img[src*="/media/pieces/"]').first();
  const list = await firstImage.evaluateHandle((image) => {
    let element: Element = image;
    while (getComputedStyle(element).overflowY !== 'auto') element = element.parentElement!;
    return element;
  });

  const times: number[] = [];
  const heaps: number[] = [];
  for (let pass = 0; pass < PASSES; pass++) {
    await list.evaluate((element) => void (element.scrollTop = 0));
    await page.waitForTimeout(500);
    const before = await readMetric(cdp, 'TaskDuration');
    // Playwright calls this on every frame until it returns true.
    await page.waitForFunction(
      ([element, step]) => {
        element.scrollTop += step;
        const isAtBottom = element.scrollTop + element.clientHeight > element.scrollHeight - 2;
        return isAtBottom && /All [\d,]+ pieces shown/.test(element.textContent);
      },
      [list, PIXELS_PER_FRAME] as const,
      { timeout: PASS_TIMEOUT },
    );
    times.push((await readMetric(cdp, 'TaskDuration')) - before);
    await page.waitForTimeout(500);
    await cdp.send('HeapProfiler.collectGarbage');
    heaps.push(await readMetric(cdp, 'JSHeapUsedSize'));
  }
  await page.close();
  return { seconds: median(times), heaps };
}

async function readMetric(cdp: CDPSession, name: string) {
  const { metrics } = await cdp.send('Performance.getMetrics');
  return metrics.find((metric) => metric.name === name)?.value ?? NaN;
}
