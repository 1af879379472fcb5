/** For tests: the app without its pages, run after run on one phone, against a sample shop. */
import { vi } from 'vitest';

import { startShop, type Shop } from '../sample/server';

const table = (texts: Map<string, string>, isLocked = () => false) => {
  const open = async <T>(work: () => T) => {
    if (isLocked()) throw new Error('The key store is locked.');
    return work();
  };
  return {
    getItem: (name: string) => open(() => texts.get(name) ?? null),
    setItem: (name: string, text: string) => open(() => void texts.set(name, text)),
    removeItem: (name: string) => open(() => void texts.delete(name)),
    multiRemove: (names: string[]) => open(() => names.forEach((name) => texts.delete(name))),
    getAllKeys: () => open(() => [...texts.keys()]),
  };
};

/** A phone keeps its stores from one run to the next; `isLocked` makes the key store fail. */
export function newPhone() {
  const phone = { isLocked: false, kept: new Map<string, string>(), launch, close: () => stop() };
  const secure = table(new Map(), () => phone.isLocked);
  const keyValue = table(phone.kept);
  let stop = () => {};

  async function launch(shop: Shop) {
    stop();
    vi.resetModules();
    vi.stubGlobal('location', { origin: shop.url });
    vi.doMock('@/platform/secureStore', () => ({ secure }));
    vi.doMock('@/platform/store', () => ({ keyValue }));
    const { appValue } = await import('@/context/app');
    const { api, getToken } = await import('@/net/storefront');
    const { getErpToken } = await import('@/net/erp');
    const { onSessionChange } = await import('@/context/session/session');
    const { start } = await import('@/context/start');
    const { access } = await import('@/context/access/access');
    stop = start();
    return {
      now: appValue.get,
      rights: access.get,
      api,
      getToken,
      getErpToken,
      onSessionChange,
      /** Until the first page may show. */
      ready: () => vi.waitFor(() => expectIdle(appValue.get().loading), { timeout: 4000 }),
      device: globalThis.__device!,
    };
  }
  return phone;
}

function expectIdle(loading: boolean) {
  if (loading) throw new Error('The app is still starting.');
}

export const openShop = () => startShop({ say: () => undefined });
export type App = Awaited<ReturnType<ReturnType<typeof newPhone>['launch']>>;
