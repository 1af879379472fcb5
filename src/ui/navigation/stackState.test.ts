import { describe, expect, it } from 'vitest';

import {
  push,
  replaceTop,
  resetTo,
  initialState,
  topEntry,
  pop,
  mergeParams,
  type NavState,
  type Params,
} from './stackState';

const stackOf = (...names: string[]) =>
  names
    .slice(1)
    .reduce<NavState>((state, name) => push(state, name), initialState(names[0] as string));
const names = ({ stack }: NavState) => stack.map(({ name }) => name).join(' ');

describe('push', () => {
  const circular: Params = {};
  circular.self = circular;
  it.each<[string, Params | undefined, Params | undefined, boolean]>([
    ['no params both times', undefined, {}, false],
    ['the same params', { id: 1, of: ['a'] }, { id: 1, of: ['a'] }, false],
    ['other params', { id: 1 }, { id: 2 }, true],
    ['the same in another order', { id: 1, tab: 'x' }, { tab: 'x', id: 1 }, true],
    ['circular params', circular, circular, true],
  ])('with %s', (_, first, second, pushes) => {
    const before = push(initialState('Splash'), 'Product', first);
    const after = push(before, 'Product', second);
    expect(after === before).toBe(!pushes);
    expect(after.stack).toHaveLength(pushes ? 3 : 2);
    expect(after.dir).toBe('forward');
  });

  it('pops back to the main screen and requests the tab', () => {
    const before = stackOf('Main', 'Search', 'Product', 'Compare');
    const after = push(before, 'Main', { tab: 'shop' });
    expect(names(after)).toBe('Main');
    expect(after.dir).toBe('back');
    expect(topEntry(after.stack).key).toBe(before.stack[0]?.key);
    expect(topEntry(after.stack).params).toEqual({ tab: 'shop', _tabReq: expect.any(Number) });

    const again = push(after, 'Main', { tab: 'shop' });
    expect(again.dir).toBe('none');
    expect(topEntry(again.stack).params._tabReq).not.toBe(topEntry(after.stack).params._tabReq);
  });

  it('pushes the main screen if it is absent, and ignores a repeat without params', () => {
    const main = stackOf('Login', 'Main');
    expect(names(main)).toBe('Login Main');
    expect(push(main, 'Main')).toBe(main);
  });
});

it('replaces, resets and pops, and never leaves the stack empty', () => {
  const two = stackOf('Splash', 'Login');
  expect(names(replaceTop(two, 'Login'))).toBe('Splash Login');
  expect(topEntry(replaceTop(two, 'Login').stack).key).not.toBe(topEntry(two.stack).key);
  expect(names(replaceTop(initialState('Splash'), 'Main'))).toBe('Main');
  expect(names(resetTo('Main'))).toBe('Main');
  expect(pop(two)).toMatchObject({ dir: 'back', stack: [{ name: 'Splash' }] });
  expect(names(pop(pop(two)))).toBe('Splash');
});

it('changes the params of the top screen only', () => {
  const before = push(initialState('Main'), 'Product', { id: 1, tab: 'story' });
  const after = mergeParams(before, { tab: 'price' });
  expect(topEntry(after.stack)).toEqual({
    ...topEntry(before.stack),
    params: { id: 1, tab: 'price' },
  });
  expect(after.stack[0]).toBe(before.stack[0]);
});
