/*
 * Keeps one value per user id in a map held through `shopData`, creating it on first access, and
 * turns hour offsets into ISO times on the shop's clock.
 */
import type { Customer } from '../data/people';
import { shopData, type ShopState } from '../state';

/** Like `shopData`, but with separate state for each user. */
export function userData<T>(create: (shop: ShopState, user: Customer) => T) {
  const all = shopData(() => new Map<number, T>());
  return (shop: ShopState, user: Customer): T => {
    // Tests with `has` instead of the value, so a `create` that returns null or undefined still
    // runs once per user.
    if (!all(shop).has(user.id)) all(shop).set(user.id, create(shop, user));
    return all(shop).get(user.id) as T;
  };
}

export const hoursAgo = (shop: ShopState, hours: number) =>
  new Date(shop.now() - hours * 3_600_000).toISOString();
