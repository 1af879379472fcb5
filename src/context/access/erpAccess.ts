/** What the signed-in member of staff may see and do in the staff portal. */
import { useEffect } from 'react';

import { createStore, useStore } from '@/lib/store';
import { erpapi } from '@/net/erp';
import { asRecord, type Fields } from '@/net/reading';
import { showAlert } from '@/platform/alerts';

import { ADMIN_ROLE_SCREENS, LEGACY_FLAG_KEY, SCREEN_PARENT, TAB_PARENT } from './erpTables';

export * from './erpTables';

// ---- The person's rights, as the staff server gives them ----

interface Rights {
  /**
   * Null until the first usable answer arrives.
   */
  access: Fields | null;
  isAdmin: boolean;
  /**
   * Tells "not yet known" from "known and empty", on which the price rules depend.
   */
  resolved: boolean;
}

const UNKNOWN: Rights = { access: null, isAdmin: false, resolved: false };
const rights = createStore<Rights>(UNKNOWN);
const RETRIES = 3;
const RETRY_STEP = 1500;

/**
 * Shared by callers that ask while a request is under way, so they cause only one.
 */
let loading: Promise<Fields> | null = null;
let retries = 0;
/** Grows with each new session, so that a late answer can't bring back the last one's rights. */
let era = 0;

/**
 * Gives the held rights at once when they are known. With force it asks again, even during another
 * request.
 */
export function loadMyAccess(force = false): Promise<Fields> {
  const { resolved, access } = rights.get();
  if (resolved && !force) return Promise.resolve(access ?? {});
  if (!loading || force) loading = ask(era);
  return loading;
}

async function ask(of: number): Promise<Fields> {
  const answer = await erpapi.erpMyAccess();
  // The session was reset while waiting, so neither the rights nor the retry state may be touched.
  if (of !== era) return {};
  const access = asRecord(answer.access);
  const failed = answer.error || answer._network || answer._timeout;
  // An answer without success: true still counts if asRecord handed its access back unchanged,
  // meaning that it was a proper record.
  if (!failed && (answer.success === true || access === answer.access)) {
    const isAdmin = answer.type === 'Admin' || Boolean(answer.is_primary_admin);
    retries = 0;
    rights.set({ access, isAdmin, resolved: true });
    return access;
  }
  // Without this, later callers would keep getting the failed request's promise.
  loading = null;
  // Retries follow after 1.5, 3 and 4.5 seconds, and only while no rights are known. A failed
  // forced reload keeps the earlier ones.
  if (!rights.get().resolved && retries < RETRIES) {
    retries += 1;
    setTimeout(() => of === era && void loadMyAccess(), RETRY_STEP * retries);
  }
  return rights.get().access ?? {};
}

/**
 * Raising the era also disarms a retry whose timer is still running.
 */
export function resetMyAccess(): void {
  era += 1;
  loading = null;
  retries = 0;
  rights.set(UNKNOWN);
}

const PRICES = ['gp_show', 'cost_show'];

/**
 * The order matters: unknown prices are refused first, then administrators pass, then the portal's
 * switches and the person's own flags may refuse. With only gp_show: false, cost_show is refused
 * too; adding cost_show: 1 allows it.
 */
function isAllowed({ access, isAdmin, resolved }: Rights, key: string): boolean {
  // Prices stay hidden until the rights are known, whereas other keys are open meanwhile.
  if (!resolved && PRICES.includes(key)) return false;
  if (resolved && isAdmin) return true;
  // Consults the switches only once they have been set.
  if (Object.hasOwn(LEGACY_FLAG_KEY, key) && accessReady() && !can(key)) return false;
  if (!access) return true;
  // Only an explicit false refuses; a key that is absent is allowed.
  if (access[key] === false) return false;
  // Who may not see the margin sees the cost only when the server says so in as many words.
  return !(
    key === 'cost_show' &&
    access.gp_show === false &&
    access.cost_show !== true &&
    access.cost_show !== 1
  );
}

/**
 * Reads the current rights without subscribing, so a component using it isn't redrawn when they
 * change.
 */
export const canSync = (key: string) => isAllowed(rights.get(), key);
export const isAdminSync = () => rights.get().isAdmin;

export function useMyAccess() {
  const held = useStore(rights);
  const { access, resolved, isAdmin } = held;
  // Also again when somebody else has signed in meanwhile.
  useEffect(() => {
    if (!resolved) void loadMyAccess();
  }, [resolved]);
  return { access, resolved, isAdmin, can: (key: string) => isAllowed(held, key) };
}

export function usePriceAccess() {
  const access = useMyAccess();
  return { gp: access.can('gp_show'), cost: access.can('cost_show') };
}

// ---- The portal's own switches ----

interface Switches {
  /**
   * Tested by exact key, so keys below a disabled screen must be in the set themselves, as
   * expandDisabled arranges.
   */
  disabled: ReadonlySet<string>;
  admin: boolean;
  ready: boolean;
}

const UNSET: Switches = { disabled: new Set(), admin: false, ready: false };
const switches = createStore<Switches>(UNSET);

/**
 * Marks the switches as ready even when called with nothing, which means that no key is off.
 */
export const setAccessStore = (disabled?: Iterable<string> | null, admin: unknown = false) =>
  switches.set({ disabled: new Set(disabled ?? []), admin: Boolean(admin), ready: true });
export const resetAccessStore = () => switches.set({ ...UNSET });
export const accessReady = () => switches.get().ready;

/**
 * Maps a legacy flag to its present key before any test. No key at all means nothing to restrict.
 */
export function can(key?: string): boolean {
  if (!key) return true;
  const { disabled, admin, ready } = switches.get();
  const access = LEGACY_FLAG_KEY[key] ?? key;
  // Administrators' screens stay shut until the switches are ready, and the disabled set isn't
  // consulted for them.
  if (ADMIN_ROLE_SCREENS.includes(access)) return ready && admin;
  // Until the switches arrive, ordinary keys are open, but those starting with 'vis.' are closed.
  return ready ? !disabled.has(access) : !access.startsWith('vis.');
}

export function useCan() {
  // Only redraws the component on a change; can reads the store by itself.
  useStore(switches);
  return can;
}

type Tab = string | { k?: string; v?: string };
const keyOf = (tab: Tab) => (typeof tab === 'string' ? tab : (tab.k ?? tab.v ?? ''));

export const allowedTabs = <T extends Tab>(screen: string, tabs?: readonly T[] | null): T[] =>
  (tabs ?? []).filter((tab) => {
    const key = `${screen}.${keyOf(tab)}`;
    // A tab without an entry in TAB_PARENT isn't governed by the switches and stays.
    return !Object.hasOwn(TAB_PARENT, key) || can(key);
  });

/** The tabs that this person may open; leaves one that they may not. */
export function useTabGuard<T extends Tab>(
  screen: string,
  tabs: readonly T[],
  current: string,
  setTab?: (key: string) => void,
): T[] {
  useStore(switches);
  const allowed = allowedTabs(screen, tabs);
  // allowedTabs builds a new array on each render; a joined string changes only with the keys, so
  // the effect doesn't run each time. Keys therefore mustn't contain '|'.
  const keys = allowed.map(keyOf).join('|');
  useEffect(() => {
    // Splitting an empty string would give one empty key instead of none. With no tab left, the
    // current one isn't changed.
    const open = keys ? keys.split('|') : [];
    if (open[0] !== undefined && !open.includes(current)) setTab?.(open[0]);
  }, [keys, current, setTab]);
  return allowed;
}

/**
 * Ends the climb even if the parent table contains a loop.
 */
const MOST_LEVELS = 8;

/** The keys that are off, and with each all that lies below it. */
export function expandDisabled(list?: Iterable<string> | null): Set<string> {
  // A copy, so the caller's list isn't altered.
  const disabled = new Set(list ?? []);
  for (const key of Object.keys(SCREEN_PARENT)) {
    let above = SCREEN_PARENT[key];
    // Climbs to the nearest ancestor that is off, at most eight levels up. If a lies below b and b
    // below c, switching off c also switches off a and b.
    for (let level = 1; above && !disabled.has(above) && level < MOST_LEVELS; level++) {
      above = SCREEN_PARENT[above];
    }
    if (above && disabled.has(above)) disabled.add(key);
  }
  return disabled;
}

export const deniedAlert = (what?: string) =>
  showAlert(
    'Not enabled',
    `${what || 'This action'} is not enabled for your login. Please ask an administrator.`,
  );

// ---- The portal's pages, kept while it is closed ----

let stack: unknown = null;
/**
 * A plain variable, so changing it redraws nothing and it lasts only as long as the running app.
 */
export const getErpStack = () => stack;
export const setErpStack = (value: unknown) => void (stack = value);
export const resetErpStack = () => void (stack = null);
