/** Which tab is selected, and with which params. */
import type { TabEntry } from '@/context/config/types';
import { cartRemoved } from '@/context/shopping/cart';
import { asId, asText } from '@/net/reading';
import type { Params } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';

interface SelectedTab {
  key: string;
  /** What the last switch passed; a dock press doesn't change it. */
  params: Params;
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
  const key = (asText(name) || 'home').toLowerCase();
  return cartRemoved() && key === 'cart' ? 'wishlist' : key;
}

/** The tab that the route's params ask for. */
export function tabForParams({ tab, category, category_name }: ScreenProps<'Main'>): SelectedTab {
  const id = asId(category);
  return {
    key: routeKey(tab),
    params: id ? { category: id, category_name: asText(category_name) } : {},
  };
}

const FALLBACK = [
  { key: 'home', label: 'Home' },
  { key: 'account', label: 'Account' },
];

export const availableTabs = (tabs: readonly TabEntry[]): readonly TabEntry[] =>
  (tabs.length ? tabs : FALLBACK).filter(({ key }) => !(cartRemoved() && key === 'cart'));
