/*
 * Checks how route params select a tab and its params, and which tabs are listed.
 */
import { describe, expect, it } from 'vitest';

import { availableTabs, tabForParams } from './selectedTab';

const rings = { category: 5, category_name: 'Rings' };

describe('the tabs', () => {
  // `String()` would throw on the object with a `toString` of 1; here a tab that isn't text
  // selects home.
  it.each([
    [{ tab: 'Shop', ...rings }, 'shop', rings],
    [{ tab: { toString: 1 }, category: {} }, 'home', {}],
    [{}, 'home', {}],
    [{ tab: 'cart', category: 0 }, 'wishlist', {}],
    [{ tab: 'wishlist', category: '', category_name: 'Rings' }, 'wishlist', {}],
  ])('%j selects %s', (routeParams, key, params) =>
    expect(tabForParams(routeParams)).toEqual({ key, params }),
  );

  it('are listed in the server’s order, without the cart', () => {
    const keys = (...of: string[]) =>
      availableTabs(of.map((key) => ({ key, label: '' }))).map(({ key }) => key);
    // No tabs bring the fallback, but a list of only the cart stays empty: the fallback is chosen
    // before the cart is filtered out.
    expect([keys(), keys('more', 'cart', 'home'), keys('cart')]).toEqual([
      ['home', 'account'],
      ['more', 'home'],
      [],
    ]);
  });
});
