/** What the signed-in customer may see: trade prices and menu entries. */
import { createStore, useStore } from '@/lib/store';
import { asFlag, asList, asRecord, isNo, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';

import type { MyAccessState } from './types';
import { sameUser, session } from '../session/session';

type Rights = Pick<MyAccessState, 'allowed' | 'disabled' | 'isAdmin' | 'price'>;

/**
 * A null price means not known, which differs from false, where the server refuses.
 */
const SIGNED_OUT: Rights = { allowed: null, disabled: [], isAdmin: false, price: null };

const PRICE_FIELDS = ['gp_show', 'price_show', 'can_see_prices', 'prices'];

/** The first price field present in the response decides. */
function canSeePrices(response: Fields): boolean | null {
  // The nested gp_show goes first: with access.gp_show '1' and price_show 0, prices are shown.
  const sources = [{ gp_show: asRecord(response.access).gp_show }, response];
  for (const source of sources) {
    const field = PRICE_FIELDS.find((name) => (source as Fields)[name] !== undefined);
    if (field) return !isNo((source as Fields)[field]);
  }
  return null;
}

/**
 * Keeps a missing allowed list as null, apart from an empty one, because can treats the two
 * differently.
 */
export function readAccess(response: Fields): Rights {
  const keys = (value: unknown) => asList(value).map(String);
  return {
    allowed: Array.isArray(response.allowed) ? keys(response.allowed) : null,
    disabled: keys(response.disabled),
    isAdmin: asFlag(response.is_admin),
    price: canSeePrices(response),
  };
}

export const withRules = (rights: Rights): MyAccessState => ({
  ...rights,
  refresh: loadAccess,
  // The allowed list isn't searched, only tested for null: without one, the disabled keys have no
  // effect.
  can: (key) => !key || rights.isAdmin || rights.allowed === null || !rights.disabled.includes(key),
});

let hasFailed = false;
/** Whether the last request for the current user failed. */
export const accessFailed = () => hasFailed;

/**
 * A failed answer keeps the rights already held and only sets the flag that accessFailed reports.
 */
export async function loadAccess(): Promise<void> {
  if (!session.get().user) return;
  // Taken before the request, so that an answer for somebody who has since left is dropped.
  const isSameUser = sameUser();
  const response = await api.myAccess();
  if (!isSameUser()) return;
  hasFailed = response.success !== true;
  if (!hasFailed) access.set(withRules(readAccess(response)));
}

export const access = createStore<MyAccessState>(withRules(SIGNED_OUT));
/**
 * Clears the rights but not the failure flag.
 */
export const resetAccess = () => access.set(withRules(SIGNED_OUT));

export const useMyAccess = () => useStore(access);
export const useCan = () => useMyAccess().can;
