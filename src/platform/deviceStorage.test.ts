import { beforeEach, expect, test, vi } from 'vitest';

import { resetDevice } from './device';
import { clearDeviceStorage, deviceStorage } from './deviceStorage';
import { keyValue } from './store';

beforeEach(resetDevice);

test.each([
  ['no JSON', 'recentSearches', '["ring"', null],
  ['another shape', 'recentSearches', '{"0":"ring"}', null],
  ['a list with strangers', 'recentSearches', '["ring",null,5]', ['ring']],
  ['a place without numbers', 'chatPlace', '{"x":"1","y":2}', null],
  ['a place', 'chatPlace', '{"x":-1,"y":-2}', { x: -1, y: -2 }],
  ['a list for a record', 'appearance', '[]', null],
  ['null', 'usageSession', 'null', null],
] as const)('reads %s', async (_, row, stored, value) => {
  await keyValue.setItem(deviceStorage[row].name, stored);
  expect(await deviceStorage[row].read()).toEqual(value);
});

test('writes what it reads, under the name of each', async () => {
  await deviceStorage.translations.of('hi').write({ Ring: 'अंगूठी' });
  expect(await deviceStorage.translations.of('hi').read()).toEqual({ Ring: 'अंगूठी' });
  expect(await deviceStorage.translations.of('th').read()).toBeNull();
  expect(__device.read('qv_tr2_hi')).toBe('{"Ring":"अंगूठी"}');
});

test('a store that fails leaves the caller with its default', async () => {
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

test('signing out takes what is of the session and leaves what is of the device', async () => {
  await deviceStorage.errorQueue.write([{ id: 1 }]);
  await deviceStorage.language.write('hi');
  await clearDeviceStorage('sign-out');
  expect(await keyValue.getAllKeys()).toEqual(['qv_lang']);
});
