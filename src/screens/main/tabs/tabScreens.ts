import type { ComponentType } from 'react';

import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { AccountTab } from './AccountTab';
import { GenericTab } from './GenericTab';
import { HomeTab } from './HomeTab';
import { LaterTab } from './LaterTab';

export type TabPage = ComponentType<MainTabProps>;

const here = (page: TabPage) => () => Promise.resolve(page);

/** The tabs that have a page; each is loaded when it is first shown. */
const pages: Record<string, () => Promise<TabPage>> = {
  home: here(HomeTab),
  account: here(AccountTab),
  shop: () => import('@/screens/catalogue').then(({ tabs }) => tabs.shop()),
  wishlist: () => import('@/screens/catalogue').then(({ tabs }) => tabs.wishlist()),
  orders: here(LaterTab),
  search: here(LaterTab),
  exhibition: here(LaterTab),
  more: here(LaterTab),
};

export const loadTab = (key: string): Promise<TabPage> =>
  Object.hasOwn(pages, key) ? (pages[key] as () => Promise<TabPage>)() : here(GenericTab)();
