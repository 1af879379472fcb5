/** Every entry of the key-value store, except the offline cache. Secrets are stored elsewhere. */
import { createTaskQueue } from '@/lib/queue';

import { keyValue, refresh, writeNow } from './store';

/** The event that clears an entry, apart from its own feature removing it. */
type ClearOn = 'never' | 'sign-out' | 'user-change';

export interface StorageEntry<T> {
  name: string;
  /** Null when the value is missing or unreadable. */
  read(): Promise<T | null>;
  /** Failed writes and removals are ignored. */
  write(value: T): Promise<void>;
  remove(): Promise<void>;
}

/** Returns the value if it has the right shape, else null. */
type Reader<T> = (value: unknown) => T | null;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const record: Reader<object> = (value) => (isRecord(value) ? value : null);
/** The feature that owns a list validates its items. */
const list: Reader<unknown[]> = (value) => (Array.isArray(value) ? value : null);
const strings: Reader<string[]> = (value) =>
  Array.isArray(value) ? value.filter((each) => typeof each === 'string') : null;
const position: Reader<{ x: number; y: number }> = (value) =>
  isRecord(value) && typeof value.x === 'number' && typeof value.y === 'number'
    ? { x: value.x, y: value.y }
    : null;
const stringRecord: Reader<Record<string, string>> = (value) =>
  isRecord(value) && Object.values(value).every((each) => typeof each === 'string')
    ? (value as Record<string, string>)
    : null;
const usage: Reader<{ id: string; last: number }> = (value) =>
  isRecord(value) && typeof value.id === 'string' && typeof value.last === 'number'
    ? { id: value.id, last: value.last }
    : null;

function text(name: string, clearOn: ClearOn = 'never') {
  const entry: StorageEntry<string> = {
    name,
    read: () => keyValue.getItem(name).catch(() => null),
    write: (value) => keyValue.setItem(name, value).catch(() => undefined),
    remove: () => keyValue.removeItem(name).catch(() => undefined),
  };
  return { ...entry, clearOn, matches: (other: string) => other === name };
}

function json<T>(name: string, reader: Reader<T>, clearOn?: ClearOn) {
  const stored = text(name, clearOn);
  const entry: StorageEntry<T> = {
    ...stored,
    async read() {
      try {
        return reader(JSON.parse((await stored.read()) ?? 'null'));
      } catch {
        return null;
      }
    },
    write: (value) => stored.write(JSON.stringify(value)),
  };
  return { ...stored, ...entry };
}

/** Adds a synchronous write, for a process that is about to end. */
const writableNow = <Entry extends { name: string }>(entry: Entry) => ({
  ...entry,
  writeNow(value: object) {
    try {
      writeNow(entry.name, JSON.stringify(value));
    } catch {
      // Failed writes are ignored.
    }
  },
});

function parseList(stored: string | null): unknown[] {
  try {
    return list(JSON.parse(stored ?? 'null')) ?? [];
  } catch {
    return [];
  }
}

/** For a list that exists nowhere else: no change to it may be lost. */
function guardedList(name: string) {
  const { read, remove, clearOn, matches } = json(name, list);
  const enqueue = createTaskQueue();
  return {
    name,
    clearOn,
    matches,
    remove: () => enqueue(remove),
    /** Waits for pending changes. */
    read: () =>
      enqueue(() =>
        refresh(name)
          .catch(() => undefined)
          .then(read),
      ),
    /**
     * Applies one change at a time; returns the stored list, or null when nothing was stored. A
     * failed read is never followed by a write, which would wipe the list. A damaged value counts
     * as empty.
     */
    update: <T>(change: (items: unknown[]) => T[]): Promise<T[] | null> =>
      enqueue(async () => {
        await refresh(name);
        const items = change(parseList(await keyValue.getItem(name)));
        await keyValue.setItem(name, JSON.stringify(items));
        return items;
      }).catch(() => null),
  };
}

/** A family of entries, one per id: `deviceStorage.translations.of('hi').read()`. */
const family = <T>(
  names: RegExp,
  of: (id: string) => StorageEntry<T>,
  clearOn: ClearOn = 'never',
) => ({
  clearOn,
  matches: (name: string) => names.test(name),
  of,
});

export const deviceStorage = {
  appearance: json('qv_theme', record),
  language: text('qv_lang'),
  translations: family(/^qv_tr2_/, (language) => json(`qv_tr2_${language}`, stringRecord)),
  currency: text('qv_currency'),
  brandLogo: family(/^qv_brand_logo_uri:/, (build) => text(`qv_brand_logo_uri:${build}`)),
  seenOnboarding: text('qv_seen_onboarding'),
  pushToken: text('qv_push_token'),
  registeredPushTokens: json('qv_push_registered', strings),
  launchTap: text('qv_launch_tap'),

  wishlist: json('qv_wishlist', list),
  wishlistOwner: text('qv_wishlist_owner'),
  cart: json('qv_cart', list, 'user-change'),
  compared: json('qv_compare', list, 'user-change'),
  recentSearches: json('qv_recent_search', strings, 'user-change'),
  recentCustomers: guardedList('qv_exh_recent_customers'),
  savedCatalogues: guardedList('catalogues.v1'),
  staffCatalogues: guardedList('qv_erp_catalogues'),
  proformaDrafts: guardedList('proforma.drafts.v1'),
  faces: family(/^(qv|erp|hrm|rider)_face$/, (side) => json(`${side}_face`, record)),

  fabPosition: family(/^qv_fab_/, (button) => json(button, position)),
  voiceLanguage: text('qv_cust_voice_lang'),
  mailAccounts: json('qv_erp_mail_accounts', record, 'user-change'),
  mailAccountPick: text('qv_erp_mail_account_pick', 'user-change'),
  mailSettings: json('qv_erp_mail_settings', record),

  errorQueue: json('qv_error_queue_v2', list, 'sign-out'),
  fatalReport: writableNow(json('qv_fatal_report', record, 'sign-out')),
  debugMode: text('qv_debug_mode_v1'),
  usageConsent: text('act_consent'),
  usageAnonId: text('act_anon'),
  usageSession: json('act_sess', usage),
  usageAccount: text('act_acct'),
  usageQueue: json('act_queue_v1', list),
};

/** Removes the entries tied to this event; a user change also counts as a sign-out. */
export async function clearDeviceStorage(event: 'sign-out' | 'user-change') {
  const entries = Object.values(deviceStorage).filter(
    ({ clearOn }) => clearOn === event || (clearOn === 'sign-out' && event === 'user-change'),
  );
  const names = await keyValue.getAllKeys().catch(() => []);
  const keysToRemove = names.filter((name) => entries.some((entry) => entry.matches(name)));
  if (keysToRemove.length) await keyValue.multiRemove(keysToRemove).catch(() => undefined);
}
