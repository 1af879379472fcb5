import {
  chromium,
  type Browser,
  type BrowserContext,
  type CDPSession,
  type Page,
} from '@playwright/test';

const SLOWED = 4;
const PHONE = { viewport: { width: 412, height: 839 }, deviceScaleFactor: 2, hasTouch: true };

/** What the phone holds and why it opens the app, as the stand-ins of `src/platform/` take it. */
export interface PhoneStart {
  storage?: Record<string, string>;
  launch?: { link?: string; notice?: Record<string, unknown> };
}

/** A page in a fresh browser profile, on a processor slowed to a quarter. */
export class SlowPage {
  private sent = 0;
  private constructor(
    readonly page: Page,
    private readonly context: BrowserContext,
    private readonly cdp: CDPSession,
  ) {}

  static async open(browser: Browser, start: PhoneStart = {}) {
    const context = await browser.newContext(PHONE);
    const page = await context.newPage();
    const cdp = await context.newCDPSession(page);
    await cdp.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
    await cdp.send('Network.enable');
    const slow = new SlowPage(page, context, cdp);
    cdp.on('Network.loadingFinished', ({ encodedDataLength }) => (slow.sent += encodedDataLength));
    await page.addInitScript((value) => Object.assign(globalThis, { __deviceStart: value }), start);
    // The bench's compiler wraps named functions in this; those that run in the page need it there.
    await page.addInitScript({ content: 'globalThis.__name = (named) => named' });
    return slow;
  }

  /** Milliseconds from the address to the frame that shows so many matches. */
  async timeTo(url: string, selector: string, count = 1) {
    await this.page.addInitScript(watchFor, { selector, count });
    await this.page.goto(url, { waitUntil: 'commit' });
    return this.seen();
  }

  /** Milliseconds from the tap on a thing to the frame that shows a match. */
  async timeFromTap(thing: string, selector: string) {
    await this.page.evaluate(() => {
      const note = () => Object.assign(globalThis, { __tappedAt: performance.now() });
      addEventListener('pointerup', note, { capture: true, once: true });
      Object.assign(globalThis, { __seenAt: undefined });
    });
    await this.page.evaluate(watchFor, { selector, count: 1 });
    await this.page.locator(thing).first().tap();
    const seen = await this.seen();
    const tapped = await this.page.evaluate(
      () => (globalThis as unknown as { __tappedAt: number }).__tappedAt,
    );
    return seen - tapped;
  }

  private async seen() {
    const handle = await this.page.waitForFunction(
      () => (globalThis as { __seenAt?: number }).__seenAt,
    );
    return (await handle.jsonValue()) as number;
  }

  /** Scrolls as fast as a fling; negative is back up. Of the browser's played inputs only the wheel scrolls. */
  fling = (distance: number, speed = 6000) =>
    this.cdp.send('Input.synthesizeScrollGesture', {
      x: PHONE.viewport.width / 2,
      y: PHONE.viewport.height / 2,
      yDistance: -distance,
      speed,
      gestureSourceType: 'mouse',
    });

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
        if ((globalThis as unknown as { __frames: number[] }).__frames === times) {
          requestAnimationFrame(tick);
        }
      };
      requestAnimationFrame(tick);
      Object.assign(globalThis, { __frames: times });
    });
    await action();
    const times = await this.page.evaluate(() => {
      const all = globalThis as unknown as { __frames: number[] | null };
      const kept = all.__frames ?? [];
      all.__frames = null;
      return kept;
    });
    const slow = times.filter((time) => time > 50).length;
    return { longest: Math.max(...times), slowShare: slow / times.length, count: times.length };
  }

  close = () => this.context.close();
}

/** In the page: notes the first frame in which so many matches can be seen. */
function watchFor({ selector, count }: { selector: string; count: number }) {
  const look = () => {
    const shown = Array.from(document.querySelectorAll<HTMLElement>(selector)).filter((found) =>
      found.checkVisibility({ opacityProperty: true, visibilityProperty: true }),
    );
    if (shown.length >= count) Object.assign(globalThis, { __seenAt: performance.now() });
    else requestAnimationFrame(look);
  };
  requestAnimationFrame(look);
}

export const launch = () => chromium.launch({ executablePath: process.env.CHROMIUM });

export function median(values: number[]) {
  const sorted = [...values].sort((a, b) => a - b);
  return sorted[Math.floor(sorted.length / 2)] ?? NaN;
}
