/*
 * Measures what a growing stack of open pages costs in memory and frame time. A page opens through
 * a tapped notification emitted into `__device` and closes through the back key. Memory is read at
 * two depths first; then `openings` times further pages over the full stack.
 */
import { median, SlowPage } from './browser';
import type { Row } from './main';
import type { Sides } from './start';
import type { Shop } from '../sample/server';

const DEEP = 10;
const OPENINGS = 5;
const FIRST_PIECE = 1001;

/** From piece to piece, as people browse: each stays open below the next. */
export async function stack({ browser, app }: Sides): Promise<Row[]> {
  const slow = await SlowPage.open(browser, signedIn(app));
  await slow.timeTo(app.url, '[role="tab"]');
  const piece = (count: number) => open(slow, { screen: 'Product', id: FIRST_PIECE + count });
  await piece(1);
  const two = await slow.memory();
  // Opens pieces 2 to 9. With the tabs at the bottom, two pages were open at the first reading and
  // ten at the next, hence the division by 8.
  for (let count = 2; count < DEEP; count++) await piece(count);
  const ten = await slow.memory();

  const contact = await openings(slow, () => open(slow, { screen: 'Contact' }));
  // Asks for ids 1011 to 1016, while the stack holds 1002 to 1010, so no piece opens over itself.
  const another = await openings(slow, (count) => piece(DEEP + count));
  await slow.close();
  const limit = 50;
  return [
    { what: 'longest frame as a page opens over ten pieces', value: contact, unit: 'ms', limit },
    { what: '… as one more piece does', value: another, unit: 'ms', limit },
    { what: 'memory with ten pages open', value: ten, unit: 'MB' },
    { what: '… for each piece', value: (ten - two) / (DEEP - 2), unit: 'MB' },
  ];
}

const signedIn = ({ state }: Shop) => ({
  storage: { qv_seen_onboarding: '1', qv_token: state.signIn(state.customers[0]!) },
});

/** The first one only fetches the page's code. */
async function openings(slow: SlowPage, action: (count: number) => Promise<unknown>) {
  const longest: number[] = [];
  for (let count = 0; count <= OPENINGS; count++) {
    const frames = await slow.frames(() => action(count));
    if (count) longest.push(frames.longest);
    // Closes the page again, so that the next round starts from the same depth.
    await emit(slow, 'keys', 'back');
    await settled(slow);
  }
  return median(longest);
}

async function open(slow: SlowPage, notice: object) {
  await emit(slow, 'notifications', 'tapped', notice);
  await settled(slow);
}

async function settled({ page }: SlowPage) {
  await page.waitForTimeout(500);
  await page.waitForLoadState('networkidle');
  await page.waitForTimeout(500);
}

type Emit = (service: string, event: string, data?: object) => void;
const emit = ({ page }: SlowPage, ...what: Parameters<Emit>) =>
  page.evaluate(
    (all) => (globalThis as unknown as { __device: { emit: Emit } }).__device.emit(...all),
    what,
  );
