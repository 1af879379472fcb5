/** Launches the app's state layer, without screens, against the sample shop. */
import { setTimeout as sleep } from 'node:timers/promises';
import { vi } from 'vitest';

import { eventually } from './eventually';
import { startShop, type Shop } from '../sample/server';

/**
 * `guarded` is async, so a locked store answers with a rejected promise instead of throwing at the
 * caller. `isLocked` is asked at each operation, which lets a test flip `phone.isLocked` in
 * mid-run.
 */
const memoryStore = (values: Map<string, string>, isLocked = () => false) => {
  const guarded = async <T>(operation: () => T) => {
    if (isLocked()) throw new Error('The key store is locked.');
    return operation();
  };
  return {
    getItem: (name: string) => guarded(() => values.get(name) ?? null),
    setItem: (name: string, text: string) => guarded(() => void values.set(name, text)),
    removeItem: (name: string) => guarded(() => void values.delete(name)),
    multiRemove: (names: string[]) => guarded(() => names.forEach((name) => values.delete(name))),
    getAllKeys: () => guarded(() => [...values.keys()]),
  };
};

/**
 * Taken before `launch` stubs the global; `countedFetch` would otherwise call itself without end.
 */
const realFetch = fetch;
const requests = { started: 0, ended: 0 };

const countedFetch: typeof fetch = (...args) => {
  requests.started++;
  // `finally` counts failed requests too; without it, one network error would keep `settled`
  // waiting forever.
  return realFetch(...args).finally(() => requests.ended++);
};

/** Resolves once every request has ended and no other has followed from it. */
export async function settled() {
  let ended;
  do {
    // Read before the pause and compared after it: with 5 started and 5 ended, a request that
    // begins meanwhile makes 6 started, so another round follows even if that one has ended as
    // well.
    ended = requests.ended;
    await sleep(100);
    await vi.dynamicImportSettled();
  } while (requests.started !== ended);
}

/** Storage persists across launches; `isLocked` makes the secure store fail. */
export function createTestPhone() {
  const phone = {
    isLocked: false,
    storage: new Map<string, string>(),
    launch,
    close: () => stop(),
  };
  const secure = memoryStore(new Map(), () => phone.isLocked);
  const keyValue = memoryStore(phone.storage);
  let stop = () => {};

  async function launch(shop: Shop, options?: { isolatedQa: boolean }) {
    stop();
    // Empties the module cache so that the imports below build their state anew. They are dynamic
    // and come last because `doMock` affects only later imports.
    vi.resetModules();
    vi.stubGlobal('location', { origin: shop.url });
    vi.stubGlobal('fetch', countedFetch);
    vi.doMock('@/platform/secureStore', () => ({ secure }));
    vi.doMock('@/platform/store', () => ({ keyValue }));
    const { appValue } = await import('@/context/app');
    const { api, getToken } = await import('@/net/storefront');
    const { getErpToken } = await import('@/net/erp');
    const { onSession } = await import('@/context/session/events');
    const { start } = await import('@/context/start');
    const { access } = await import('@/context/access/access');
    stop = start(options);
    return {
      now: appValue.get,
      access: access.get,
      api,
      getToken,
      getErpToken,
      onSession,
      /** Resolves once startup has finished. */
      ready: () => eventually(() => expectIdle(appValue.get().loading)),
      device: globalThis.__device!,
    };
  }
  return phone;
}

/**
 * Has to throw, because `eventually` repeats a check until it stops throwing; a returned false
 * would count as passed.
 */
function expectIdle(loading: boolean) {
  if (loading) throw new Error('The app is still starting.');
}

export const startTestShop = () => startShop({ log: () => undefined });
export type App = Awaited<ReturnType<ReturnType<typeof createTestPhone>['launch']>>;
