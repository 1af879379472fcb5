/** All that the app keeps on the device, but for credentials: one line each. */
import { keyValue } from './store';

/** What removes a value, besides the feature that keeps it. */
type Clears = 'never' | 'sign-out' | 'another person';

interface Kept<T> {
  name: string;
  /** Null where there is none, or none that can be read. */
  read(): Promise<T | null>;
  /** A write that fails is passed over, as is a removal. */
  write(value: T): Promise<void>;
  remove(): Promise<void>;
}
/**
 * Which stored names belong to a row, and what clears them.
 */
interface Row {
  clears: Clears;
  /**
   * Takes the full name in the store, such as "qv_tr2_hi".
   */
  holds(name: string): boolean;
}

/** Answers what is of the right shape, else null. */
type Reader<T> = (value: unknown) => T | null;
type Rec = Record<string, unknown>;

/**
 * `typeof` also gives "object" for null and for lists, so both are ruled out separately.
 */
const isRecord = (value: unknown): value is Rec =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
/**
 * Checks the outer shape only; the fields stay `unknown` for the caller to check.
 */
const record: Reader<Rec> = (value) => (isRecord(value) ? value : null);
/**
 * One bad entry doesn't cost the whole list: `[{"id":1},null]` is read as `[{"id":1}]`.
 */
const records: Reader<Rec[]> = (value) => (Array.isArray(value) ? value.filter(isRecord) : null);
const texts: Reader<string[]> = (value) =>
  Array.isArray(value)
    ? value.filter((each) => ['string', 'number'].includes(typeof each)).map(String)
    : null;
/**
 * Drops the pairs whose value is no text: `{"Ring":"a","n":1}` is read as `{"Ring":"a"}`.
 */
const textsByName: Reader<Record<string, string>> = (value) =>
  isRecord(value)
    ? Object.fromEntries(
        Object.entries(value).filter((pair): pair is [string, string] => typeof pair[1] === 'string'),
      )
    : null;
/**
 * `Number.isFinite` doesn't convert, so a stored "1" fails. The answer is a new object, without
 * any other stored fields.
 */
const place: Reader<{ x: number; y: number }> = (value) =>
  isRecord(value) && Number.isFinite(value.x) && Number.isFinite(value.y)
    ? { x: Number(value.x), y: Number(value.y) }
    : null;

/**
 * Stores the text as it is, without JSON quotes. A failed read looks the same to the caller as a
 * missing value.
 */
const plain = (name: string): Kept<string> => ({
  name,
  read: () => keyValue.getItem(name).catch(() => null),
  write: (value) => keyValue.setItem(name, value).catch(() => undefined),
  remove: () => keyValue.removeItem(name).catch(() => undefined),
});

/**
 * Keeps the name and `remove` of `plain`, and puts JSON and the reader around its `read` and
 * `write`.
 */
function shaped<T>(name: string, reader: Reader<T>): Kept<T> {
  const stored = plain(name);
  return {
    ...stored,
    async read() {
      try {
        // A missing value is parsed as "null", for which the readers answer null. Text that is no
        // JSON throws and ends in the `catch`.
        return reader(JSON.parse((await stored.read()) ?? 'null'));
      } catch {
        return null;
      }
    },
    write: (value) => stored.write(JSON.stringify(value)),
  };
}

/**
 * Matches the whole name, so a longer name with the same start belongs to another row.
 */
const one = (name: string, clears: Clears): Row => ({ clears, holds: (other) => other === name });
const text = (name: string, clears: Clears = 'never') => ({ ...plain(name), ...one(name, clears) });
const json = <T>(name: string, reader: Reader<T>, clears: Clears = 'never') => ({
  ...shaped(name, reader),
  ...one(name, clears),
});
/** A value for each of many: `kept.translations.of('hi').read()`. */
const many = <T>(start: string, reader: Reader<T>, clears: Clears = 'never') => ({
  clears,
  // Matches by the start, which covers names that are not known beforehand. The name of another
  // row must therefore not begin with it.
  holds: (name: string) => name.startsWith(start),
  of: (end: string) => shaped(start + end, reader),
});

/**
 * The quoted names are the keys in the store: changing one leaves the value already on a device
 * unread, and two rows with the same name would overwrite each other. The property names can
 * change freely along with their callers.
 */
export const kept = {
  language: text('qv_lang'),
  currency: text('qv_currency'),
  appearance: json('qv_theme', record),
  translations: many('qv_tr2_', textsByName),
  seenOnboarding: text('qv_seen_onboarding'),
  pushToken: text('qv_push_token'),

  wishlistIds: json('qv_wishlist', texts),
  cart: json('qv_cart', records),
  compared: json('qv_compare', texts),
  recentSearches: json('qv_recent_search', texts),
  recentCustomers: json('qv_exh_recent_customers', records),
  savedCatalogues: json('catalogues.v1', records),
  staffCatalogues: json('qv_erp_catalogues', records),
  proformaDrafts: json('proforma.drafts.v1', records),

  assistantPlace: json('qv_fab_assistant', place),
  chatPlace: json('qv_fab_chat', place),
  voiceLanguage: text('qv_cust_voice_lang'),
  mailAccounts: json('qv_erp_mail_accounts', record),
  mailAccountPick: text('qv_erp_mail_account_pick'),
  mailSettings: json('qv_erp_mail_settings', record),
};
