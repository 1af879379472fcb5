/*
 * Checks the rows of `kept` against the simulated device's store: what they make of damaged
 * values, the names they write under, and what remains after a failure or a sign-out.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { resetDevice } from './device';
import { clearKept, kept } from './kept';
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
  // Written past the row, whose own `write` would turn the text into valid JSON.
  await keyValue.setItem(kept[row].name, stored);
  expect(await kept[row].read()).toEqual(value);
});

test('writes what it reads, under the name of each', async () => {
  await kept.translations.of('hi').write({ Ring: 'अंगूठी' });
  expect(await kept.translations.of('hi').read()).toEqual({ Ring: 'अंगूठी' });
  expect(await kept.translations.of('th').read()).toBeNull();
  // The raw entry shows the full name, "qv_tr2_" plus "hi", and the JSON text.
  expect(__device.read('qv_tr2_hi')).toBe('{"Ring":"अंगूठी"}');
});

test('a store that fails leaves the caller with its default', async () => {
  const fail = () => Promise.reject(new Error('full'));
  // The rows look up these methods on `keyValue` at the time of the call, so the spies reach rows
  // that were built on import.
  vi.spyOn(keyValue, 'getItem').mockImplementation(fail);
  vi.spyOn(keyValue, 'setItem').mockImplementation(fail);
  vi.spyOn(keyValue, 'removeItem').mockImplementation(fail);
  // A rejection from `write` or `remove` would fail the test here.
  await kept.language.write('hi');
  await kept.cart.remove();
  expect([await kept.language.read(), await kept.cart.read()]).toEqual([null, null]);
});

test('signing out takes what is of the session and leaves what is of the device', async () => {
  await kept.errorQueue.write([{ id: 1 }]);
  await kept.language.write('hi');
  await clearKept('sign-out');
  // `language` names no occasion for clearing, so it counts as "never".
  expect(await keyValue.getAllKeys()).toEqual(['qv_lang']);
});
