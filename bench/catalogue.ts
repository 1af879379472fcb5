import { median, SlowPage } from './browser';
import type { Row } from './main';
import type { Sides } from './start';
import type { Shop } from '../sample/server';

const STARTS = 5;
const TAPS = 5;
const HEART = '[aria-label="Save to wishlist"]';
const SAVED = '[aria-label="Remove from wishlist"]';
/** Of the first page's fifteen pieces, those that are drawn: two rows in sight, and one below them. */
const SCREENFUL = 6;
const END = /^All [\d,]+ pieces shown$/;

/** A signed-in trade customer's stock: 600 pieces, with photos and prices. */
export async function catalogue({ browser, app, empty }: Sides): Promise<Row[]> {
  const open = () => SlowPage.open(browser, atStock(app));
  const theirs: number[] = [];
  const ours: number[] = [];
  for (let round = 0; round <= STARTS; round++) {
    const bare = await SlowPage.open(browser);
    const bareTime = await bare.timeTo(empty.url, '#root *');
    await bare.close();
    const slow = await open();
    const time = await slow.timeTo(app.url, HEART, SCREENFUL);
    await slow.close();
    // The first round only warms the server's packed files.
    if (round) {
      theirs.push(bareTime);
      ours.push(time);
    }
  }

  // Whoever comes first waits for the sample shop to draw its pictures: that isn't the app's doing.
  const first = await open();
  await first.timeTo(app.url, HEART, SCREENFUL);
  await flingThrough(first);
  await first.close();

  const slow = await open();
  await slow.timeTo(app.url, HEART, SCREENFUL);
  const hearts: number[] = [];
  for (let tap = 0; tap < TAPS; tap++) {
    hearts.push(await slow.timeFromTap(HEART, SAVED));
    await slow.page.locator(SAVED).tap();
    await slow.page.locator(SAVED).waitFor({ state: 'detached' });
  }
  const rows: Row[] = [
    { what: 'time to the first pieces, signed in', value: median(ours), unit: 'ms' },
    {
      what: '… against the empty app',
      value: median(ours) / median(theirs),
      unit: '×',
      limit: 3,
    },
    { what: 'a tap on a heart shows after', value: median(hearts), unit: 'ms', limit: 100 },
  ];

  let level = NaN;
  for (const pass of [1, 2, 3]) {
    const frames = await slow.frames(() => flingThrough(slow));
    const memory = await slow.memory();
    if (pass === 1) level = memory;
    rows.push(
      {
        what: `pass ${pass} through all pieces: frames over 50 ms`,
        value: frames.slowShare * 100,
        unit: '%',
        limit: 1,
      },
      { what: '… the longest frame', value: frames.longest, unit: 'ms' },
      { what: '… memory after it', value: memory, unit: 'MB' },
    );
    if (pass === 3) {
      rows.push({ what: '… against the first pass', value: memory / level, unit: '×', limit: 1.1 });
    }
    await toTop(slow);
  }
  await slow.close();
  return rows;
}

const atStock = (shop: Shop) => ({
  storage: {
    qv_seen_onboarding: '1',
    qv_token: shop.state.signIn(shop.state.customers[0]!),
  },
  launch: { notice: { screen: 'BizStock' } },
});

/** Flings until the list says that it has shown everything. */
async function flingThrough(slow: SlowPage) {
  const list = await slow.page
    .locator(HEART)
    .first()
    .evaluateHandle((heart) => {
      let at: Element = heart;
      while (getComputedStyle(at).overflowY !== 'auto') at = at.parentElement!;
      return at;
    });
  for (let fling = 0; fling < 400; fling++) {
    await slow.fling(3000);
    // A search for the words would hold up the frames that are counted.
    const rests = await list.evaluate((at) => at.scrollTop + at.clientHeight > at.scrollHeight - 2);
    if (rests && (await slow.page.getByText(END).count())) return;
  }
  throw new Error('The list has no end.');
}

async function toTop(slow: SlowPage) {
  await slow.page.getByText(END).evaluate((line) => {
    for (let at: Element | null = line; at; at = at.parentElement) at.scrollTop = 0;
  });
  await slow.page.waitForTimeout(500);
}
