/*
 * Checks the session from start to sign-out, with the whole app running on a simulated phone
 * against a sample shop. Tests steer the server with `shop.next`, which changes how upcoming
 * requests are answered, and then look at the user, the tokens, the notice and the requests that
 * were sent. Launching again on the same phone stands for a restart, since its storage is kept.
 * Much of the app's work goes on in the background, so tests wait with `settled` before checking
 * that something did not happen, and with `eventually` for something that should.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { createTestPhone, settled, startTestShop, type App } from '@test/app';
import { eventually } from '@test/eventually';

import type { Override, Shop } from '../../../sample/server';

const ANAYA = 'anaya@mehta.example';
const THOMAS = 'thomas@berg.example';
const PASSWORD = 'brilliant';
const ME = 'GET /api/custapp/auth/me';
const STAFF_ME = 'GET /auth/me';
const EXPIRED = 'Your session expired — please sign in again.';
/**
 * As a `hold`, it keeps a response back for good.
 */
const never = new Promise(() => {});

let shop: Shop;
let phone: ReturnType<typeof createTestPhone>;
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  shop = await startTestShop();
  phone = createTestPhone();
});
afterEach(async () => {
  phone.close();
  // A global outlives the test, and several tests expect the notice to be empty.
  globalThis.__QV_AUTH_NOTICE = '';
  await shop.close();
});

/**
 * Signs in only if an email is given. Without one, the app has whatever session the phone had
 * stored.
 */
async function launchApp(email?: string): Promise<App> {
  const app = await phone.launch(shop);
  await app.ready();
  if (email) expect(await app.now().login(email, PASSWORD)).toMatchObject({ ok: true });
  return app;
}

/**
 * Signs in on the server directly, which gives a valid token that the app hasn't seen yet.
 */
const tokenFor = (email: string) =>
  shop.state.signIn(shop.state.customers.find((one) => one.email === email)!);
const staffTokenFor = (email: string) =>
  shop.state.signIn(
    shop.state.staff.find((one) => one.email === email)!,
    'erp',
  );
/**
 * Compares only the end of the path, so `/auth/me` counts the requests of customers and staff
 * alike.
 */
const sent = (method: string, path: string) =>
  shop.requests.filter((one) => one.method === method && one.path.endsWith(path));
const nameIn = (app: App) => app.now().user?.name ?? null;

describe('startup', () => {
  it('when isolated restores neither the session nor the configuration', async () => {
    await launchApp(ANAYA);
    // The phone still holds the session of the first launch, so a null token shows that it was
    // left alone and not merely absent.
    const app = await phone.launch(shop, { isolatedQa: true });
    expect(app.now().loading).toBe(false);
    await app.now().refresh();
    expect(app.now().config.app.app_name).toBe('Velmora');
    expect([app.getToken(), app.now().user]).toEqual([null, null]);
  });

  it('without a session makes no /auth/me request', async () => {
    const app = await launchApp();
    expect(app.now()).toMatchObject({ user: null, isAuthed: false, error: null });
    expect(app.now().config.app.app_name).toBe('Velmora');
    expect(sent('GET', '/auth/me')).toEqual([]);
  });

  it('asks again for a configuration that failed', async () => {
    // Only one request fails, and no return to the foreground is simulated: the app has to ask
    // again by itself.
    shop.next(/app-config/, { status: 500 });
    const app = await launchApp();
    expect(app.now().config.tabs).toEqual([]);
    await eventually(() => expect(app.now().config.tabs).toHaveLength(7));
  });

  // The last case answers 403, but with a web page instead of the shop's JSON. That isn't the
  // shop's verdict on the user, so it mustn't sign anyone out.
  it.each<[string, Override]>([
    ['down', { drop: true }],
    ['slow', { hold: never }],
    ['behind a broken gateway', { garble: 'html', status: 502 }],
    ['behind a proxy that refuses', { garble: 'html', status: 403 }],
  ])('with the server %s restores the cached user, and revalidates later', async (_, failure) => {
    await launchApp(ANAYA);
    await settled();
    // Signing in cleared the cache, which is filled again in the background.
    for (const path of ['/app-config?', '/config?']) {
      await eventually(() => expect([...phone.storage.keys()].join()).toContain(path));
    }
    // Tells the two sources apart: the cached configuration can't contain the new tagline.
    shop.state.config.app.tagline = 'New';
    const how: Override = { ...failure, times: 1000 };
    shop.next(/^GET/, how);
    const app = await launchApp();
    expect(app.now()).toMatchObject({ isAuthed: true, user: { name: 'Anaya Mehta' } });
    const { config } = app.now();
    expect([config.app.app_name, config.tabs.length]).toEqual(['Velmora', 7]);
    expect(config.app.tagline).not.toBe('New');

    // The shop holds this same object, so emptying it lets the remaining GET requests through
    // normally, including any of the 1000 not yet used up.
    for (const field of Object.keys(failure)) delete how[field as keyof Override];
    app.device.emit('app', 'foreground');
    await eventually(() => expect(app.now().config.app.tagline).toBe('New'));
    await eventually(() => expect(app.now().user).toHaveProperty('country'));
  });

  it('offline restores a cached staff user too', async () => {
    const before = await launchApp();
    await before.now().erpLogin('QZ', 'vikram@house.example', PASSWORD);
    await settled();
    const now = Date.now();
    // Lets a day (86,400,000 ms) pass on the clock without waiting for it.
    vi.spyOn(Date, 'now').mockImplementation(() => now + 86_400_000);
    shop.state.staff.find(({ name }) => name === 'Vikram Shah')!.role = 'admin';
    before.device.emit('app', 'foreground');
    await eventually(() => expect(before.now().user?.role).toBe('admin'));
    await settled();
    shop.next(/^GET/, { drop: true, times: 1000 });
    expect(nameIn(await launchApp())).toBe('Vikram Shah');
  });

  it('signs out with a message when the token is rejected', async () => {
    const before = await launchApp(ANAYA);
    // Ends the session on the server only. The phone keeps its token and presents it at the next
    // launch.
    shop.state.signOut(before.getToken()!);
    const app = await launchApp();
    expect(app.now()).toMatchObject({ user: null });
    expect(app.getToken()).toBeNull();
    expect(globalThis.__QV_AUTH_NOTICE).toBe(EXPIRED);
  });

  // A refusal with 403 or 404 removes the user but keeps the token, whereas the rejected token
  // above is deleted. Being told to slow down with 429 says nothing about the user, who stays
  // without a notice.
  it.each([
    [200, null],
    [403, null],
    [404, null],
    [429, 'Anaya Mehta'],
  ])('after a refusal with %i keeps the token; user: %s', async (status, name) => {
    const token = (await launchApp(ANAYA)).getToken();
    await settled();
    const message = 'Your account has been disabled.';
    shop.next(ME, { status, body: { success: false, message } });
    const app = await launchApp();
    expect([app.getToken(), nameIn(app)]).toEqual([token, name]);
    expect(globalThis.__QV_AUTH_NOTICE).toBe(name ? '' : message);
  });

  it('after an offline start signs out a user whom the server refuses', async () => {
    const token = (await launchApp(ANAYA)).getToken();
    await settled();
    // `next` returns a function that ends the override early, used here to bring the connection
    // back.
    const reconnect = shop.next(/^GET/, { drop: true, times: Infinity });
    const app = await launchApp();
    expect(nameIn(app)).toBe('Anaya Mehta');
    const onChange = vi.fn();
    app.onSession('lost', onChange);
    reconnect();
    // Set after the connection is back, so that this is the answer to the check made on returning.
    shop.next(ME, { status: 403, body: { success: false } });
    app.device.emit('app', 'foreground');
    await eventually(() => expect(onChange).toHaveBeenCalledOnce());
    expect([app.getToken(), nameIn(app)]).toEqual([token, null]);

    await settled();
    // The token is still stored, so this offline launch shows that the refusal removed the cached
    // user as well.
    shop.next(/^GET/, { drop: true, times: Infinity });
    expect(nameIn(await launchApp())).toBeNull();
  });

  it('requests the access flags again once back online', async () => {
    // The pattern covers `my-access` and `my-app-access`. While neither has been answered, `can`
    // allows everything, which is why `proforma` is true at first and false once the flags arrive.
    shop.next(/my-(app-)?access/, { drop: true, times: 2 });
    const app = await launchApp(THOMAS);
    await settled();
    expect(app.access().can('proforma')).toBe(true);
    app.device.emit('app', 'foreground');
    await eventually(() => expect(app.access().can('proforma')).toBe(false));
    await eventually(() => expect(app.now().feat('account', 'business_portal')).toBe(false));
  });

  it('notices on its return what another phone has changed', async () => {
    const app = await launchApp(ANAYA);
    await settled();
    const customer = shop.state.customers.find(({ email }) => email === ANAYA)!;
    customer.firstname = 'Ananya';
    const now = Date.now();
    vi.spyOn(Date, 'now').mockImplementation(() => now + 86_400_000);
    const reconnect = shop.next(/^GET/, { drop: true, times: Infinity });
    app.device.emit('app', 'foreground');
    await settled();
    // A check that failed for lack of a connection leaves the user as they were. It doesn't count
    // as done either: the next return asks again, although the clock hasn't moved.
    expect(nameIn(app)).toBe('Anaya Mehta');
    reconnect();
    app.device.emit('app', 'foreground');
    await eventually(() => expect(nameIn(app)).toBe('Ananya Mehta'));

    vi.spyOn(Date, 'now').mockImplementation(() => now + 2 * 86_400_000);
    // This session was confirmed during the current run, so a 403 leaves the user signed in,
    // unlike after an offline start. Only the rejected token further down ends it.
    shop.next(ME, { status: 403, body: { success: false, message: 'Closed for the audit.' } });
    app.device.emit('app', 'foreground');
    await settled();
    expect(nameIn(app)).toBe('Ananya Mehta');
    shop.state.signOut(app.getToken()!);
    app.device.emit('app', 'foreground');
    await eventually(() => expect(nameIn(app)).toBeNull());
  });

  it('treats a locked secure store as signed out, and loads the rest', async () => {
    await launchApp(ANAYA);
    // The restart can't read the token, which must not be taken for a session that has ended: once
    // the store opens again, the next return restores the same user and emits `found`.
    phone.isLocked = true;
    const app = await launchApp();
    const message = 'Unable to restore your session. Please sign in again.';
    expect(app.now()).toMatchObject({ user: null, error: message });
    expect(app.now().config.app.app_name).toBe('Velmora');
    expect(globalThis.__QV_AUTH_NOTICE).toBe(message);

    const onChange = vi.fn();
    app.onSession('found', onChange);
    phone.isLocked = false;
    app.device.emit('app', 'foreground');
    await eventually(() => expect(onChange).toHaveBeenCalledOnce());
    expect(nameIn(app)).toBe('Anaya Mehta');
  });

  it('gives way to a sign-in made meanwhile', async () => {
    await launchApp(ANAYA);
    let release = () => {};
    shop.next(ME, { hold: new Promise<void>((resolve) => (release = resolve)) });
    // Launches directly, because `launchApp` waits for `ready`, and the startup is held up here
    // until `release`.
    const app = await phone.launch(shop);
    await eventually(() => expect(sent('GET', '/auth/me')).toHaveLength(1));
    await app.now().login(THOMAS, PASSWORD);
    // The answer about Anaya arrives only after Thomas has signed in, and must not replace him.
    release();
    await app.ready();
    await settled();
    expect(nameIn(app)).toBe('Thomas Berg');
  });
});

describe('session expiry', () => {
  // Each case gives the answer to the check of the session and whether the user stays. Null stands
  // for no override: the token is then really ended on the server.
  it.each<[string, Override | null, boolean]>([
    ['the server rejects the token', null, false],
    ['the server rejects the token in plain text', { status: 401, garble: 'html' }, false],
    ['a gateway error is returned', { status: 502, garble: 'html' }, true],
    ['the server fails', { status: 500 }, true],
    ['the connection drops', { drop: true }, true],
  ])('when %s', async (_, how, stays) => {
    const app = await launchApp(ANAYA);
    const onChange = vi.fn();
    app.onSession('lost', onChange);
    if (how) shop.next(ME, how);
    else shop.state.signOut(app.getToken()!);
    // A 401 from some other endpoint is only a suspicion. The app asks `/auth/me` about it, and
    // that answer decides, so the cases differ only there.
    shop.next(/login-history/, { status: 401 });
    await app.api.loginHistory();
    await settled();
    expect(nameIn(app)).toBe(stays ? 'Anaya Mehta' : null);
    expect(onChange).toHaveBeenCalledTimes(stays ? 0 : 1);
    expect(globalThis.__QV_AUTH_NOTICE).toBe(stays ? '' : EXPIRED);
    // A session that has expired is also reported to the server with a sign-out; one that stays
    // isn't.
    await eventually(() => expect(sent('POST', '/auth/logout')).toHaveLength(stays ? 0 : 1));
  });

  it('after a stray 401 leaves a staff member as they were', async () => {
    const app = await launchApp();
    await app.now().erpLogin('QZ', 'vikram@house.example', PASSWORD);
    const { user } = app.now();
    shop.next(/login-history/, { status: 401 });
    await app.api.loginHistory();
    await eventually(() => expect(sent('GET', '/auth/me')).toHaveLength(1));
    await settled();
    // Compares by identity: the check must not even replace the user object with an equal one.
    expect(app.now().user).toBe(user);
  });

  it('of the storefront token signs staff out too, since most screens need it', async () => {
    const app = await launchApp();
    await app.now().erpLogin('QZ', 'vikram@house.example', PASSWORD);
    expect(app.getToken()).toBeTruthy();
    // Staff hold two tokens here. Ending the storefront's alone must clear both.
    shop.state.signOut(app.getToken()!);
    await app.api.loginHistory();
    await settled();
    expect([app.getToken(), app.getErpToken(), nameIn(app)]).toEqual([null, null, null]);
    expect(globalThis.__QV_AUTH_NOTICE).toBe(EXPIRED);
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
  ])('with a token that is %s leaves the current session unchanged', async (_, how, message) => {
    const app = await launchApp(ANAYA);
    const before = app.getToken();
    // The first case has no override, since the server itself refuses a made-up token.
    if (Object.keys(how).length) shop.next(ME, how);
    expect(await app.now().loginWithToken('worthless')).toEqual({ ok: false, message });
    expect([app.getToken(), nameIn(app)]).toEqual([before, 'Anaya Mehta']);
  });

  it('as staff by token stores only an accepted token', async () => {
    const app = await launchApp();
    const denied = { success: false, platform_denied: true, error: 'Not on phones.' };
    shop.next(STAFF_ME, { status: 403, body: denied });
    // The refusal applies to one request only, so the same token is turned down at first and
    // accepted at the second attempt.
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
    // The worthless token has displaced nothing, and `erpSeq` has counted only the one sign-in
    // that succeeded.
    expect([app.getErpToken(), nameIn(app), app.now().erpSeq]).toEqual([first, 'Ritu Kapoor', 1]);
  });

  it.each([
    ['a customer', ME, () => tokenFor(ANAYA)],
    ['staff', STAFF_ME, () => staffTokenFor('ritu@house.example')],
  ])('as %s by token gives way to a sign-out made meanwhile', async (side, path, token) => {
    const app = await launchApp(ANAYA);
    const { loginWithToken, erpLoginWithToken } = app.now();
    let respond = () => {};
    // The token is valid and the answer will be positive, so only the sign-out made in the
    // meantime can make the attempt fail.
    shop.next(path, { hold: new Promise<void>((resolve) => (respond = resolve)) });
    const pending = (side === 'staff' ? erpLoginWithToken : loginWithToken)(token());
    await app.now().logout();
    respond();
    expect(await pending).toMatchObject({ ok: false });
    expect([nameIn(app), app.getToken(), app.getErpToken()]).toEqual([null, null, null]);
  });

  it.each(['a customer', 'staff'])(
    'as %s on a slow line gives way to a newer one',
    async (side) => {
      const app = await launchApp();
      const { login, erpLogin } = app.now();
      let respond = () => {};
      // Only the first sign-in is held, so the one by Thomas overtakes it. When the held answer
      // arrives, it has to be dropped, although the server accepted it.
      shop.next(/auth\/login/, { hold: new Promise<void>((resolve) => (respond = resolve)) });
      const late =
        side === 'staff' ? erpLogin('QZ', 'ritu@house.example', PASSWORD) : login(ANAYA, PASSWORD);
      await eventually(() => expect(sent('POST', '/auth/login')).toHaveLength(1));
      await app.now().login(THOMAS, PASSWORD);
      respond();
      expect(await late).toMatchObject({ ok: false });
      expect(nameIn(app)).toBe('Thomas Berg');
    },
  );

  it("as staff drops the previous customer's session", async () => {
    const app = await launchApp(ANAYA);
    await app.now().erpLogin('QZ', 'ritu@house.example', PASSWORD);
    // Ritu's sign-in brings no storefront token, unlike Vikram's above. The null therefore shows
    // that Anaya's token is gone.
    expect([nameIn(app), app.getToken()]).toEqual(['Ritu Kapoor', null]);
    expect(nameIn(await launchApp())).toBe('Ritu Kapoor');
    const next = await launchApp(THOMAS);
    expect([nameIn(next), next.getErpToken()]).toEqual(['Thomas Berg', null]);
  });

  // Vikram exists both as a customer and as staff. Signing in as himself drops the staff token
  // without an `end`, as nobody has left, while Thomas replaces him and so causes one.
  it.each([
    ['Vikram Shah', 'vikram@house.example', 0],
    ['Thomas Berg', THOMAS, 1],
  ])('as %s ends an administrator’s session only if it is another’s', async (name, email, ends) => {
    const app = await launchApp('vikram@house.example');
    await app.now().erpLoginWithToken(staffTokenFor('vikram@house.example'));
    // Listens only from here on, so that the sign-ins that set up the test aren't counted.
    const onEnd = vi.fn();
    app.onSession('end', onEnd);
    await app.now().loginWithToken(tokenFor(email), true);
    expect([nameIn(app), app.getErpToken()]).toEqual([name, null]);
    expect(onEnd).toHaveBeenCalledTimes(ends);
  });

  it('explains a failed staff sign-in, and sends customers to the shop', async () => {
    const { now, getErpToken } = await launchApp();
    const attempt = async (email: string, password = PASSWORD) =>
      now().erpLogin('QZ', email, password);
    expect((await attempt('dev@house.example')).message).toMatch(/^This account has two-factor/);
    expect(await attempt(ANAYA, 'wrong')).toEqual({
      ok: false,
      message: 'Incorrect email or password.',
    });
    // The same form accepts a customer's correct password, but as a customer sign-in:
    // `customerMode` is set and no staff token is stored.
    expect(await attempt(ANAYA)).toMatchObject({ ok: true, portal: 'Main', customerMode: true });
    expect(getErpToken()).toBeNull();
  });

  it('by phone or password reset never exposes a code from the response', async () => {
    const { now } = await launchApp();
    // The answer carries a code that the result must not pass on. `toEqual` would fail on an
    // additional field.
    shop.next(/phone-send/, { body: { success: true, dev_otp: '123456' } });
    expect(await now().phoneSendOtp('9820011223')).toEqual({ ok: true, message: '' });
    // Sent once more without the override, so that the shop really issues a code for the steps
    // below.
    await now().phoneSendOtp('9820011223');
    // Reads the latest message at each call, so after `forgotPassword` it gives the code for the
    // reset.
    const code = () => shop.state.messages.at(-1)!.code!;
    expect(await now().phoneVerifyOtp('9820011223', '0')).toMatchObject({ ok: false });
    expect(await now().phoneVerifyOtp('9820011223', code())).toEqual({ ok: true });
    expect(now().user?.name).toBe('Anaya Mehta');

    await now().logout();
    await now().forgotPassword(THOMAS);
    const reset = { email: THOMAS, otp: code(), password: 'shining' };
    // The request for the user fails right after the reset, which must still count as signed in.
    shop.next(ME, { drop: true });
    expect(await now().resetPassword(reset)).toEqual({ ok: true });
    expect(now()).toMatchObject({ isAuthed: true, user: { email: THOMAS } });
  });

  it("clears the previous user's access immediately", async () => {
    const app = await launchApp(THOMAS);
    await eventually(() => expect(app.now().feat('account', 'business_portal')).toBe(false));
    await eventually(() => expect(app.access().can('proforma')).toBe(false));
    // The same user saves the profile while the flags can't be loaded: the known restrictions stay
    // in force.
    shop.next(/my-(app-)?access/, { drop: true, times: 2 });
    await app.now().saveProfile({ city: 'Oslo' });
    await settled();
    expect(app.now().user?.city).toBe('Oslo');
    expect(app.access().can('proforma')).toBe(false);

    // Now the user changes while the flags can't be loaded. Thomas's restrictions must not apply
    // to Anaya, so the values go back to those of a user whose flags are unknown.
    shop.next(/my-(app-)?access/, { drop: true, times: 2 });
    await app.now().loginWithToken(tokenFor(ANAYA));
    expect(app.now().feat('account', 'business_portal')).toBe(true);
    expect(app.access()).toMatchObject({ price: null, allowed: null });
  });
});

describe('signing out', () => {
  it('unregisters push also when no configuration could be loaded', async () => {
    phone.storage.set('qv_push_token', 'this-device');
    // Fails every attempt of this test, so the sign-out has to manage without a configuration.
    shop.next(/app-config/, { status: 500, times: 1000 });
    const app = await launchApp(ANAYA);
    await app.now().logout();
    await eventually(() => expect(sent('POST', '/push/unregister')).toHaveLength(1));
  });

  it('clears the session immediately, even if the server or the secure store fails', async () => {
    const app = await launchApp(ANAYA);
    const token = app.getToken();
    // Records the promise of the call, which shows below that `logout` returned while the server's
    // answer was still outstanding.
    const request = vi.spyOn(app.api, 'logout');
    shop.next(/auth\/logout/, { hold: never });
    phone.isLocked = true;
    await app.now().logout();
    expect(request).not.toHaveResolved();
    expect([nameIn(app), app.getToken()]).toEqual([null, null]);
    // The token is already gone from the app, yet the request must carry it, or the server
    // couldn't tell which session to end.
    await eventually(() =>
      expect(sent('POST', '/auth/logout')[0]?.headers.authorization).toBe(`Bearer ${token}`),
    );
  });

  it('leaves what belongs to the phone until somebody else signs in', async () => {
    const app = await launchApp(ANAYA);
    const { scheduleReminder, scheduledReminders } = await import('@/platform/notifications');
    const { getCart } = await import('../shopping/cart');
    // The time is 10,000 seconds ahead, so the reminder is still pending when it is counted.
    await scheduleReminder({ title: 'Soon', body: 'Mrs Rossi', at: new Date(Date.now() + 1e7) });
    getCart().add({ id: 7, price: 10 });
    const { getConsent, setConsent } = await import('@/diagnostics/analytics');
    await setConsent(true);
    // In this order: pending reminders, items in the cart, dismissals logged by the device, and
    // the consent to analytics.
    const left = async () => [
      (await scheduledReminders()).length,
      getCart().count,
      app.device.log.filter(({ action }) => action === 'dismiss').length,
      await getConsent(),
    ];

    await app.now().logout();
    await app.now().login(ANAYA, PASSWORD);
    await settled();
    // The same person returns, so everything is still there. Waiting for `settled` matters, as a
    // clearing that came late would otherwise go unnoticed.
    expect(await left()).toEqual([1, 1, 0, true]);
    await app.now().logout();
    await app.now().login(THOMAS, PASSWORD);
    // Another person's sign-in clears the reminder, the cart and the consent, and dismisses once.
    await eventually(async () => expect(await left()).toEqual([0, 0, 1, false]));
  });
});
