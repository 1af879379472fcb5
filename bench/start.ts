import type { Browser } from '@playwright/test';

import { median, SlowPage } from './browser';
import type { Row } from './main';
import type { Shop } from '../sample/server';

const ROUNDS = 7;

export interface Sides {
  browser: Browser;
  app: Shop;
  empty: Shop;
  /** The page of `bench/blocks/`. */
  blocks: Shop;
}

/** From the address to a page that can be used: the empty app's text, and our sign-in page. */
export async function start({ browser, app, empty }: Sides): Promise<Row[]> {
  const ours = figures();
  const theirs = figures();
  // The first round only warms the server's packed files. Both run in turn, so that both feel
  // whatever else the machine does.
  for (let round = 0; round <= ROUNDS; round++) {
    for (const [url, shown, into] of [
      [empty.url, '#root *', theirs],
      [app.url, 'input[type="password"]', ours],
    ] as const) {
      const slow = await SlowPage.open(browser, { storage: { qv_seen_onboarding: '1' } });
      const time = await slow.timeTo(url, shown);
      await slow.page.waitForLoadState('networkidle');
      if (round) into.add(time, slow.kilobytesSent(), await slow.memory());
      await slow.close();
    }
  }
  const ratio = (pick: 'times' | 'sizes' | 'heaps') => median(ours[pick]) / median(theirs[pick]);
  return [
    { what: 'empty app: time to its text', value: median(theirs.times), unit: 'ms' },
    { what: 'time to the sign-in page', value: median(ours.times), unit: 'ms' },
    { what: '… against the empty app', value: ratio('times'), unit: '×', limit: 1.5 },
    { what: 'sent for the sign-in page', value: median(ours.sizes), unit: 'kB' },
    { what: '… against the empty app', value: ratio('sizes'), unit: '×' },
    { what: 'memory of the sign-in page', value: median(ours.heaps), unit: 'MB' },
    { what: '… against the empty app', value: ratio('heaps'), unit: '×' },
  ];
}

function figures() {
  const kept = { times: [] as number[], sizes: [] as number[], heaps: [] as number[] };
  const add = (time: number, size: number, heap: number) => {
    kept.times.push(time);
    kept.sizes.push(size);
    kept.heaps.push(heap);
  };
  return { ...kept, add };
}
