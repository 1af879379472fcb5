/** All that the app keeps on the device, but for credentials: one line each. */
import { keyValue } from './store';

/** What removes a value, besides the feature that keeps it. */
type Clears = 'never' | 'sign-out' | 'another person';

export interface StorageEntry<T> {
  name: string;
  /** Null where there is none, or none that can be read. */
  read(): Promise<T | null>;
  /** A write that fails is passed over, as is a removal. */
  write(value: T): Promise<void>;
  remove(): Promise<void>;
}

/** Answers what is of the right shape, else null. */
type Reader<T> = (value: unknown) => T | null;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const record: Reader<object> = (value) => (isRecord(value) ? value : null);
/** The feature that owns a list reads its entries, each by itself. */
const list: Reader<unknown[]> = (value) => (Array.isArray(value) ? value : null);
const texts: Reader<string[]> = (value) =>
  Array.isArray(value) ? value.filter((each) => typeof each === 'string') : null;
const place: Reader<{ x: number; y: number }> = (value) =>
  isRecord(value) && typeof value.x === 'number' && typeof value.y === 'number'
    ? { x: value.x, y: value.y }
    : null;
const textsByName: Reader<Record<string, string>> = (value) =>
  isRecord(value) && Object.values(value).every((each) => typeof each === 'string')
    ? (value as Record<string, string>)
    : null;
const usage: Reader<{ id: string; last: number }> = (value) =>
  isRecord(value) && typeof value.id === 'string' && typeof value.last === 'number'
    ? { id: value.id, last: value.last }
    : null;

function text(name: string, clears: Clears = 'never') {
  const row: StorageEntry<string> = {
    name,
    read: () => keyValue.getItem(name).catch(() => null),
    write: (value) => keyValue.setItem(name, value).catch(() => undefined),
    remove: () => keyValue.removeItem(name).catch(() => undefined),
  };
  return { ...row, clears, holds: (other: string) => other === name };
}

function json<T>(name: string, reader: Reader<T>, clears?: Clears) {
  const stored = text(name, clears);
  const row: StorageEntry<T> = {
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
  return { ...stored, ...row };
}

/** One value for each of many: `kept.translations.of('hi').read()`. */
const many = <T>(
  names: RegExp,
  of: (which: string) => StorageEntry<T>,
  clears: Clears = 'never',
) => ({
  clears,
  holds: (name: string) => names.test(name),
  of,
});

export const deviceStorage = {
  appearance: json('qv_theme', record),
  language: text('qv_lang'),
  translations: many(/^qv_tr2_/, (language) => json(`qv_tr2_${language}`, textsByName)),
  currency: text('qv_currency'),
  brandLogo: many(/^qv_brand_logo_uri:/, (build) => text(`qv_brand_logo_uri:${build}`)),
  seenOnboarding: text('qv_seen_onboarding'),
  pushToken: text('qv_push_token'),

  wishlist: json('qv_wishlist', list),
  cart: json('qv_cart', list),
  compared: json('qv_compare', list),
  recentSearches: json('qv_recent_search', texts),
  recentCustomers: json('qv_exh_recent_customers', list),
  savedCatalogues: json('catalogues.v1', list),
  staffCatalogues: json('qv_erp_catalogues', list),
  proformaDrafts: json('proforma.drafts.v1', list),
  faces: many(/^(qv|erp|hrm|rider)_face$/, (side) => json(`${side}_face`, record)),

  assistantPlace: json('qv_fab_assistant', place),
  chatPlace: json('qv_fab_chat', place),
  voiceLanguage: text('qv_cust_voice_lang'),
  mailAccounts: json('qv_erp_mail_accounts', record),
  mailAccountPick: text('qv_erp_mail_account_pick'),
  mailSettings: json('qv_erp_mail_settings', record),

  errorQueue: json('qv_error_queue_v2', list, 'sign-out'),
  debugMode: text('qv_debug_mode_v1'),
  usageConsent: text('act_consent'),
  usagePerson: text('act_anon'),
  usageSession: json('act_sess', usage),
  usageAccount: text('act_acct'),
  usageQueue: json('act_queue_v1', list),
};

/** Removes what is to go with this event; somebody else's sign-in also ends the last session. */
export async function clearDeviceStorage(event: 'sign-out' | 'another person') {
  const due = Object.values(deviceStorage).filter(
    ({ clears }) => clears === event || (clears === 'sign-out' && event === 'another person'),
  );
  const names = await keyValue.getAllKeys().catch(() => []);
  const gone = names.filter((name) => due.some((row) => row.holds(name)));
  if (gone.length) await keyValue.multiRemove(gone).catch(() => undefined);
}
