import { beforeEach, expect, test, vi } from 'vitest';

import { resetDevice } from './device';
import { clearDeviceStorage, deviceStorage } from './deviceStorage';
import { keyValue } from './store';

beforeEach(resetDevice);

test.each([
  ['invalid JSON', 'recentSearches', '["ring"', null],
  ['the wrong shape', 'recentSearches', '{"0":"ring"}', null],
  ['a list with non-strings', 'recentSearches', '["ring",null,5]', ['ring']],
  ['a position without numbers', 'chatPosition', '{"x":"1","y":2}', null],
  ['a position', 'chatPosition', '{"x":-1,"y":-2}', { x: -1, y: -2 }],
  ['a list for a record', 'appearance', '[]', null],
  ['null', 'usageSession', 'null', null],
] as const)('reads %s', async (_, entry, stored, value) => {
  await keyValue.setItem(deviceStorage[entry].name, stored);
  expect(await deviceStorage[entry].read()).toEqual(value);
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
