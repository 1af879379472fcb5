/*
 * These tests launch the whole app on a simulated phone against a local shop server, then judge
 * push handling by its traces: the requests the server recorded, the owners of its device records,
 * and the phone's action log. Each test gets a fresh shop and phone, while launching again on the
 * same phone stands for a restart with storage kept. Server failures are queued with `shop.next`
 * before the step that should meet them.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { createTestPhone, settled, startTestShop, type App } from '@test/app';
import { eventually } from '@test/eventually';

import type { Shop } from '../../../sample/server';

let shop: Shop;
let phone: ReturnType<typeof createTestPhone>;
beforeEach(async () => {
  shop = await startTestShop();
  shop.state.config.push = { enabled: true };
  phone = createTestPhone();
});
afterEach(async () => {
  phone.close();
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  await shop.close();
});

async function launchApp(): Promise<App> {
  const app = await phone.launch(shop);
  await app.ready();
  return app;
}
const permissionRequests = (app: App) =>
  app.device.log.filter(({ action }) => action === 'permission').length;
/**
 * Reduces the traffic to the push endpoints, in order: a path ending in `push/register` answered
 * with 200 becomes "register 200", and other requests vanish through the empty array.
 */
const calls = () =>
  shop.requests.flatMap(({ path, status }) => {
    const name = /push\/(\w+)$/.exec(path)?.[1];
    return name ? [`${name} ${status}`] : [];
  });
/**
 * One entry per device record; null means the token was registered without a user.
 */
const deviceOwners = () => [...shop.state.devices.values()].map(({ customer }) => customer);

describe('the permission prompt', () => {
  // With `ask_on_launch: false`, `initPush` only checks for an existing permission and stops at
  // "not_granted", so no token reaches the server either.
  it.each([
    [{ enabled: true }, 1],
    [{ enabled: true, ask_on_launch: false }, 0],
    [{ enabled: false }, 0],
  ])('on first launch depends on the push settings: %j', async (push, times) => {
    shop.state.config.push = push;
    const app = await launchApp();
    await settled();
    expect(permissionRequests(app)).toBe(times);
    expect(shop.state.devices.size).toBe(times);
  });
});

it('a token that never comes gives way to one of the other kind', async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const { fetchDeviceToken } = await import('./pushToken');
  // A promise that never resolves leaves the Expo request hanging, so only the deadline in
  // `fetchDeviceToken` can end it.
  __device.answer('notifications', 'token', new Promise(() => {}));
  const device = fetchDeviceToken({ provider: 'expo', expo_project_id: 'project' });
  // Matches the 30-second limit in pushToken.ts. The async variant also lets promise callbacks
  // run, which the fallback to `fcm` needs.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(await device).toEqual({ token: 'browser-fcm', provider: 'fcm' });
  vi.useRealTimers();
});

describe('push registration', () => {
  it('tracks the signed-in user', async () => {
    const app = await launchApp();
    await eventually(() => expect(deviceOwners()).toEqual([null]));
    await app.now().login('anaya@mehta.example', 'brilliant');
    await eventually(() => expect(deviceOwners()).toEqual([101]));
    // The delay gives a registration that didn't wait for the unregistration time to overtake it,
    // which the order of the last two calls would reveal.
    shop.next(/push\/unregister/, { delay: 80 });
    await app.now().logout();
    await eventually(() => expect(calls().slice(-2)).toEqual(['unregister 200', 'register 200']));
    expect(deviceOwners()).toEqual([null]);
  });

  it('ends with the session for every token that this phone registered', async () => {
    let app = await launchApp();
    await app.now().login('anaya@mehta.example', 'brilliant');
    await eventually(() => expect(deviceOwners()).toEqual([101]));
    const { registerForPush } = await import('./push');
    // The project id yields a second token beside the one from launch, so the customer now owns
    // two records.
    await registerForPush({ provider: 'expo', expo_project_id: 'project' });
    expect(deviceOwners()).toEqual([101, 101]);

    app = await launchApp();
    await app.now().logout();
    // Both of the customer's records are gone; the one left is the new registration without a
    // user.
    await eventually(() => expect(deviceOwners()).toEqual([null]));
  });

  it('ends also after a sign-out that was offline', async () => {
    const app = await launchApp();
    await app.now().login('anaya@mehta.example', 'brilliant');
    await eventually(() => expect(deviceOwners()).toEqual([101]));
    // While requests are dropped, the sign-out can't unregister, so the token stays in the stored
    // list of registered ones. Calling `reconnect` ends the dropping.
    const reconnect = shop.next(/push/, { drop: true, times: Infinity });
    await app.now().logout();
    await settled();
    reconnect();
    // Some servers refuse every registration.
    shop.next(/push\/register/, { status: 401, times: Infinity });
    // As registrations are refused, the old record can't simply be taken over by a null owner. The
    // list empties only if this launch repeats the failed unregistration.
    await launchApp();
    await eventually(() => expect(deviceOwners()).toEqual([]));
  });

  it('is sent once at a start, and not for a user whom the server refuses', async () => {
    const app = await launchApp();
    await app.now().login('anaya@mehta.example', 'brilliant');
    await settled();
    // Leaves only the next launch's requests to count, so an extra registration without a user
    // before the signed-in one would show.
    shop.requests.length = 0;
    await launchApp();
    await settled();
    expect([calls(), deviceOwners()]).toEqual([['register 200'], [101]]);

    shop.requests.length = 0;
    shop.next(/auth\/me/, { status: 403 });
    await launchApp();
    await settled();
    expect([calls(), deviceOwners()]).toEqual([['unregister 200', 'register 200'], [null]]);
  });

  it('is persisted only once the server accepts it, and is retried', async () => {
    shop.next(/push\/register/, { status: 500 });
    const app = await launchApp();
    await settled();
    // A token is stored only after acceptance, so a 500 leaves the key absent.
    expect(phone.storage.has('qv_push_token')).toBe(false);
    // An empty body still counts as acceptance, because only a JSON body can report a failure
    // here.
    shop.next(/push\/register/, { garble: 'empty' });
    app.device.emit('app', 'foreground');
    await eventually(() => expect(phone.storage.has('qv_push_token')).toBe(true));
  });
});

describe('a notification', () => {
  it('is shown in the app, and a tap opens its screen', async () => {
    const app = await launchApp();
    const { onNotify } = await import('./notificationBus');
    const { routePushTap, setPushNavHandler } = await import('./push');
    const shown = vi.fn();
    const opened = vi.fn();
    onNotify(shown);
    app.device.emit('notifications', 'received', { title: 'Your ring is ready', screen: 'Orders' });
    expect(shown.mock.lastCall?.[0]).toMatchObject({
      id: 1,
      title: 'Your ring is ready',
      body: '',
    });

    expect(app.device.log.at(-1)).toMatchObject({ service: 'sound', action: 'play' });

    app.device.emit('notifications', 'tapped', { screen: 'Chat' });
    app.device.emit('notifications', 'tapped', { screen: 'Product', id: 12 });
    // No handler was set until now, so both taps were parked, and only the later one, "Product",
    // is replayed. Afterwards a tap without a screen falls back to "Notifications", and an empty
    // screen argument yields to `data.screen`.
    setPushNavHandler(opened);
    app.device.emit('notifications', 'tapped', {});
    routePushTap('', { screen: 'Orders' });
    expect(opened.mock.calls).toEqual([
      ['Product', { screen: 'Product', id: 12 }],
      ['Notifications', {}],
      ['Orders', { screen: 'Orders' }],
    ]);
  });

  it('whose tap started the app waits for the router', async () => {
    // Must precede the launch, since the launch tap is fetched just once, when the listeners are
    // set up.
    vi.stubGlobal('__deviceStart', { launch: { notice: { screen: 'Product', id: 7 } } });
    await launchApp();
    const { setPushNavHandler } = await import('./push');
    const opened = vi.fn();
    setPushNavHandler(opened);
    expect(opened).toHaveBeenCalledExactlyOnceWith('Product', { screen: 'Product', id: 7 });
  });

  it('opens once, also when Android repeats the tap at a later start', async () => {
    const tap = { id: 'message-1', data: { screen: 'Orders' } };
    // `doMock` affects only modules imported after it, so it comes before the launches. Both
    // starts then receive the same tap id.
    vi.doMock('@/platform/notifications', async (original) => ({
      ...(await original<object>()),
      launchTap: async () => tap,
    }));
    const openedAtStart = async () => {
      await launchApp();
      await settled();
      // Without a router the tap stays parked, so taking it from the bus shows whether this start
      // accepted it.
      return (await import('./notificationBus')).takeTap()?.screen;
    };
    expect([await openedAtStart(), await openedAtStart()]).toEqual(['Orders', undefined]);
    vi.doUnmock('@/platform/notifications');
  });

  it('can be scheduled for a future time', async () => {
    const app = await launchApp();
    const { scheduleLocalReminder } = await import('./push');
    const hour = Date.now() + 3_600_000;
    expect(await scheduleLocalReminder('', 'Visit', hour)).toEqual(expect.any(String));
    expect(app.device.log.at(-1)).toMatchObject({ action: 'schedule', title: 'Reminder' });
    // 4000 ms falls short of the 5000 ms minimum, and "some day" gives an invalid date, whose NaN
    // fails the same comparison.
    expect(await scheduleLocalReminder('', 'Visit', Date.now() + 4000)).toBeNull();
    expect(await scheduleLocalReminder('', 'Visit', 'some day')).toBeNull();
  });
  it('scheduled here rings at the same time of day after a flight', async () => {
    vi.stubEnv('TZ', 'Asia/Kolkata');
    const app = await launchApp();
    const { scheduleLocalReminder } = await import('./push');
    const { scheduledReminders } = await import('@/platform/notifications');
    // 10:00 on 5 March of next year, so the reminder lies in the future whenever the test runs.
    const atTen = new Date(new Date().getFullYear() + 1, 2, 5, 10);
    await scheduleLocalReminder('Visit', 'Mehta & Co.', atTen, { data: { apptId: '7' } });
    vi.stubEnv('TZ', 'Asia/Hong_Kong');
    // The online event can follow right away.
    app.device.emit('app', 'foreground');
    // The second event queues behind the first and finds the reminder already carrying the new
    // zone offset, so it skips it.
    app.device.emit('app', 'foreground');
    // Ten o'clock is 04:30 UTC in Kolkata (+5:30) but 02:00 UTC in Hong Kong (+8), hence 2.5 hours
    // earlier.
    const at = new Date(atTen.getTime() - 2.5 * 3_600_000).toISOString();
    const moved = { action: 'schedule', at, body: 'Mehta & Co.' };
    await eventually(() => expect(app.device.log.at(-1)).toMatchObject(moved));
    await settled();
    const reminders = await scheduledReminders();
    // A single entry proves that the old reminder was cancelled, that the repeated event added
    // none, and that the caller's data survived.
    expect(reminders.map(({ data }) => data.apptId)).toEqual(['7']);
  });
});
