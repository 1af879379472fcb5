import { expect, it, vi } from 'vitest';

import { secure } from '@/platform/secureStore';
import { keyValue } from '@/platform/store';

import { createCredential, secretStorage } from './credentials';
import { withDeadline } from './deadline';

vi.mock('@/config', () => ({
  API_BASE: 'a',
  ERP_BASE: 'e',
  HRM_BASE: 'h',
  ONBOARDING_BASE: 'o',
  WEB_CCODE: '',
  IS_WEB_PREVIEW: false,
}));

it.each([
  ['qv_token', '0061007c'],
  ['qv_erp_token', '0065007c'],
  ['hrm_erp_bio', '0068007c'],
  ['qv_onboarding_hrm', '006f007c'],
])('keeps %s for its own server', async (name, scope) => {
  await secretStorage.setItem(name, 'x');
  expect(await secure.getItem(`${name}.secure-v1.${scope}`)).toBe('x');
  await secretStorage.multiRemove([name]);
  expect(await secretStorage.getItem(name)).toBeNull();
});

it('moves a credential out of the plain store, the empty one too', async () => {
  await keyValue.setItem('qv_token', '');
  expect([
    await secretStorage.getItem('qv_token'),
    await secretStorage.getItem('qv_token'),
  ]).toEqual(['', '']);
  expect(await keyValue.getItem('qv_token')).toBeNull();
});

it('keeps who signed in while the stored credential was read', async () => {
  await secretStorage.setItem('qv_token', 'old');
  const credential = createCredential('qv_token');
  const loading = credential.load();
  credential.hold('new');
  expect([await loading, credential.get()]).toEqual(['new', 'new']);
});

it('gives a task its time, then stops it', async () => {
  vi.useFakeTimers();
  expect(await withDeadline(() => 5)).toBe(5);
  await expect(
    withDeadline(() => {
      throw new Error('at once');
    }),
  ).rejects.toThrow('at once');
  expect(vi.getTimerCount()).toBe(0);

  const endless = vi.fn(
    (signal: AbortSignal) =>
      new Promise((_, fail) => signal.addEventListener('abort', () => fail(new Error('stopped')))),
  );
  const end = expect(withDeadline(endless)).rejects.toMatchObject({
    name: 'TimeoutError',
    message: 'The request timed out. Please try again.',
  });
  await vi.advanceTimersByTimeAsync(29_999);
  expect(endless.mock.calls[0]?.[0].aborted).toBe(false);
  await vi.advanceTimersByTimeAsync(1);
  await end;
  vi.useRealTimers();
});
