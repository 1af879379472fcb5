/** Who the signed-in trade customer is to the house: role, ledger, currency, what is switched on. */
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
  /** The house has no portal for this person, who buys in the shop alone. */
  closed: boolean;
  /** Switches of the portal; ask `featureOn`. */
  features: Fields;
}

const KEPT_FOR = 60_000;

interface Cached {
  credential: string;
  at: number;
  context: BizContext;
}
let cached: Cached | null = null;
let running: { credential: string; loading: Promise<BizContext> } | null = null;

const credentialNow = () => getToken() ?? '';

/** The context that was last loaded for the person who is signed in now. */
const known = () => (cached?.credential === credentialNow() ? cached.context : null);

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

async function load(credential: string): Promise<BizContext> {
  const [me, features] = await Promise.all([wl('portal/me'), wl('features')]);
  const context = readContext(me, features);
  cached = { credential, at: Date.now(), context };
  return context;
}

/** Never fails: without an answer the portal's defaults hold. Kept for a minute unless forced. */
export function loadBizContext(force = false): Promise<BizContext> {
  const credential = credentialNow();
  const fresh = known();
  if (!force && fresh && cached && Date.now() - cached.at < KEPT_FOR) return Promise.resolve(fresh);
  // Several parts of one page ask at once.
  if (!force && running?.credential === credential) return running.loading;
  const mine = { credential, loading: load(credential) };
  running = mine;
  void mine.loading.then(() => {
    if (running === mine) running = null;
  });
  return mine.loading;
}

/** The context, null before it arrived for the first time, and how to load it again. */
export function useBizContext() {
  const [context, hold] = useState(known);
  const reload = async (force = false) => {
    const loaded = await loadBizContext(force);
    hold(loaded);
    return loaded;
  };
  useEffect(() => {
    void loadBizContext().then(hold);
  }, []);
  return [context, reload] as const;
}

/** Whether there is a portal to tell, such as of a saved piece. */
export async function hasPortal(): Promise<boolean> {
  const isAuthed = session.get().user !== null;
  if (!bizMenuOn(configValue.get().feat, isAuthed)) return false;
  return !(known() ?? (await loadBizContext())).closed;
}

/** A switch of the portal is off only when the portal says so. */
export const featureOn = (context: BizContext | null, key: string) =>
  context?.features[key] !== false;
