import { describe, expect, it } from 'vitest';

import { askedTab, offeredTabs, showTab } from './openTabs';

const rings = { category: 5, category_name: 'Rings' };

describe('the open tabs', () => {
  it('stay as they were left under a touch of the dock', () => {
    const arrived = askedTab({ tab: 'Shop', ...rings });
    expect(arrived).toMatchObject({ selected: 'shop', params: rings });
    const back = showTab(showTab(arrived, 'home'), 'shop');
    expect(back.open).toEqual([
      { key: 'shop', params: rings },
      { key: 'home', params: rings },
    ]);
    expect(showTab(back, 'home', {}).open).toEqual([
      { key: 'shop', params: rings },
      { key: 'home', params: {} },
    ]);
  });

  it.each([
    [{}, 'home', {}],
    [{ tab: 'cart', category: 0 }, 'wishlist', {}],
    [{ tab: 'wishlist', category: '', category_name: 'Rings' }, 'wishlist', {}],
  ])('%j asks for %s', (asked, selected, params) =>
    expect(askedTab(asked)).toMatchObject({ selected, params }),
  );

  it('are offered in the server’s order, without the cart', () => {
    const keys = (...of: string[]) =>
      offeredTabs(of.map((key) => ({ key, label: '' }))).map(({ key }) => key);
    expect([keys(), keys('more', 'cart', 'home'), keys('cart')]).toEqual([
      ['home', 'account'],
      ['more', 'home'],
      [],
    ]);
  });
});
