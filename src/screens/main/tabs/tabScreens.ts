/*
 * Maps a tab's key to a function that resolves to its component. The home module is imported at
 * the top, while the other screens' modules are imported on demand. Keys without a loader, such as
 * "offers", get the generic placeholder.
 */
import type { ComponentType } from 'react';

import { tabs as homeTabs } from '@/screens/home';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { GenericTab } from './GenericTab';

type TabComponent = ComponentType<MainTabProps>;

const bundled = (component: TabComponent) => () => Promise.resolve(component);

/** Each tab's screen is loaded when it is first shown. */
const loaders: Record<string, () => Promise<TabComponent>> = {
  account: () => import('@/screens/account').then(({ tabs }) => tabs.account()),
  home: homeTabs.home,
  shop: () => import('@/screens/catalogue').then(({ tabs }) => tabs.shop()),
  wishlist: () => import('@/screens/wishlists').then(({ tabs }) => tabs.wishlist()),
  orders: () => import('@/screens/orders').then(({ tabs }) => tabs.orders()),
  cart: () => import('@/screens/orders').then(({ tabs }) => tabs.cart()),
  search: () => import('@/screens/catalogue').then(({ tabs }) => tabs.search()),
  exhibition: homeTabs.exhibition,
  more: homeTabs.more,
};

/**
 * The own-property check keeps a key such as "constructor" from finding an inherited function; it
 * gets the placeholder instead.
 */
export const loadTab = (key: string): Promise<TabComponent> =>
  Object.hasOwn(loaders, key)
    ? (loaders[key] as () => Promise<TabComponent>)()
    : bundled(GenericTab)();
