import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { newPhone, openShop, type App } from '@test/app';

import type { How, Shop } from '../../../sample/server';

const ANAYA = 'anaya@mehta.example';
const THOMAS = 'thomas@berg.example';
const PASSWORD = 'brilliant';
const ME = 'GET /api/custapp/auth/me';
const STAFF_ME = 'GET /auth/me';
const EXPIRED = 'Your session expired — please sign in again.';

let shop: Shop;
let phone: ReturnType<typeof newPhone>;
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  shop = await openShop();
  phone = newPhone();
});
afterEach(async () => {
  phone.close();
  globalThis.__QV_AUTH_NOTICE = '';
  await shop.close();
});

async function launched(email?: string): Promise<App> {
  const app = await phone.launch(shop);
  await app.ready();
  if (email) expect(await app.now().login(email, PASSWORD)).toMatchObject({ ok: true });
  return app;
}

const tokenFor = (email: string) =>
  shop.state.signIn(shop.state.customers.find((one) => one.email === email)!);
const staffTokenFor = (email: string) =>
  shop.state.signIn(
    shop.state.staff.find((one) => one.email === email)!,
    'erp',
  );
const sent = (method: string, path: string) =>
  shop.requests.filter((one) => one.method === method && one.path.endsWith(path));
const settled = () => new Promise((end) => setTimeout(end, 150));
const nameIn = (app: App) => app.now().user?.name ?? null;

describe('a start', () => {
  it('without a session asks nobody who it is', async () => {
    const app = await launched();
    expect(app.now()).toMatchObject({ user: null, isAuthed: false, error: null });
    expect(app.now().config.app.app_name).toBe('Velmora');
    expect(sent('GET', '/auth/me')).toEqual([]);
  });

  it.each<[string, How]>([
    ['gone', { drop: true }],
    ['slow', { delay: 5000 }],
    ['behind a broken gateway', { garble: 'html', status: 502 }],
  ])('with the server %s greets who was here, and catches up later', async (_, trouble) => {
    await launched(ANAYA);
    await settled();
    shop.state.config.app.tagline = 'New';
    const how: How = { ...trouble, times: 1000 };
    shop.next(/^GET/, how);
    const app = await launched();
    expect(app.now()).toMatchObject({ isAuthed: true, user: { name: 'Anaya Mehta' } });
    const { config } = app.now();
    expect([config.app.app_name, config.tabs.length]).toEqual(['Velmora', 7]);
    expect(config.app.tagline).not.toBe('New');

    for (const field of Object.keys(trouble)) delete how[field as keyof How];
    app.device.emit('app', 'foreground');
    await vi.waitFor(() => expect(app.now().config.app.tagline).toBe('New'));
    await vi.waitFor(() => expect(app.now().user).toHaveProperty('country'));
  });

  it('without the servers greets staff too', async () => {
    const before = await launched();
    await before.now().erpLogin('QZ', 'vikram@house.example', PASSWORD);
    await settled();
    shop.next(/^GET/, { drop: true, times: 1000 });
    expect(nameIn(await launched())).toBe('Vikram Shah');
  });

  it('signs out whom the server refuses, and says so', async () => {
    const before = await launched(ANAYA);
    shop.state.signOut(before.getToken()!);
    const app = await launched();
    expect(app.now()).toMatchObject({ user: null });
    expect(app.getToken()).toBeNull();
    expect(globalThis.__QV_AUTH_NOTICE).toBe(EXPIRED);
  });

  it('counts a locked key store as signed out, and loads the rest', async () => {
    await launched(ANAYA);
    phone.isLocked = true;
    const app = await launched();
    const told = 'Unable to restore your session. Please sign in again.';
    expect(app.now()).toMatchObject({ user: null, error: told });
    expect(app.now().config.app.app_name).toBe('Velmora');
    expect(globalThis.__QV_AUTH_NOTICE).toBe(told);

    const turned = vi.fn();
    app.onSessionChange(turned);
    phone.isLocked = false;
    app.device.emit('app', 'foreground');
    await vi.waitFor(() => expect(turned.mock.calls).toEqual([['found']]));
    expect(nameIn(app)).toBe('Anaya Mehta');
  });

  it('gives way to a sign-in made meanwhile', async () => {
    await launched(ANAYA);
    let answer = () => {};
    shop.next(ME, { hold: new Promise<void>((end) => (answer = end)) });
    const app = await phone.launch(shop);
    await vi.waitFor(() => expect(sent('GET', '/auth/me')).toHaveLength(1));
    await app.now().login(THOMAS, PASSWORD);
    answer();
    await app.ready();
    await settled();
    expect(nameIn(app)).toBe('Thomas Berg');
  });
});

describe('an expiry', () => {
  it.each<[string, How | null, boolean]>([
    ['the server refuses the credential', null, false],
    ['a gateway answers', { status: 502, garble: 'html' }, true],
    ['the server is in trouble', { status: 500 }, true],
    ['nobody answers', { drop: true }, true],
  ])('when %s', async (_, how, stays) => {
    const app = await launched(ANAYA);
    const turned = vi.fn();
    app.onSessionChange(turned);
    if (how) shop.next(ME, how);
    else shop.state.signOut(app.getToken()!);
    shop.next(/login-history/, { status: 401 });
    await app.api.loginHistory();
    await settled();
    expect(nameIn(app)).toBe(stays ? 'Anaya Mehta' : null);
    expect(turned.mock.calls).toEqual(stays ? [] : [['lost']]);
    expect(globalThis.__QV_AUTH_NOTICE).toBe(stays ? '' : EXPIRED);
  });

  it('of the store leaves staff at work', async () => {
    const app = await launched();
    await app.now().erpLogin('QZ', 'vikram@house.example', PASSWORD);
    expect(app.getToken()).toBeTruthy();
    shop.state.signOut(app.getToken()!);
    await app.api.loginHistory();
    await settled();
    expect(app.getToken()).toBeNull();
    expect(app.getErpToken()).toBeTruthy();
    expect(nameIn(app)).toBe('Vikram Shah');
  });
});

describe('signing in', () => {
  it.each([
    ['refused', {}, 'Saved session expired — please sign in.'],
    [
      'unreachable',
      { drop: true } as const,
      'Network error — is the API reachable? — Saved session expired — please sign in.',
    ],
    [
      'refused for a reason',
      { status: 403, body: { success: false, message: 'Blocked.' } },
      'Blocked. — Saved session expired — please sign in.',
    ],
  ])('with a credential that is %s leaves everybody where they were', async (_, how, message) => {
    const app = await launched(ANAYA);
    const before = app.getToken();
    if (Object.keys(how).length) shop.next(ME, how);
    expect(await app.now().loginWithToken('worthless')).toEqual({ ok: false, message });
    expect([app.getToken(), nameIn(app)]).toEqual([before, 'Anaya Mehta']);
  });

  it('as staff with a handed-over credential keeps only one that is accepted', async () => {
    const app = await launched();
    const denied = { success: false, platform_denied: true, error: 'Not on phones.' };
    shop.next(STAFF_ME, { status: 403, body: denied });
    const [first, second] = [staffTokenFor('ritu@house.example'), 'worthless'];
    expect(await app.now().erpLoginWithToken(first)).toEqual({
      ok: false,
      message: 'Not on phones.',
    });
    expect(app.getErpToken()).toBeNull();
    expect(await app.now().erpLoginWithToken(first)).toMatchObject({ ok: true });
    expect(await app.now().erpLoginWithToken(second)).toEqual({
      ok: false,
      message: 'Saved ERP session expired — please sign in.',
    });
    expect([app.getErpToken(), nameIn(app), app.now().erpSeq]).toEqual([first, 'Ritu Kapoor', 1]);
  });

  it('as staff does not go on with the customer who was here', async () => {
    const app = await launched(ANAYA);
    await app.now().erpLogin('QZ', 'ritu@house.example', PASSWORD);
    expect([nameIn(app), app.getToken()]).toEqual(['Ritu Kapoor', null]);
    expect(nameIn(await launched())).toBe('Ritu Kapoor');
    const next = await launched(THOMAS);
    expect([nameIn(next), next.getErpToken()]).toEqual(['Thomas Berg', null]);
  });

  it('tells staff why not, and sends customers to the shop', async () => {
    const { now, getErpToken } = await launched();
    const tried = async (email: string, password = PASSWORD) =>
      now().erpLogin('QZ', email, password);
    expect((await tried('dev@house.example')).message).toMatch(/^This account has two-factor/);
    expect(await tried(ANAYA, 'wrong')).toEqual({
      ok: false,
      message: 'Incorrect email or password.',
    });
    expect(await tried(ANAYA)).toMatchObject({ ok: true, portal: 'Main', customerMode: true });
    expect(getErpToken()).toBeNull();
  });

  it('by phone or with a new password, and never hears a code from the server', async () => {
    const { now } = await launched();
    shop.next(/phone-send/, { body: { success: true, dev_otp: '123456' } });
    expect(await now().phoneSendOtp('9820011223')).toEqual({ ok: true, message: '' });
    await now().phoneSendOtp('9820011223');
    const code = () => shop.state.messages.at(-1)!.code!;
    expect(await now().phoneVerifyOtp('9820011223', '0')).toMatchObject({ ok: false });
    expect(await now().phoneVerifyOtp('9820011223', code())).toEqual({ ok: true });
    expect(now().user?.name).toBe('Anaya Mehta');

    await now().logout();
    await now().forgotPassword(THOMAS);
    const reset = { email: THOMAS, otp: code(), password: 'shining' };
    shop.next(ME, { drop: true });
    expect(await now().resetPassword(reset)).toEqual({ ok: true });
    expect(now()).toMatchObject({ isAuthed: true, user: { email: THOMAS } });
  });

  it('drops at once what belonged to somebody else', async () => {
    const app = await launched(THOMAS);
    await vi.waitFor(() => expect(app.now().feat('account', 'business_portal')).toBe(false));
    await vi.waitFor(() => expect(app.rights().can('proforma')).toBe(false));
    shop.next(/my-(app-)?access/, { drop: true, times: 2 });
    await app.now().saveProfile({ city: 'Oslo' });
    await settled();
    expect(app.now().user?.city).toBe('Oslo');
    expect(app.rights().can('proforma')).toBe(false);

    shop.next(/my-(app-)?access/, { drop: true, times: 2 });
    await app.now().loginWithToken(tokenFor(ANAYA));
    expect(app.now().feat('account', 'business_portal')).toBe(true);
    expect(app.rights()).toMatchObject({ price: null, allowed: null });
  });
});

describe('signing out', () => {
  it('ends everything at once, whatever fails on the way', async () => {
    const app = await launched(ANAYA);
    const token = app.getToken();
    shop.next(/auth\/logout/, { delay: 3000 });
    phone.isLocked = true;
    const started = Date.now();
    await app.now().logout();
    expect(Date.now() - started).toBeLessThan(1000);
    expect([nameIn(app), app.getToken()]).toEqual([null, null]);
    await vi.waitFor(() =>
      expect(sent('POST', '/auth/logout')[0]?.headers.authorization).toBe(`Bearer ${token}`),
    );
  });
});
