/** What the signed-in member of staff may see and do in the staff portal. */
import { useEffect } from 'react';

import { createLatest } from '@/lib/latest';
import { createStore, useStore } from '@/lib/store';
import { erpapi } from '@/net/erp';
import { asFlag, asRecord, isNo, type Fields } from '@/net/reading';
import { showAlert } from '@/platform/alerts';

import { ADMIN_ROLE_SCREENS, LEGACY_FLAG_KEY, SCREEN_PARENT, TAB_PARENT } from './erpTables';

export * from './erpTables';

// ---- The user's rights, from the ERP server ----

interface ErpAccess {
  /**
   * Null until a response has been accepted. A key that the record doesn't mention counts as
   * allowed.
   */
  access: Fields | null;
  isAdmin: boolean;
  resolved: boolean;
}

const UNKNOWN: ErpAccess = { access: null, isAdmin: false, resolved: false };
const rights = createStore<ErpAccess>(UNKNOWN);
const MAX_RETRIES = 3;
const RETRY_STEP_MS = 1500;

/**
 * The latest request, shared by callers until it fails. A failure clears it, so that the next call
 * fetches again.
 */
let loading: Promise<Fields> | null = null;
let retries = 0;
/** One per user, so that a late response can't restore the previous user's rights. */
const sessions = createLatest();

/**
 * Answers from the store once the rights are resolved, unless forced. An empty record can also
 * mean that the request failed, so use `resolved` to tell whether the rights are known.
 */
export function loadMyAccess(force = false): Promise<Fields> {
  const { resolved, access } = rights.get();
  if (resolved && !force) return Promise.resolve(access ?? {});
  if (!loading || force) loading = fetchAccess();
  return loading;
}

async function fetchAccess(): Promise<Fields> {
  // Taken before the request, because `resetMyAccess` may run while it is pending. A late response
  // then returns early and leaves `loading` alone, which may already belong to the next user's
  // request.
  const isSameSession = sessions.watch();
  const response = await erpapi.erpMyAccess();
  if (!isSameSession()) return {};
  const access = asRecord(response.access);
  const failed = response.error || response._network || response._timeout;
  // A response without `success` still counts if it carries an access record, which `asRecord`
  // then hands back unchanged.
  if (!failed && (response.success === true || access === response.access)) {
    const isAdmin = response.type === 'Admin' || Boolean(response.is_primary_admin);
    retries = 0;
    rights.set({ access, isAdmin, resolved: true });
    return access;
  }
  loading = null;
  if (!rights.get().resolved && retries < MAX_RETRIES) {
    retries += 1;
    // The waits grow: 1500, 3000, then 4500 ms. A reset in the meantime turns the pending retry
    // into a no-op.
    setTimeout(() => isSameSession() && void loadMyAccess(), RETRY_STEP_MS * retries);
  }
  // After a failed forced reload the rights loaded earlier stay in force.
  return rights.get().access ?? {};
}

export function resetMyAccess(): void {
  sessions.start();
  loading = null;
  retries = 0;
  rights.set(UNKNOWN);
}

const PRICE_KEYS = ['gp_show', 'cost_show'];

/**
 * The order of the checks matters: unresolved prices are denied first, then a resolved admin
 * passes everything, including the portal's switches. For others, either the switches or the
 * server's record can deny a key.
 */
function isAllowed({ access, isAdmin, resolved }: ErpAccess, key: string): boolean {
  if (!resolved && PRICE_KEYS.includes(key)) return false;
  if (resolved && isAdmin) return true;
  // For example, `dash_orders` is denied when `dash.orders` is disabled, even if the server allows
  // it. The switches are skipped until they have been set.
  if (Object.hasOwn(LEGACY_FLAG_KEY, key) && accessReady() && !can(key)) return false;
  if (!access) return true;
  if (isNo(access[key])) return false;
  // A user who can't see the margin sees the cost only if the server explicitly allows it.
  return !(key === 'cost_show' && isNo(access.gp_show) && !asFlag(access.cost_show));
}

export const canSync = (key: string) => isAllowed(rights.get(), key);
export const isAdminSync = () => rights.get().isAdmin;

export function useMyAccess() {
  const current = useStore(rights);
  const { access, resolved, isAdmin } = current;
  // Also reloads after another user has signed in.
  useEffect(() => {
    if (!resolved) void loadMyAccess();
  }, [resolved]);
  return { access, resolved, isAdmin, can: (key: string) => isAllowed(current, key) };
}

export function usePriceAccess() {
  const access = useMyAccess();
  return { gp: access.can('gp_show'), cost: access.can('cost_show') };
}

// ---- The portal's own switches ----

interface Switches {
  /**
   * Holds access keys, not the older names. `can` looks for the exact key only, so descendants
   * must be listed too; `expandDisabled` adds them.
   */
  disabled: ReadonlySet<string>;
  admin: boolean;
  ready: boolean;
}

const UNSET: Switches = { disabled: new Set(), admin: false, ready: false };
const switches = createStore<Switches>(UNSET);

export const setAccessStore = (disabled?: Iterable<string> | null, admin: unknown = false) =>
  switches.set({ disabled: new Set(disabled ?? []), admin: Boolean(admin), ready: true });
export const resetAccessStore = () => switches.set({ ...UNSET });
export const accessReady = () => switches.get().ready;

/**
 * Until the switches are set, only the `vis.` keys and the admin screens are denied. The admin
 * screens are decided before the disabled set is consulted.
 */
export function can(key?: string): boolean {
  if (!key) return true;
  const { disabled, admin, ready } = switches.get();
  const access = LEGACY_FLAG_KEY[key] ?? key;
  if (ADMIN_ROLE_SCREENS.includes(access)) return ready && admin;
  return ready ? !disabled.has(access) : !access.startsWith('vis.');
}

export function useCan() {
  // Subscribing redraws the caller; `can` reads the store itself at each call.
  useStore(switches);
  return can;
}

type Tab = string | { k?: string; v?: string };
const keyOf = (tab: Tab) => (typeof tab === 'string' ? tab : (tab.k ?? tab.v ?? ''));

export const allowedTabs = <T extends Tab>(screen: string, tabs?: readonly T[] | null): T[] =>
  (tabs ?? []).filter((tab) => {
    const key = `${screen}.${keyOf(tab)}`;
    // A tab that `TAB_PARENT` doesn't list can't be switched off and is kept.
    return !Object.hasOwn(TAB_PARENT, key) || can(key);
  });

/** Returns the tabs that the user may open, and switches away from a forbidden one. */
export function useTabGuard<T extends Tab>(
  screen: string,
  tabs: readonly T[],
  current: string,
  setTab?: (key: string) => void,
): T[] {
  useStore(switches);
  const allowed = allowedTabs(screen, tabs);
  // Joined into a string because `allowed` is a new array on each render and would rerun the
  // effect every time. Tab keys must therefore not contain "|".
  const keys = allowed.map(keyOf).join('|');
  useEffect(() => {
    // Splitting an empty string would give one tab with an empty key.
    const open = keys ? keys.split('|') : [];
    if (open[0] !== undefined && !open.includes(current)) setTab?.(open[0]);
  }, [keys, current, setTab]);
  return allowed;
}

/**
 * Bounds the walk to eight ancestors, so that a cycle in the table can't hang it.
 */
const MAX_DEPTH = 8;

/** The disabled keys plus all their descendants. */
export function expandDisabled(list?: Iterable<string> | null): Set<string> {
  const disabled = new Set(list ?? []);
  for (const key of Object.keys(SCREEN_PARENT)) {
    let ancestor = SCREEN_PARENT[key];
    for (let level = 1; ancestor && !disabled.has(ancestor) && level < MAX_DEPTH; level++) {
      ancestor = SCREEN_PARENT[ancestor];
    }
    // Adding to the set during the pass shortens later walks: once `MktProducts` is in,
    // `MktProductDetail` stops at its direct parent.
    if (ancestor && disabled.has(ancestor)) disabled.add(key);
  }
  return disabled;
}

export const deniedAlert = (what?: string) =>
  showAlert(
    'Not enabled',
    `${what || 'This action'} is not enabled for your login. Please ask an administrator.`,
  );

// ---- The portal's navigation stack, held while the portal is closed ----

let stack: unknown = null;
export const getErpStack = () => stack;
export const setErpStack = (value: unknown) => void (stack = value);
export const resetErpStack = () => void (stack = null);
