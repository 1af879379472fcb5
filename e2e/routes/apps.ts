/** The app in the browser and in the mocked native runtime, behind one interface. */
import type { Page } from '@playwright/test';

import type { Visitor } from './table';
import type { Shop } from '../../sample/server';
import { Device, editionSettings, tokenOf } from '../fixtures';
import { NativeRuntime } from '../native-bundle/NativeRuntime';
import { SYSTEM_THEME } from '../screenshots';

/** What the top screen shows. */
export interface Snapshot {
  /** With accessibility labels and the contents of fields. */
  texts: string[];
  /** A spinner or a skeleton shows. */
  loading: boolean;
  /**
   * `rest` presses the back key while this holds, before it tries anything else.
   */
  hasDialog: boolean;
  /** The URLs of the requests that have no response yet. */
  pending: string[];
}

/**
 * Await `start` before using the rest. It doesn't promise that a screen shows yet, so callers poll
 * `snapshot`.
 */
export interface App {
  /** Also starts it again, after a crash. */
  start(): Promise<void>;
  /**
   * `data` holds the route's name as `screen`, next to that route's params.
   */
  tapNotification(data: object): Promise<void>;
  back(): Promise<void>;
  snapshot(): Promise<Snapshot>;
  /** The errors since the last call. */
  takeErrors(): string[];
}

/**
 * Requests sent before this runs are not listed. The braces keep `send` local, while the list is
 * global so that snapshots can read it. `finally` removes one entry per request, also after a
 * rejection, so of two requests for the same URL one stays listed until both have ended.
 */
const TRACK_REQUESTS = `{
  const send = fetch;
  globalThis.pendingRequests = [];
  globalThis.fetch = (url, options) => {
    pendingRequests.push(String(url));
    const done = () => pendingRequests.splice(pendingRequests.indexOf(String(url)), 1);
    return send(url, options).finally(done);
  };
}`;

function deviceFor(shop: Shop, { user, edition, build, saved }: Visitor) {
  const token = tokenOf(shop, user);
  // Changes the shop, not the device, so it has to happen before the app loads the wishlist.
  if (saved) shop.state.save(shop.state.customerOf(token)!.id, saved, true);
  return {
    // Amounts are in dirhams, because only the shop knows their symbol.
    storage: { qv_seen_onboarding: '1', qv_currency: 'AED', qv_token: token },
    build: { ...(edition && editionSettings(edition)), ...build },
  };
}

export async function browserApp(page: Page, shop: Shop, visitor: Visitor): Promise<App> {
  const device = new Device(page);
  const errors: string[] = [];
  page.on('pageerror', (error) => errors.push(String(error)));
  const { storage, build } = deviceFor(shop, visitor);
  const start = { storage: { ...storage, ...SYSTEM_THEME }, build };
  // Init scripts run in each new document before its own scripts, so a restart through `goto` gets
  // the same storage and a fresh request list.
  await page.addInitScript(`__deviceStart = ${JSON.stringify(start)}`);
  await page.addInitScript(TRACK_REQUESTS);
  return {
    start: async () => void (await page.goto(shop.url)),
    tapNotification: (data) => device.emit('notifications', 'tapped', data),
    back: device.back,
    snapshot: () => page.evaluate(readPage),
    takeErrors: () => errors.splice(0),
  };
}

/**
 * Playwright runs this in the page from its source text, so it can't use imports or anything else
 * from this module.
 */
function readPage(): Snapshot {
  const all = (selector: string) =>
    Array.from(document.body.querySelectorAll(selector)).filter(
      (element) => !element.closest('[role=main][aria-hidden=true]'),
    );
  // Only an element with a text node of its own counts, or each wrapper would repeat everything
  // inside it. `<p>Total <b>5</b></p>` gives "Total 5" and "5".
  const texts = all(':not(script, style, noscript)').flatMap((element) => [
    Array.from(element.childNodes).some((node) => node instanceof Text) ? element.textContent : '',
    element.getAttribute('aria-label'),
    element.getAttribute('placeholder'),
    element.getAttribute('title'),
    element.matches('input, textarea') ? (element as HTMLInputElement).value : '',
  ]);
  return {
    texts: texts.filter((text): text is string => !!text),
    loading:
      all('[role=progressbar]:not([aria-valuenow]), [aria-busy=true], [data-testid=skeleton]')
        .length > 0,
    hasDialog: all('[aria-modal=true]').length > 0,
    pending: (globalThis as unknown as { pendingRequests: string[] }).pendingRequests,
  };
}

/**
 * The caller must call `stop` in the end. `stop` and `takeErrors` also work before `start`; the
 * other methods need a runtime.
 */
export function nativeApp(shop: Shop, visitor: Visitor): App & { stop(): void } {
  let runtime: NativeRuntime | undefined;
  const running = () => runtime as NativeRuntime;
  return {
    async start() {
      // `takeErrors` reads only the current runtime, so take the old one's errors before a
      // restart.
      runtime?.stop();
      runtime = new NativeRuntime({ serverUrl: shop.url, ...deviceFor(shop, visitor) });
      runtime.evaluate(TRACK_REQUESTS);
    },
    stop: () => runtime?.stop(),
    tapNotification: async (data) => running().tapNotification(data),
    back: () => running().back(),
    async snapshot() {
      const props = running().props();
      const others = props.flatMap((view) => [view.accessibilityLabel, view.placeholder]);
      return {
        texts: [...running().texts(), ...others.filter((text) => typeof text === 'string')],
        loading: props.some(isLoadingIndicator),
        hasDialog: running().hasView('ModalHost'),
        pending: [...(running().evaluate('pendingRequests') as string[])],
      };
    },
    takeErrors: () => runtime?.errors.splice(0) ?? [],
  };
}

/**
 * Counterpart of the selectors in `readPage`. A progress bar with `accessibilityValue: { now: 40
 * }` shows known progress and doesn't count, nor does one with `now: 0`; without `now` it counts.
 */
function isLoadingIndicator(props: Record<string, unknown>) {
  const { role, accessibilityRole, accessibilityValue, accessibilityState, testID } = props;
  const hasValue = (accessibilityValue as { now?: number } | undefined)?.now !== undefined;
  return (
    ((role ?? accessibilityRole) === 'progressbar' && !hasValue) ||
    !!(accessibilityState as { busy?: boolean } | undefined)?.busy ||
    testID === 'loading' ||
    testID === 'skeleton'
  );
}
