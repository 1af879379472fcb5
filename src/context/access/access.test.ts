/*
 * Checks how access answers are read and how they are fetched around a change of user or a lost
 * connection. The first tables feed plain responses to readAccess and withRules. The other tests
 * start watchUser, sign users in through the session store and look at the resulting stores, so
 * each has to unsubscribe at its end.
 */
import { describe, expect, it, vi } from 'vitest';

import { api } from '@/net/storefront';

import { access, readAccess, withRules } from './access';
import { overrides } from './overrides';
import { session } from '../session/session';
import { refreshAccess, watchUser } from '../session/sessionEffects';

describe('customer access', () => {
  // The nested gp_show beats a top-level field, a null still counts as present, and no price field
  // at all gives null.
  it.each([
    [{ gp_show: 0 }, false],
    [{ access: { gp_show: '1' }, price_show: 0 }, true],
    [{ access: [], price_show: '0' }, false],
    [{ can_see_prices: null }, true],
    [{}, null],
  ])('prices with %j: %s', (response, price) => expect(readAccess(response).price).toBe(price));

  // An empty allowed list still puts the disabled keys into force; a missing list or an
  // administrator's flag lifts them.
  it.each([
    [{ allowed: ['catalogue'], disabled: ['proforma'] }, false],
    [{ allowed: [], disabled: ['proforma'] }, false],
    [{ disabled: ['proforma'] }, true],
    [{ allowed: [], disabled: ['proforma'], is_admin: 1 }, true],
    [{ allowed: [], disabled: ['proforma'], is_admin: '0' }, false],
  ])('an entry with %j: %s', (response, allowed) => {
    const { can } = withRules(readAccess(response));
    expect([can('proforma'), can('stock'), can('')]).toEqual([allowed, true, true]);
  });

  it("ignores the previous user's, when it arrives late", async () => {
    // Lets the test answer the first user's requests after the second has signed in.
    let respond!: (response: object) => void;
    const late = new Promise<object>((resolve) => (respond = resolve));
    for (const method of ['myAccess', 'myAppAccess'] as const) {
      // Only the first call gets the late answer. Later ones never settle, so nothing else can
      // fill the stores.
      vi.spyOn(api, method)
        .mockReturnValueOnce(late)
        .mockReturnValue(new Promise(() => {}));
    }
    const unsubscribe = watchUser();
    for (const id of [1, 2]) session.patch({ user: { id }, side: 'customer' });
    respond({ success: true, is_admin: 1, gp_show: 1, screens: { Compare: false } });
    await late;
    expect(access.get()).toMatchObject({ isAdmin: false, price: null });
    expect(overrides.get().screens).toEqual({});
    unsubscribe();
  });
});

it('hides prices within two seconds of a failed request', async () => {
  // Fake timers must be in place before watchUser schedules its retry.
  vi.useFakeTimers();
  const lost = { success: false, _network: true };
  const myAccess = vi.spyOn(api, 'myAccess').mockResolvedValueOnce(lost);
  myAccess.mockResolvedValue({ success: true, gp_show: 0 });
  const myAppAccess = vi.spyOn(api, 'myAppAccess').mockResolvedValue({ success: true });
  const unsubscribe = watchUser();
  session.patch({ user: { id: 3 }, side: 'customer' });
  // Lets the pending promises settle without moving the clock.
  await vi.advanceTimersByTimeAsync(0);
  expect(access.get().price).toBeNull();
  await vi.advanceTimersByTimeAsync(2000);
  expect(access.get().price).toBe(false);
  await vi.advanceTimersByTimeAsync(600_000);
  const callCounts = () => [myAccess, myAppAccess].map((method) => method.mock.calls.length);
  // Only the request that failed was repeated, and ten quiet minutes cause no further calls.
  expect(callCounts()).toEqual([2, 1]);
  // Back in the app after more than ten minutes.
  refreshAccess();
  // The second call straight after the first must not ask again.
  refreshAccess();
  expect(callCounts()).toEqual([3, 2]);
  unsubscribe();
  vi.useRealTimers();
});
