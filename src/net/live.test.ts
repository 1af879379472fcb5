import { afterAll, afterEach, beforeEach, expect, it, vi } from 'vitest';

import { startShop } from '../../sample/server';

const shop = await startShop();
const site = { QUENZA_SERVER_ROOT: shop.url };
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

/** A busy machine takes its time. */
const soon = (check: () => void) => vi.waitFor(check, { timeout: 4500, interval: 5 });

let stop: (() => void)[] = [];
async function listen(pollMs = 30) {
  const heard = vi.fn();
  stop.push(await connectCustomerLive(heard, { pollMs }));
  return { heard, names: () => heard.mock.calls.map(([event]) => event) };
}
beforeEach(() => setToken(null));
afterEach(() => {
  for (const end of stop) end();
  stop = [];
});
afterAll(async () => {
  await setToken(null);
  await shop.close();
});

it('asks each page to look for itself while nobody is signed in', async () => {
  const page = await listen();
  const silent = await listen(0);
  await soon(() => expect(page.names().slice(0, 2)).toEqual(['poll', 'poll']));
  expect([silent.names(), customerSocket()]).toEqual([[], null]);
});

it('tells all pages over one connection, and stays in step with who is signed in', async () => {
  await signIn(0);
  const [one, two] = [await listen(0), await listen(0)];
  await soon(() => expect(one.names()).toContain('live:ready'));
  expect(connections()).toBe(1);

  shop.state.emit(mia!, 'customer:status', { order: 5 });
  await soon(() => expect(two.heard).toHaveBeenCalledWith('customer:status', { order: 5 }));
  expect(one.names()).toEqual(two.names());

  await setToken(null);
  expect(customerSocket()).toBeNull();
  await soon(() => expect(connections()).toBe(0));

  await signIn(1);
  await soon(() => expect(one.names().slice(2)).toEqual(['live:ready']));
  shop.state.emit(mia!, 'customer:status', { order: 6 });
  shop.state.emit(ravi!, 'customer:status', { order: 7 });
  await soon(() => expect(one.heard).toHaveBeenLastCalledWith('customer:status', { order: 7 }));
  expect(one.names()).toHaveLength(4);
  expect(connections()).toBe(1);
});

it('polls while the line is down, until it is back', async () => {
  await signIn(0);
  const page = await listen();
  const ready = () => page.names().filter((event) => event === 'live:ready').length;
  await soon(() => expect(ready()).toBe(1));
  const before = page.names().length;
  customerSocket()?.io.engine.close();
  await soon(() => expect(page.names().slice(before, before + 2)).toEqual(['poll', 'poll']));
  await soon(() => expect(ready()).toBe(2));
  const after = page.names().length;
  await new Promise((done) => setTimeout(done, 100));
  expect(page.names()).toHaveLength(after);
});
