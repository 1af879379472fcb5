/*
 * Runs the live-event client against a sample shop server over real sockets. The server starts
 * first, because its URL must be in the mocked build info before `./live` and the storefront core
 * are imported. The tests share that server and the client's one socket, so each starts signed out
 * and drops its subscriptions at the end. Changing the token makes the client open, replace or
 * close the socket, and the tests wait for the event names that this produces.
 */
import { afterAll, afterEach, beforeEach, expect, it, vi } from 'vitest';

import { eventually } from '@test/eventually';

import { startShop } from '../../sample/server';

const shop = await startShop();
const site = { QUENZA_SERVER_ROOT: shop.url };
// `doMock` is not hoisted, unlike `mock`, so the factory can use the URL of the server started
// above.
vi.doMock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  packageId: 'com.quenza.customer',
  buildExtra: { servers: site },
}));
const { connectCustomerLive, customerSocket } = await import('./live');
const { setToken } = await import('./storefront/core');

const [mia, ravi] = shop.state.customers.map(({ id }) => id);
const signIn = (index: number) => setToken(shop.state.signIn(shop.state.customers[index]!));
const connections = () => shop.state.live?.engine.clientsCount;

let unsubscribes: (() => void)[] = [];
/**
 * A `pollMs` of 0 turns polling off, which leaves only socket events in `names()`.
 */
async function listen(pollMs = 30) {
  const listener = vi.fn();
  unsubscribes.push(await connectCustomerLive(listener, { pollMs }));
  return { listener, names: () => listener.mock.calls.map(([event]) => event) };
}
beforeEach(() => setToken(null));
afterEach(() => {
  for (const unsubscribe of unsubscribes) unsubscribe();
  unsubscribes = [];
});
afterAll(async () => {
  await setToken(null);
  await shop.close();
});

it('polls while signed out', async () => {
  const subscriber = await listen();
  const silent = await listen(0);
  await eventually(() => expect(subscriber.names().slice(0, 2)).toEqual(['poll', 'poll']));
  expect([silent.names(), customerSocket()]).toEqual([[], null]);
});

it('emits to all subscribers over one socket, and reconnects when the user changes', async () => {
  await signIn(0);
  const [one, two] = [await listen(0), await listen(0)];
  await eventually(() => expect(one.names()).toContain('live:ready'));
  expect(connections()).toBe(1);

  shop.state.emit(mia!, 'customer:status', { order: 5 });
  await eventually(() =>
    expect(two.listener).toHaveBeenCalledWith('customer:status', { order: 5 }),
  );
  expect(one.names()).toEqual(two.names());

  await setToken(null);
  expect(customerSocket()).toBeNull();
  await eventually(() => expect(connections()).toBe(0));

  await signIn(1);
  // Skips the first 'live:ready' and the status event, so this one must come from the second
  // user's socket.
  await eventually(() => expect(one.names().slice(2)).toEqual(['live:ready']));
  // Sent before ravi's event, so a leak from mia's old socket would raise the count below above 4.
  shop.state.emit(mia!, 'customer:status', { order: 6 });
  shop.state.emit(ravi!, 'customer:status', { order: 7 });
  await eventually(() =>
    expect(one.listener).toHaveBeenLastCalledWith('customer:status', { order: 7 }),
  );
  expect(one.names()).toHaveLength(4);
  expect(connections()).toBe(1);
});

it('polls while disconnected, and stops on reconnect', async () => {
  await signIn(0);
  const subscriber = await listen();
  const ready = () => subscriber.names().filter((event) => event === 'live:ready').length;
  await eventually(() => expect(ready()).toBe(1));
  const before = subscriber.names().length;
  // Closes the transport beneath the socket, which socket.io treats as a lost connection and
  // retries; `disconnect()` would stay closed.
  customerSocket()?.io.engine.close();
  await eventually(() =>
    expect(subscriber.names().slice(before, before + 2)).toEqual(['poll', 'poll']),
  );
  await eventually(() => expect(ready()).toBe(2));
  const after = subscriber.names().length;
  // Long enough for three 30 ms polls, had the timer survived the reconnect.
  await new Promise((done) => setTimeout(done, 100));
  expect(subscriber.names()).toHaveLength(after);
});
