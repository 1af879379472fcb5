/** Which tabs are mounted, and which is selected. */
import type { TabEntry } from '@/context/config/types';
import { cartRemoved } from '@/context/shopping/cart';
import type { Params } from '@/ui/navigation/nav';

export interface OpenTab {
  key: string;
  params: Params;
}

/** Tabs stay mounted, in the order in which they were first shown. */
export interface OpenTabs {
  selected: string;
  /** The params of the last switch; a dock press doesn't change them. */
  params: Params;
  open: readonly OpenTab[];
}

/** The params of the route `Main`. */
export interface MainParams {
  tab?: string;
  category?: string | number;
  category_name?: string;
  /** Changes with each return to a main screen that was already open. */
  _tabReq?: number;
}

export function routeKey(name: unknown): string {
  const key = String(name || 'home').toLowerCase();
  return cartRemoved() && key === 'cart' ? 'wishlist' : key;
}

export function showTab({ open, params: last }: OpenTabs, name: unknown, params = last): OpenTabs {
  const key = routeKey(name);
  const selectedTab = { key, params };
  const isOpen = open.some((tab) => tab.key === key);
  return {
    selected: key,
    params,
    open: isOpen
      ? open.map((tab) => (tab.key === key ? selectedTab : tab))
      : [...open, selectedTab],
  };
}

const INITIAL: OpenTabs = { selected: 'home', params: {}, open: [] };

/** Applies the route's params to the open tabs. */
export const tabsForParams = (
  { tab, category, category_name }: MainParams,
  tabs = INITIAL,
): OpenTabs => showTab(tabs, tab, category ? { category, category_name } : {});

const FALLBACK = [
  { key: 'home', label: 'Home' },
  { key: 'account', label: 'Account' },
];

export const availableTabs = (tabs: readonly TabEntry[]): readonly TabEntry[] =>
  (tabs.length ? tabs : FALLBACK).filter(({ key }) => !(cartRemoved() && key === 'cart'));
