import {
  chromium,
  type Browser,
  type BrowserContext,
  type CDPSession,
  type Page,
} from '@playwright/test';

const SLOWED = 4;
const PHONE = { viewport: { width: 412, height: 839 }, deviceScaleFactor: 2, hasTouch: true };

/** A page in a fresh browser profile, on a processor slowed to a quarter. */
export class SlowPage {
  private sent = 0;
  private constructor(
    readonly page: Page,
    private readonly context: BrowserContext,
    private readonly cdp: CDPSession,
  ) {}

  static async open(browser: Browser, storage: Record<string, string> = {}) {
    const context = await browser.newContext(PHONE);
    const page = await context.newPage();
    const cdp = await context.newCDPSession(page);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    await cdp.send('Network.enable');
    const slow = new SlowPage(page, context, cdp);
    cdp.on('Network.loadingFinished', ({ encodedDataLength }) => (slow.sent += encodedDataLength));
    await page.addInitScript((values) => {
      Object.assign(globalThis, { __deviceStart: { storage: values } });
    }, storage);
    return slow;
  }

  /** Milliseconds from the address to the frame that shows the first match. */
  async timeTo(url: string, selector: string) {
    await this.watchFor(selector);
    await this.page.goto(url, { waitUntil: 'commit' });
    return this.seen();
  }

  /** Notes the frame in which the first match stands on the page; ask `seen()` for its time. */
  private watchFor = (selector: string) =>
    this.page.addInitScript((wanted) => {
      const look = () => {
        const found = document.querySelector<HTMLElement>(wanted);
        const shown = found?.checkVisibility({ opacityProperty: true, visibilityProperty: true });
        if (shown) Object.assign(globalThis, { __seenAt: performance.now() });
        else requestAnimationFrame(look);
      };
      requestAnimationFrame(look);
    }, selector);

  private async seen() {
    const handle = await this.page.waitForFunction(
      () => (globalThis as { __seenAt?: number }).__seenAt,
    );
    return (await handle.jsonValue()) as number;
  }

  /** What the script's heap holds once the rubbish is out, in MB. */
  async memory() {
    await this.cdp.send('HeapProfiler.collectGarbage');
    await this.cdp.send('Performance.enable');
    const { metrics } = await this.cdp.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'JSHeapUsedSize')?.value ?? NaN) / 1e6;
  }

  kilobytesSent = () => this.sent / 1000;

  /** The longest and the slow frames while something goes on. */
  async frames(action: () => Promise<unknown>) {
    await this.page.evaluate(() => {
      const times: number[] = [];
      let last = performance.now();
      const tick = () => {
        const now = performance.now();
        times.push(now - last);
        last = now;
        requestAnimationFrame(tick);
      };
      requestAnimationFrame(tick);
      Object.assign(globalThis, { __frames: times });
    });
    await action();
    const times = await this.page.evaluate(() =>
      (globalThis as unknown as { __frames: number[] }).__frames.splice(0),
    );
    const slow = times.filter((time) => time > 50).length;
    return { longest: Math.max(...times), slowShare: slow / times.length, count: times.length };
  }

  close = () => this.context.close();
}

export const launch = () => chromium.launch({ executablePath: process.env.CHROMIUM });

export function median(values: number[]) {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? NaN;
}
