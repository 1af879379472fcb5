/*
 * Starts the whole app on a simulated phone against a sample shop, and checks what it shows
 * without a session and after a restart with the server gone. Each test gets a new shop and phone,
 * while launches within one test share the phone and so its stored data.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import type { Shop } from '../../sample/server';
import { newPhone, openShop, type App } from './testApp';

const ANAYA = ['anaya@mehta.example', 'brilliant'] as const;
const THOMAS = ['thomas@berg.example', 'brilliant'] as const;
const STAFF = ['QZ', 'ritu@house.example', 'brilliant'] as const;
const ME = 'GET /api/custapp/auth/me';
const EXPIRED = 'Your session expired — please sign in again.';

let shop: Shop;
let phone: ReturnType<typeof newPhone>;
beforeEach(async () => {
  shop = await openShop();
  phone = newPhone();
});
afterEach(async () => {
  phone.close();
  // The notice is a global, so it would otherwise carry over into the next test.
  globalThis.__QV_AUTH_NOTICE = '';
  await shop.close();
});

const tokenOf = (email: string) =>
  shop.state.signIn(shop.state.customers.find((one) => one.email === email)!);
/**
 * Matches the end of the path, whatever prefix comes before it.
 */
const sent = (path: string) => shop.requests.filter((one) => one.path.endsWith(path));
const untilQuiet = () => new Promise((end) => setTimeout(end, 150));

async function launched(signIn?: readonly [string, string]): Promise<App> {
  const app = await phone.launch(shop);
  await app.ready();
  if (signIn) expect(await app.now().login(...signIn)).toMatchObject({ ok: true });
  return app;
}

describe('starting', () => {
  it('without a session asks nobody who it is', async () => {
    const app = await launched();
    expect(app.now()).toMatchObject({ user: null, isAuthed: false, error: null, lang: 'en' });
    expect(app.now().config.app.app_name).toBe('Velmora');
    expect(sent('/auth/me')).toEqual([]);
  });

  it('goes on where it was, also while the server is gone, and catches up', async () => {
    await launched(ANAYA);
    // Lets the requests that follow a sign-in finish, so that their answers are stored before the
    // server goes.
    await untilQuiet();
    // The pattern matches any request, so the second launch has only the phone's storage to work
    // with.
    shop.next(/./, { drop: true, times: 1000 });
    const offline = await launched();
    expect(offline.now()).toMatchObject({ isAuthed: true, user: { name: 'Anaya Mehta' } });
    expect(offline.now().config.app.app_name).toBe('Velmora');
    expect(offline.now().config.tabs.length).toBeGreaterThan(2);
  });
});
