import { beforeEach, expect, test, vi } from 'vitest';

import { resetDevice } from './device';
import { clearDeviceStorage, deviceStorage } from './deviceStorage';
import { keyValue } from './store';

beforeEach(resetDevice);

const chatPosition = deviceStorage.fabPosition.of('qv_fab_chat');

test.each([
  ['invalid JSON', deviceStorage.recentSearches, '["ring"', null],
  ['the wrong shape', deviceStorage.recentSearches, '{"0":"ring"}', null],
  ['a list with non-strings', deviceStorage.recentSearches, '["ring",null,5]', ['ring']],
  ['a position without numbers', chatPosition, '{"x":"1","y":2}', null],
  ['half a position', chatPosition, '{"x":-12}', null],
  ['a position', chatPosition, '{"x":-1,"y":-2}', { x: -1, y: -2 }],
  ['a list for a record', deviceStorage.appearance, '[]', null],
  ['null', deviceStorage.usageSession, 'null', null],
])('reads %s', async (_, entry, stored, value) => {
  await keyValue.setItem(entry.name, stored);
  expect(await entry.read()).toEqual(value);
});

test('round-trips a value under its own key', async () => {
  await deviceStorage.translations.of('hi').write({ Ring: 'अंगूठी' });
  expect(await deviceStorage.translations.of('hi').read()).toEqual({ Ring: 'अंगूठी' });
  expect(await deviceStorage.translations.of('th').read()).toBeNull();
  expect(__device.read('qv_tr2_hi')).toBe('{"Ring":"अंगूठी"}');
});

test('storage errors are swallowed, and reads return null', async () => {
  const fail = () => Promise.reject(new Error('full'));
  vi.spyOn(keyValue, 'getItem').mockImplementation(fail);
  vi.spyOn(keyValue, 'setItem').mockImplementation(fail);
  vi.spyOn(keyValue, 'removeItem').mockImplementation(fail);
  await deviceStorage.language.write('hi');
  await deviceStorage.cart.remove();
  expect([await deviceStorage.language.read(), await deviceStorage.cart.read()]).toEqual([
    null,
    null,
  ]);
});

test('sign-out clears session entries and leaves device entries', async () => {
  await deviceStorage.errorQueue.write([{ id: 1 }]);
  await deviceStorage.language.write('hi');
  await clearDeviceStorage('sign-out');
  expect(await keyValue.getAllKeys()).toEqual(['qv_lang']);
});
