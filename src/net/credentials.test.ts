/*
 * Checks where secrets are stored, how a token store settles a race, and when a deadline aborts
 * its task. The storage tests share `secure` and `keyValue`, so their order matters: the migration
 * test needs `qv_token` absent from the secure store, and the scope test before it removes that
 * key.
 */
import { expect, it, vi } from 'vitest';

import { secure } from '@/platform/secureStore';
import { keyValue } from '@/platform/store';

import { createTokenStore, secretStorage } from './credentials';
import { withDeadline } from './deadline';

// Vitest hoists this above the imports. One-letter bases keep scopes short: "a|" is 0061 007c in
// hex.
vi.mock('@/config', () => ({
  API_BASE: 'a',
  ERP_BASE: 'e',
  HRM_BASE: 'h',
  ONBOARDING_BASE: 'o',
  WEB_CCODE: '',
  IS_WEB_PREVIEW: false,
}));

// The last name contains both "onboarding" and "hrm"; the first check wins.
it.each([
  ['qv_token', '0061007c'],
  ['qv_erp_token', '0065007c'],
  ['hrm_erp_bio', '0068007c'],
  ['qv_onboarding_hrm', '006f007c'],
])('scopes %s to its own server', async (name, scope) => {
  await secretStorage.setItem(name, 'x');
  expect(await secure.getItem(`${name}.secure-v1.${scope}`)).toBe('x');
  await secretStorage.multiRemove([name]);
  expect(await secretStorage.getItem(name)).toBeNull();
});

// The second read finds the migrated copy, since '' is not null and counts as stored.
it('migrates a token out of the plain store, even an empty one', async () => {
  await keyValue.setItem('qv_token', '');
  expect([
    await secretStorage.getItem('qv_token'),
    await secretStorage.getItem('qv_token'),
  ]).toEqual(['', '']);
  expect(await keyValue.getItem('qv_token')).toBeNull();
});

it('keeps a token that was set while the persisted one was loading', async () => {
  await secretStorage.setItem('qv_token', 'old');
  const tokenStore = createTokenStore('qv_token');
  const loading = tokenStore.load();
  // This raises the version while `load` is still waiting, so the "old" it then reads is
  // discarded.
  tokenStore.set('new');
  expect([await loading, tokenStore.get()]).toEqual(['new', 'new']);
});

it('aborts a task when its deadline passes', async () => {
  vi.useFakeTimers();
  expect(await withDeadline(() => 5)).toBe(5);
  await expect(
    withDeadline(() => {
      throw new Error('at once');
    }),
  ).rejects.toThrow('at once');
  // Neither the result nor the synchronous throw may leave a timer behind.
  expect(vi.getTimerCount()).toBe(0);

  const endless = vi.fn(
    (signal: AbortSignal) =>
      new Promise((_, reject) =>
        signal.addEventListener('abort', () => reject(new Error('stopped'))),
      ),
  );
  // The expectation is attached before the clock moves, so the rejection never goes unhandled.
  const rejection = expect(withDeadline(endless)).rejects.toMatchObject({
    name: 'TimeoutError',
    message: 'The request timed out. Please try again.',
  });
  await vi.advanceTimersByTimeAsync(29_999);
  expect(endless.mock.calls[0]?.[0].aborted).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  await rejection;
  vi.useRealTimers();
});
