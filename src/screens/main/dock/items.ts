/*
 * Turns the configured tabs into dock items with icons and divides them into a left and a right
 * side. Keys without a dock item are dropped before the four are counted, so they take no slot.
 */
import type { TabEntry } from '@/context/config/types';
import type { IconName } from '@/ui/Icon';

export interface DockItem extends TabEntry {
  icon: IconName;
}

/** The tabs that the dock can show. */
export const DOCK_ITEMS: readonly DockItem[] = [
  { key: 'home', label: 'Home', icon: 'home-outline' },
  { key: 'shop', label: 'Collection', icon: 'bag-handle-outline' },
  { key: 'orders', label: 'Orders', icon: 'cube-outline' },
  { key: 'wishlist', label: 'Wishlist', icon: 'heart-outline' },
  { key: 'account', label: 'Account', icon: 'person-outline' },
  { key: 'cart', label: 'Cart', icon: 'cart-outline' },
  { key: 'search', label: 'Search', icon: 'search-outline' },
  { key: 'offers', label: 'Offers', icon: 'pricetag-outline' },
  { key: 'notifications', label: 'Alerts', icon: 'notifications-outline' },
  { key: 'exhibition', label: 'Exhibition', icon: 'sparkles-outline' },
  { key: 'more', label: 'More', icon: 'grid-outline' },
];

const dockItem = (key: string) => DOCK_ITEMS.find((item) => item.key === key);

/**
 * An empty list falls back to `DOCK_ITEMS`, whose order therefore decides the default tabs: the
 * first four. A configured label wins unless it is empty.
 */
function itemsFor(tabs: readonly TabEntry[]): readonly DockItem[] {
  if (!tabs.length) return DOCK_ITEMS;
  return tabs.flatMap(({ key, label }) => {
    const known = dockItem(key);
    return known ? { ...known, label: label || known.label } : [];
  });
}

/** Splits up to four tabs around the centre button; the contact button replaces the last. */
export function dockSides(tabs: readonly TabEntry[], withContact: boolean) {
  // Four items give two on each side, or two and one with the contact button. Three give two and
  // one either way, so there the contact button displaces nothing.
  const items = itemsFor(tabs).slice(0, 4);
  const half = Math.ceil(items.length / 2);
  return { left: items.slice(0, half), right: items.slice(half, half + (withContact ? 1 : 2)) };
}
