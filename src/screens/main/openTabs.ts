/** Which tabs are open, and which of them is shown. */
import { cartRemoved } from '@/context/shopping/cart';
import type { TabEntry } from '@/context/types';
import type { Params } from '@/ui/navigation/nav';

export interface OpenTab {
  key: string;
  params: Params;
}

/** Tabs stay open as they were left, in the order in which they were first shown. */
export interface OpenTabs {
  selected: string;
  /** What the last switch handed over; a touch of the dock leaves it as it is. */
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

export function tabKey(name: unknown): string {
  const key = String(name || 'home').toLowerCase();
  return cartRemoved() && key === 'cart' ? 'wishlist' : key;
}

export function showTab({ open, params: last }: OpenTabs, name: unknown, params = last): OpenTabs {
  const key = tabKey(name);
  const shown = { key, params };
  const isOpen = open.some((tab) => tab.key === key);
  return {
    selected: key,
    params,
    open: isOpen ? open.map((tab) => (tab.key === key ? shown : tab)) : [...open, shown],
  };
}

const NONE: OpenTabs = { selected: 'home', params: {}, open: [] };

/** What the route asks for, on top of the tabs that are open. */
export const askedTab = ({ tab, category, category_name }: MainParams, tabs = NONE): OpenTabs =>
  showTab(tabs, tab, category ? { category, category_name } : {});

const FALLBACK = [
  { key: 'home', label: 'Home' },
  { key: 'account', label: 'Account' },
];

export const offeredTabs = (tabs: readonly TabEntry[]): readonly TabEntry[] =>
  (tabs.length ? tabs : FALLBACK).filter(({ key }) => !(cartRemoved() && key === 'cart'));
