/*
 * Checks the state of the mounted tabs: which one is selected, which params each holds, and in
 * what order they stay. The last test covers the list of tabs on offer.
 */
import { describe, expect, it } from 'vitest';

import { tabsForParams, availableTabs, showTab } from './openTabs';

const rings = { category: 5, category_name: 'Rings' };

describe('the open tabs', () => {
  it('keep their params when selected from the dock', () => {
    const initial = tabsForParams({ tab: 'Shop', ...rings });
    expect(initial).toMatchObject({ selected: 'shop', params: rings });
    const back = showTab(showTab(initial, 'home'), 'shop');
    // Going back to the shop replaces its entry in place, so the mounting order stays shop, home.
    // Home took over the last params because none were passed.
    expect(back.open).toEqual([
      { key: 'shop', params: rings },
      { key: 'home', params: rings },
    ]);
    // Explicit params, even empty ones, replace those of the named tab only.
    expect(showTab(back, 'home', {}).open).toEqual([
      { key: 'shop', params: rings },
      { key: 'home', params: {} },
    ]);
  });

  // A category of 0 or '' counts as none, and its name is dropped with it.
  it.each([
    [{}, 'home', {}],
    [{ tab: 'cart', category: 0 }, 'wishlist', {}],
    [{ tab: 'wishlist', category: '', category_name: 'Rings' }, 'wishlist', {}],
  ])('%j selects %s', (routeParams, selected, params) =>
    expect(tabsForParams(routeParams)).toMatchObject({ selected, params }),
  );

  it('are listed in the server’s order, without the cart', () => {
    const keys = (...of: string[]) =>
      availableTabs(of.map((key) => ({ key, label: '' }))).map(({ key }) => key);
    expect([keys(), keys('more', 'cart', 'home'), keys('cart')]).toEqual([
      ['home', 'account'],
      ['more', 'home'],
      [],
    ]);
  });
});
