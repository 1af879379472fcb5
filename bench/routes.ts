import { fork } from 'node:child_process';
import { once } from 'node:events';
import { setTimeout as sleep } from 'node:timers/promises';
import v8 from 'node:v8';
import vm from 'node:vm';

import { median } from './browser';
import type { Row } from './main';
import type { ShopAddress } from './shopProcess';
import { editionSettings } from '../e2e/fixtures';
import { NativeRuntime } from '../e2e/native-bundle/NativeRuntime';
import { paramsOf, SCREENS, type Screen } from '../e2e/routes/table';

const PASSES = 2;
const POLL_MS = 50;
/** Longer than the pause between two batches of a list. */
const QUIET_POLLS = 4;
const TIMEOUT_MS = 30_000;
/** Until the app has loaded what it loads when idle. */
const IDLE_MS = 2000;

/** Each screen is opened from a tab that loads nothing. */
const REST = { screen: 'Main', tab: 'offers' };
const REST_TEXT = 'Exclusive deals coming your way.';

const COUNT_REQUESTS = `{
  const send = fetch;
  globalThis.pendingRequests = 0;
  globalThis.fetch = (...args) => {
    pendingRequests++;
    return send(...args).finally(() => pendingRequests--);
  };
}`;

/**
 * Opens every screen in the Android release bundle. CPU time, unlike the clock, hardly depends on
 * what else the machine does. Each pass starts the app anew, so that a screen's modules count.
 */
export async function routes(): Promise<Row[]> {
  // Hermes has no optimising compiler, and V8's threads would count as CPU time.
  v8.setFlagsFromString('--no-opt --no-sparkplug --expose-gc');
  const shopProcess = fork('bench/shopProcess.ts');
  const [shop] = (await once(shopProcess, 'message')) as [ShopAddress];
  const best = new Map<string, number>();
  for (let pass = 0; pass < PASSES; pass++) {
    for (const screens of byVisitor()) {
      for await (const [name, ms] of openEach(screens, shop)) {
        best.set(name, Math.min(ms, best.get(name) ?? Infinity));
      }
    }
  }
  shopProcess.disconnect();

  const usual = median([...best.values()]);
  const ranked = [...best].sort(([, a], [, b]) => b - a);
  const slowest = ranked.slice(0, 5).map(([name, ms]) => `${name} ${ms.toFixed(0)} ms`);
  return [
    {
      label: 'Android: CPU time to open a route, the slowest against the median',
      value: ranked[0]![1] / usual,
      unit: '×',
      detail: `median ${usual.toFixed(0)} ms of ${best.size} screens; slowest: ${slowest.join(', ')}`,
    },
  ];
}

/** The screens that one start of the app can show: those of one user, edition and build. */
function byVisitor() {
  const keyOf = ({ user, edition, build }: Screen) => JSON.stringify([user, edition, build]);
  return [...new Set(SCREENS.map(keyOf))].map((key) => SCREENS.filter((one) => keyOf(one) === key));
}

async function* openEach(screens: Screen[], { url, tokens }: ShopAddress) {
  const { user, edition, build } = screens[0]!;
  const token = tokens[user]!;
  const app = new NativeRuntime({
    serverUrl: url,
    outputDir: 'dist/release',
    storage: { qv_seen_onboarding: '1', qv_token: token },
    build: { ...(edition && editionSettings(edition)), ...build },
  });
  app.evaluate(COUNT_REQUESTS);
  await rest(app);
  await sleep(IDLE_MS);
  for (const screen of screens) {
    vm.runInNewContext('gc()');
    const before = process.cpuUsage();
    app.tapNotification({ ...paramsOf(screen, url, token), screen: screen.route });
    await settle(app, screen.name, (texts) => !texts.includes(REST_TEXT));
    const { user, system } = process.cpuUsage(before);
    yield [screen.name, (user + system) / 1000] as const;
    await rest(app);
  }
  app.stop();
}

const rest = (app: NativeRuntime) =>
  settle(app, 'The resting tab', (texts) => {
    if (app.hasView('ModalHost')) void app.back();
    else if (!texts.includes(REST_TEXT)) app.tapNotification(REST);
    else return true;
    return false;
  });

/** Waits until `isShown` holds, no request is pending and the texts have stopped changing. */
async function settle(app: NativeRuntime, name: string, isShown: (texts: string) => boolean) {
  const deadline = Date.now() + TIMEOUT_MS;
  let previous = '';
  let quietPolls = 0;
  while (Date.now() < deadline) {
    await sleep(POLL_MS);
    const texts = app.texts().join('\n');
    const isReady = isShown(texts) && !app.evaluate('pendingRequests');
    quietPolls = isReady && texts === previous ? quietPolls + 1 : 0;
    if (quietPolls === QUIET_POLLS) return;
    previous = texts;
  }
  throw new Error([`${name} never came to rest.`, ...app.errors].join('\n'));
}
