/** What the store lets the signed-in person see: trade prices, and entries of the menus. */
import { createStore, useStore } from '@/lib/store';
import { asFlag, asList, asRecord, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';

import { identity } from '../session/session';
import type { MyAccessState } from '../types';

type Rights = Pick<MyAccessState, 'allowed' | 'disabled' | 'isAdmin' | 'price'>;

const NOBODY: Rights = { allowed: null, disabled: [], isAdmin: false, price: null };

const PRICE_FIELDS = ['gp_show', 'price_show', 'can_see_prices', 'prices'];

/** The first field that the answer holds at all decides. */
function mayseePrices(answer: Fields): boolean | null {
  const places = [{ gp_show: asRecord(answer.access).gp_show }, answer];
  for (const place of places) {
    const field = PRICE_FIELDS.find((name) => (place as Fields)[name] !== undefined);
    if (field) return ![false, 0, '0'].includes((place as Fields)[field] as never);
  }
  return null;
}

export function readAccess(answer: Fields): Rights {
  const keys = (value: unknown) => asList(value).map(String);
  return {
    allowed: Array.isArray(answer.allowed) ? keys(answer.allowed) : null,
    disabled: keys(answer.disabled),
    isAdmin: asFlag(answer.is_admin),
    price: mayseePrices(answer),
  };
}

export const withRules = (rights: Rights): MyAccessState => ({
  ...rights,
  refresh: loadAccess,
  can: (key) => !key || rights.isAdmin || rights.allowed === null || !rights.disabled.includes(key),
});

export async function loadAccess(): Promise<void> {
  const person = identity();
  if (!person) return;
  const answer = await api.myAccess();
  if (answer.success === true && identity() === person) access.set(withRules(readAccess(answer)));
}

export const access = createStore<MyAccessState>(withRules(NOBODY));
export const dropAccess = () => access.set(withRules(NOBODY));

export const useMyAccess = () => useStore(access);
export const useCan = () => useMyAccess().can;
