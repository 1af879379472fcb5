/** Opens the screens of the table one after another in a running app, and reports their faults. */
import { setTimeout as sleep } from 'node:timers/promises';

import type { App, Snapshot } from './apps';
import { paramsOf, SCREENS, type Screen } from './table';
import type { Trial } from './trials';
import type { Shop } from '../../sample/server';
import { expect, test, tokenOf } from '../fixtures';

const GROUP_SIZE = 12;
/** Only a faulty screen waits this long. */
const PATIENCE_MS = 30_000;
/** Both screens have finished loading by then. */
const SAME_PATIENCE_MS = 10_000;
const POLL_MS = 25;

/** Screens that one start of the app can show: those of one visitor. */
type Group = [Screen, ...Screen[]];

/** `SCREENS=Product,Main-shop` sweeps only those. */
export function groups() {
  const found: Group[] = [];
  const keyOf = ({ user, edition, build, saved }: Screen) =>
    JSON.stringify([user, edition, build, saved]);
  for (const screen of SCREENS) {
    if (process.env.SCREENS && !process.env.SCREENS.split(',').includes(screen.name)) continue;
    const group = found.find((one) => one.length < GROUP_SIZE && keyOf(one[0]) === keyOf(screen));
    if (group) group.push(screen);
    else found.push([screen]);
  }
  return found.map((screens) => ({
    title: `${screens[0].name} to ${screens.at(-1)?.name}`,
    visitor: screens[0],
    screens,
  }));
}

/** Between two screens, the app shows a tab that loads nothing. */
const REST = { screen: 'Main', tab: 'offers' };
const REST_TEXT = 'Exclusive deals coming your way.';
/** These replace that tab, so the back key doesn't lead to it. */
const NOT_STACKED = ['Main', 'Splash'];
const CRASH_TEXT = 'This screen could not be displayed';
const LEAKED_VALUE = /\b(undefined|null|Infinity)\b|UNDEFINED|NaN|\[object |\[OBJECT |Invalid Date/;
const EMPTY_STATE =
  /^(nothing\b|no\b.*\b(yet|found|match\w*)\b)|is empty|all caught up|not linked/i;

/** The session and the configuration outlive a screen, so each trial leaves them intact. */
const SCREEN_REQUESTS = /^\/(?!api\/custapp\/(app-config|config|auth\/me)\b)(api|auth)\//;
const PIXEL = Buffer.from('R0lGODlhAQABAIAAAMzMzAAAACwAAAAAAQABAAACAkQBADs=', 'base64');

/** The native runtime lists each fragment of a text by itself. */
const shows = ({ texts }: Snapshot, text: string | RegExp) =>
  typeof text === 'string' ? texts.join('').includes(text) : text.test(texts.join(''));

interface Sweep {
  app: App;
  shop: Shop;
  screens: Group;
  trials: Trial[];
  /** Further checks of a loaded screen, in thorough trials. */
  inspect?: (screen: Screen) => Promise<string[]>;
}

export async function sweep({ app, shop, screens, trials, inspect }: Sweep) {
  test.setTimeout(15 * 60_000);
  // Rendering the photos would take longer than all the rest.
  shop.next('/media/', { body: PIXEL, times: Infinity });
  const token = tokenOf(shop, screens[0].user);
  await app.start();
  await rest(app);
  for (const trial of trials) {
    for (const screen of screens) {
      const params = trial.params ? trial.params(screen) : paramsOf(screen, shop.url, token);
      if (!params) continue;
      const title = `${screen.name}, ${trial.name}`;
      await test.step(title, async () => {
        const restore =
          trial.override && shop.next(SCREEN_REQUESTS, { ...trial.override, times: Infinity });
        await app.tapNotification({ ...params, screen: screen.route });
        const { faults, last } = await watch(app, screen, trial);
        // A screen that needs no server looks the same without one.
        const isRepeat = trial.expects === 'failure' && screen.offline === true;
        if (trial.thorough && !isRepeat && !faults.length) {
          if (inspect) faults.push(...(await inspect(screen)));
          if (!NOT_STACKED.includes(screen.route)) faults.push(...(await goBack(app)));
        }
        restore?.();
        faults.push(...app.takeErrors());
        if (shows(last, CRASH_TEXT)) await app.start();
        await rest(app);
        faults.push(...app.takeErrors());
        expect.soft(faults, `${title}: ${last.texts.join(' | ').slice(0, 300)}`).toEqual([]);
      });
    }
  }
}

/** Times can differ by a minute, because the two apps' shops started one after the other. */
const TIME = /\d+(:\d\d( [AP]M)?|m ago)/g;

/** Opens the screen in a second app, which must show the same. */
export async function expectSame(screen: Screen, app: App, second: App, shop: Shop) {
  const params = paramsOf(screen, shop.url, tokenOf(shop, screen.user));
  await rest(second);
  await second.tapNotification({ ...params, screen: screen.route });
  const { faults } = await watch(second, screen, { expects: 'content' });
  const textsOf = async (one: App) =>
    (await one.snapshot()).texts.map((text) => text.replace(TIME, '(time)'));
  await expect
    .soft(async () => expect(await textsOf(app)).toEqual(await textsOf(second)), screen.name)
    .toPass({ timeout: SAME_PATIENCE_MS });
  return faults;
}

/** Waits until a screen has finished loading. */
async function watch(app: App, screen: Screen, { expects }: Pick<Trial, 'expects'>) {
  const { text, offline = /Retry|Try again/ } = screen;
  const wanted = { content: text, failure: offline === true ? text : offline, anything: '' }[
    expects
  ];
  const faults = new Set<string>();
  const deadline = Date.now() + PATIENCE_MS;
  let previous = '';
  for (;;) {
    await sleep(POLL_MS);
    const last = await app.snapshot();
    if (shows(last, CRASH_TEXT)) return { faults: ['crashes'], last };
    for (const leak of last.texts.filter((one) => LEAKED_VALUE.test(one))) {
      faults.add(`shows "${leak}"`);
    }
    const unmet = [
      shows(last, REST_TEXT) && 'does not open',
      last.loading && 'keeps loading',
      last.pending.length > 0 && `keeps requesting ${last.pending.join()}`,
      !shows(last, wanted) && `does not show "${wanted}"`,
    ].filter((fault) => fault !== false);
    const current = unmet.length ? '' : JSON.stringify(last);
    if ((current && current === previous) || Date.now() > deadline) {
      const isFailure = expects === 'failure' && offline !== true;
      const empty = last.texts.filter((one) => isFailure && EMPTY_STATE.test(one));
      return {
        faults: [...faults, ...unmet, ...empty.map((one) => `calls a failure "${one}"`)],
        last,
      };
    }
    previous = current;
  }
}

/** One press of the back key must close the screen. */
async function goBack(app: App) {
  await app.back();
  const deadline = Date.now() + PATIENCE_MS;
  while (!shows(await app.snapshot(), REST_TEXT)) {
    if (Date.now() > deadline) return ['does not close on the back key'];
    await sleep(POLL_MS);
  }
  return [];
}

/** Closes whatever is open. It taps until the app responds, which it doesn't while it starts. */
async function rest(app: App) {
  const deadline = Date.now() + 60_000;
  for (;;) {
    const now = await app.snapshot();
    if (now.hasDialog) await app.back();
    else if (!shows(now, REST_TEXT)) await app.tapNotification(REST);
    else if (!now.pending.length) return;
    if (Date.now() > deadline) {
      throw new Error(`The app is stuck at: ${[...now.texts, ...app.takeErrors()].join(' | ')}`);
    }
    await sleep(POLL_MS);
  }
}
