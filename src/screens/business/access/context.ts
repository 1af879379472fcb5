/** The signed-in trade customer's role, ledger, currency and portal features. */
import { useEffect, useState } from 'react';

import { configValue } from '@/context/config/configuration';
import { session } from '@/context/session/session';
import { wl } from '@/net/portal';
import { asRecord, asText, type Fields } from '@/net/reading';
import { getToken } from '@/net/storefront';

import { bizMenuOn } from './menu';

export interface BizContext {
  ok: boolean;
  /** "owner", "buyer" or "accounts"; others may come. */
  role: string;
  /** The login is linked to a business account. */
  hasLedger: boolean;
  currency: { code: string; symbol: string };
  /** The portal is disabled for this user, who can only use the shop. */
  closed: boolean;
  /** Read these through `featureOn`. */
  features: Fields;
}

const CACHE_TTL_MS = 60_000;

interface Cached {
  token: string;
  loadedAt: number;
  context: BizContext;
}
let cached: Cached | null = null;
let inFlight: { token: string; promise: Promise<BizContext> } | null = null;

const currentToken = () => getToken() ?? '';

/** The cached context, if it belongs to the current token. */
const cachedContext = () => (cached?.token === currentToken() ? cached.context : null);

export function readContext(me: Fields, features: Fields): BizContext {
  const { code, symbol } = asRecord(me.currency);
  return {
    ok: me.success === true,
    role: asText(me.role) || 'owner',
    hasLedger: !!me.has_ledger,
    currency: me.currency
      ? { code: asText(code), symbol: asText(symbol) }
      : { code: 'USD', symbol: '$' },
    closed: me.disabled === true,
    features: features.success === true ? asRecord(features.features) : {},
  };
}

async function load(token: string): Promise<BizContext> {
  const [me, features] = await Promise.all([wl('portal/me'), wl('features')]);
  const context = readContext(me, features);
  cached = { token, loadedAt: Date.now(), context };
  return context;
}

/** Never rejects: a failed request gives the defaults. Cached for a minute unless forced. */
export function loadBizContext(force = false): Promise<BizContext> {
  const token = currentToken();
  const fresh = cachedContext();
  if (!force && fresh && cached && Date.now() - cached.loadedAt < CACHE_TTL_MS) {
    return Promise.resolve(fresh);
  }
  // Concurrent callers share one request.
  if (!force && inFlight?.token === token) return inFlight.promise;
  const request = { token, promise: load(token) };
  inFlight = request;
  void request.promise.then(() => {
    if (inFlight === request) inFlight = null;
  });
  return request.promise;
}

/** Returns the context (null until first loaded) and a reload function. */
export function useBizContext() {
  const [context, setContext] = useState(cachedContext);
  const reload = async (force = false) => {
    const loaded = await loadBizContext(force);
    setContext(loaded);
    return loaded;
  };
  useEffect(() => {
    void loadBizContext().then(setContext);
  }, []);
  return [context, reload] as const;
}

/** Whether this user has a portal to sync with, for example their wishlist. */
export async function hasPortal(): Promise<boolean> {
  const isAuthed = session.get().user !== null;
  if (!bizMenuOn(configValue.get().feat, isAuthed)) return false;
  return !(cachedContext() ?? (await loadBizContext())).closed;
}

/** Only when the portal has said so: a failed request has no ledger either. */
export const isUnlinked = (context: BizContext | null) => !!context?.ok && !context.hasLedger;

/** A feature is off only when the portal explicitly says so. */
export const featureOn = (context: BizContext | null, key: string) =>
  context?.features[key] !== false;

/** The symbol of the account's currency; "$" until it is known. */
export const useCurrencySymbol = () => useBizContext()[0]?.currency.symbol || '$';
