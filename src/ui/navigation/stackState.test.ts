import { describe, expect, it } from 'vitest';

import {
  opened,
  replaced,
  restarted,
  startAt,
  topOf,
  wentBack,
  withParams,
  type NavState,
  type Params,
} from './stackState';

const open = (...names: string[]) =>
  names
    .slice(1)
    .reduce<NavState>((state, name) => opened(state, name), startAt(names[0] as string));
const names = ({ stack }: NavState) => stack.map(({ name }) => name).join(' ');

describe('opening a page', () => {
  const loop: Params = {};
  loop.self = loop;
  it.each<[string, Params | undefined, Params | undefined, boolean]>([
    ['nothing both times', undefined, {}, false],
    ['the same params', { id: 1, of: ['a'] }, { id: 1, of: ['a'] }, false],
    ['other params', { id: 1 }, { id: 2 }, true],
    ['the same in another order', { id: 1, tab: 'x' }, { tab: 'x', id: 1 }, true],
    ['params that no text can hold', loop, loop, true],
  ])('with %s', (_, first, second, opens) => {
    const before = opened(startAt('Splash'), 'Product', first);
    const after = opened(before, 'Product', second);
    expect(after === before).toBe(!opens);
    expect(after.stack).toHaveLength(opens ? 3 : 2);
    expect(after.dir).toBe('forward');
  });

  it('returns to the main page that is open, and asks it for the tab', () => {
    const before = open('Main', 'Search', 'Product', 'Compare');
    const after = opened(before, 'Main', { tab: 'shop' });
    expect(names(after)).toBe('Main');
    expect(after.dir).toBe('back');
    expect(topOf(after.stack).key).toBe(before.stack[0]?.key);
    expect(topOf(after.stack).params).toEqual({ tab: 'shop', _tabReq: expect.any(Number) });

    const again = opened(after, 'Main', { tab: 'shop' });
    expect(again.dir).toBe('none');
    expect(topOf(again.stack).params._tabReq).not.toBe(topOf(after.stack).params._tabReq);
  });

  it('opens the main page where there is none, and leaves it alone when nothing is asked', () => {
    const main = open('Login', 'Main');
    expect(names(main)).toBe('Login Main');
    expect(opened(main, 'Main')).toBe(main);
  });
});

it('replaces, restarts, goes back, and never ends up without a page', () => {
  const two = open('Splash', 'Login');
  expect(names(replaced(two, 'Login'))).toBe('Splash Login');
  expect(topOf(replaced(two, 'Login').stack).key).not.toBe(topOf(two.stack).key);
  expect(names(replaced(startAt('Splash'), 'Main'))).toBe('Main');
  expect(names(restarted('Main'))).toBe('Main');
  expect(wentBack(two)).toMatchObject({ dir: 'back', stack: [{ name: 'Splash' }] });
  expect(names(wentBack(wentBack(two)))).toBe('Splash');
});

it('changes the params of the open page only', () => {
  const before = opened(startAt('Main'), 'Product', { id: 1, tab: 'story' });
  const after = withParams(before, { tab: 'price' });
  expect(topOf(after.stack)).toEqual({
    ...topOf(before.stack),
    params: { id: 1, tab: 'price' },
  });
  expect(after.stack[0]).toBe(before.stack[0]);
});
