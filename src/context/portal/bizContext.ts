/** The signed-in trade customer's role, ledger, currency and portal features. */
import { useEffect } from 'react';

import { createStore, useStoreSlice } from '@/lib/store';
import { wl } from '@/net/portal';
import { asRecord, asText, isNo, type Fields } from '@/net/reading';
import { getToken } from '@/net/storefront';

import { symbolFor } from '../preferences/currency';
import { onReturn, onSignIn } from '../reloadEvents';

export interface BizContext {
  ok: boolean;
  /** "owner", "buyer" or "accounts"; others may come. */
  role: string;
  /** The login is linked to a business account. */
  hasLedger: boolean;
  /** Empty after a failed request, so that no amount gets a guessed symbol. */
  currency: { code: string; symbol: string };
  /** Read these through `featureOn`. */
  features: Fields;
}

const CACHE_TTL_MS = 60_000;

interface Cached {
  token: string;
  loadedAt: number;
  context: BizContext;
}
const cache = createStore<Cached | null>(null);
let inFlight: { token: string; promise: Promise<BizContext> } | null = null;

const currentToken = () => getToken() ?? '';

/** The cached context, if it belongs to the current token. */
const contextIn = (cached: Cached | null) =>
  cached?.token === currentToken() ? cached.context : null;
const cachedContext = () => contextIn(cache.get());

export function readContext(me: Fields, features: Fields): BizContext {
  const currency = asRecord(me.currency);
  const code = asText(currency.code);
  const symbol = asText(currency.symbol) || (code && symbolFor(code));
  return {
    ok: me.success === true,
    role: asText(me.role) || 'owner',
    hasLedger: !!me.has_ledger && !isNo(me.has_ledger),
    currency: me.success === true && !me.currency ? { code: 'USD', symbol: '$' } : { code, symbol },
    features: features.success === true ? asRecord(features.features) : {},
  };
}

async function load(token: string): Promise<BizContext> {
  const [me, features] = await Promise.all([wl('portal/me'), wl('features')]);
  const loaded = readContext(me, features);
  // Without features, everything that the portal has switched off would be on.
  if (features.success !== true) loaded.features = cachedContext()?.features ?? {};
  // Signed out, there is nothing to request again.
  const isAnswered = loaded.ok || me.disabled || !token;
  const context = isAnswered ? loaded : (cachedContext() ?? loaded);
  // A response that arrives after the user has changed must not displace the new user's.
  if (token === currentToken()) {
    cache.set({ token, loadedAt: isAnswered ? Date.now() : -Infinity, context });
  }
  return context;
}

/**
 * Never rejects: a failed request gives the context known before, or else the defaults. Cached for
 * a minute unless forced; after a failure the next call asks again.
 */
export function loadBizContext(force = false): Promise<BizContext> {
  const token = currentToken();
  const cached = cache.get();
  if (!force && cached?.token === token && Date.now() - cached.loadedAt < CACHE_TTL_MS) {
    return Promise.resolve(cached.context);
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

/** Loads the context unless one is known, even an old one. */
export function ensureBizContext() {
  if (!cachedContext()?.ok) void loadBizContext();
}

/** Returns the context (null until first loaded) and a reload function. */
export function useBizContext() {
  const context = useStoreSlice(cache, contextIn);
  useEffect(() => {
    const load = () => void loadBizContext();
    load();
    const unsubscribes = [onReturn(load), onSignIn(load)];
    return () => unsubscribes.forEach((unsubscribe) => unsubscribe());
  }, []);
  return [context, loadBizContext] as const;
}

/** True only if the portal said so: a failed request has no ledger either. */
export const isUnlinked = (context: BizContext | null) => !!context?.ok && !context.hasLedger;

/** A feature is off only when the portal explicitly says so. */
export const featureOn = (context: BizContext | null, key: string) =>
  context?.features[key] !== false;

/** The symbol of the account's currency; empty until it is known. */
export const useCurrencySymbol = () => useBizContext()[0]?.currency.symbol ?? '';
