import { setTimeout as sleep } from 'node:timers/promises';

import type { Row } from './main';
import { waitForText } from './native';
import { NativeRuntime } from '../e2e/native-bundle/NativeRuntime';
import { startShop } from '../sample/server';

/** Long enough for pending requests and animations to finish. */
const SETTLE_TIME = 1500;

/** What may render besides the tapped card: the confirmation, and any wishlist counter. */
const EXPECTED = ['SavedToast'];

/** The fields of React's internal node that are read here. */
interface Fiber {
  type: { displayName?: string; name?: string; render?: { name: string } } | string | null;
  memoizedProps: { accessibilityLabel?: string };
  flags: number;
  alternate: Fiber | null;
  return: Fiber | null;
  child: Fiber | null;
  sibling: Fiber | null;
}
/** React sets this flag on a fiber whose component it has called. */
const PERFORMED_WORK = 1;

/** Taps one heart in the stock. Runs the development bundle, in which components have names. */
export async function renders(): Promise<Row[]> {
  const shop = await startShop();
  const rendered: Fiber[] = [];
  const devToolsHook = {
    supportsFiber: true,
    renderers: new Map(),
    inject: () => 1,
    onCommitFiberRoot: (_: number, root: { current: Fiber }) =>
      rendered.push(...rerendered(root.current)),
    onCommitFiberUnmount() {},
  };
  const app = new NativeRuntime({
    serverUrl: shop.url,
    globals: { __REACT_DEVTOOLS_GLOBAL_HOOK__: { value: devToolsHook } },
  });
  await waitForText(app, 'Welcome Back');
  await app.type('Enter your email address', 'anaya@mehta.example');
  await app.type('Enter your password', 'brilliant');
  await app.press('Login');
  await waitForText(app, 'Collection');
  await app.press('Collection');
  // The home tab has piece cards too.
  await waitForText(app, 'Filters');
  await waitForText(app, 'Hold 24 h');
  await sleep(SETTLE_TIME);

  rendered.length = 0;
  await app.press('Save to wishlist');
  await waitForText(app, 'Saved to wishlist');
  await sleep(SETTLE_TIME);
  app.stop();
  await shop.close();

  const heart = rendered.find(
    ({ memoizedProps }) => memoizedProps.accessibilityLabel === 'Remove from wishlist',
  );
  const card = heart && ancestors(heart).find((fiber) => nameOf(fiber) === 'PieceCard');
  if (!card) throw new Error('No render of the tapped heart in a PieceCard was recorded.');
  const isExpected = (fiber: Fiber) =>
    fiber === card || fiber === card.alternate || EXPECTED.includes(nameOf(fiber));
  const others = rendered.filter((fiber) => !ancestors(fiber).some(isExpected));
  return [
    {
      label: 'Components that render again on a heart tap, besides that card and the counters',
      value: others.length,
      unit: '',
      limit: 0,
      detail: `${rendered.length} renders in all`,
      causes: [[...new Set(others.map(nameOf))].join(', ')],
    },
  ];
}

/** The components that rendered again in the last commit. Newly mounted ones don't count. */
function* rerendered(fiber: Fiber): Generator<Fiber> {
  if (!fiber.alternate) return;
  if (fiber.flags & PERFORMED_WORK && nameOf(fiber)) yield fiber;
  // React skipped this subtree, so its flags are those of an earlier commit.
  if (fiber.child === fiber.alternate.child) return;
  for (let child = fiber.child; child; child = child.sibling) yield* rerendered(child);
}

const ancestors = (fiber: Fiber | null): Fiber[] =>
  fiber ? [fiber, ...ancestors(fiber.return)] : [];

const nameOf = ({ type }: Fiber) =>
  (typeof type === 'string' ? '' : (type?.displayName ?? type?.name ?? type?.render?.name)) ?? '';
