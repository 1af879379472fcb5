import { median, SlowPage } from './browser';
import type { Row } from './main';
import type { Sides } from './start';
import type { RecordedRequest, Shop } from '../sample/server';

const ROUNDS = 5;
/** Nobody taps on a card before having looked at some. */
const LOOKING = 2000;
const CARD = 'img[src*="/media/pieces/"]';
/** The first frame holds the photo and the name; the rest follows without holding up the phone. */
const PAGE = '[aria-label="View product image"]';

/** From a card of the stock to the piece's own page. */
export async function piece({ browser, app }: Sides): Promise<Row[]> {
  const taps: number[] = [];
  const answers: number[] = [];
  const early: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const slow = await SlowPage.open(browser, atStock(app));
    await slow.timeTo(app.url, CARD);
    await slow.page.waitForLoadState('networkidle');
    await slow.page.waitForTimeout(LOOKING);

    // The answers wait until the page stands with what the card knew.
    let answer = () => {};
    const hold = new Promise<void>((resolve) => (answer = resolve));
    app.next('/api/custapp/products/', { hold });
    app.next('/api/weblogin/stock?ids=', { hold });
    const before = app.requests.length;
    taps.push(await slow.timeFromTap(CARD, PAGE));
    await slow.page.waitForTimeout(500);
    const told = slow.page.evaluate(toldAfterAnswer);
    answer();
    answers.push(await told);
    await slow.page.waitForLoadState('networkidle');
    early.push(photosBeforeTheFirst(app.requests.slice(before)));
    await slow.close();
  }
  return [
    {
      what: 'from the tap on a card to the piece’s page',
      value: median(taps),
      unit: 'ms',
      limit: 100,
    },
    { what: 'from the answers to title and price', value: median(answers), unit: 'ms', limit: 100 },
    {
      what: 'photos asked for before the large first one',
      value: Math.max(...early),
      unit: '',
      limit: 0,
    },
  ];
}

const atStock = ({ state }: Shop) => ({
  storage: { qv_seen_onboarding: '1', qv_token: state.signIn(state.customers[0]!) },
  launch: { notice: { screen: 'BizStock' } },
});

/** In the page: milliseconds from the later answer to the frame with the piece's own title and price. */
async function toldAfterAnswer() {
  const textOf = (selector: string) =>
    Array.from(document.querySelectorAll(selector), ({ textContent }) => textContent).join();
  const titleNow = () => textOf('h2');
  const before = titleNow();
  const hasPrice = () => /USD \d/.test(textOf('[aria-live]'));
  while (titleNow() === before || !hasPrice()) await new Promise(requestAnimationFrame);
  const shown = performance.now();
  const answers = (performance.getEntriesByType('resource') as PerformanceResourceTiming[])
    .filter(({ name }) => /\/products\/\d+|\/stock\?ids=/.test(name))
    .map(({ responseEnd }) => responseEnd);
  return shown - Math.max(...answers);
}

/** Of the opened piece; those of the list may still be coming in. */
function photosBeforeTheFirst(requests: readonly RecordedRequest[]) {
  const id = requests
    .find(({ path }) => /\/products\/\d+$/.test(path))
    ?.path.split('/')
    .at(-1);
  const photos = requests.filter(({ path }) => path.startsWith(`/media/pieces/${id}-`));
  return photos.findIndex(({ path, query }) => path.endsWith('-1.jpg') && Number(query.w) >= 640);
}
