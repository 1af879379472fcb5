/** Parses the configuration responses once, so that screens can trust their shape. */
import { asFlag, asList, asNumber, asRecord, asText, firstText, type Fields } from '@/net/reading';

import type { AppConfig, AppInfo, ContactDetails, PushSettings, StoreConfig } from './types';

/**
 * The result has every listed name, even for an empty record, and no other field of the response.
 */
const pickStrings = <Name extends string>(record: Fields, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, asText(record[name])])) as Record<Name, string>;

/** Maps a record's values with `read`, dropping null and undefined ones. */
function mapRecord<T>(value: unknown, read: (item: unknown) => T): Record<string, T> {
  // Filtering comes first because `String(null)` would turn a setting into the text 'null'. Zero,
  // false and empty text are kept: `{ glow_enabled: 0, x: null }` read as settings gives `{
  // glow_enabled: '0' }`.
  const present = Object.entries(asRecord(value)).filter(([, item]) => item != null);
  return Object.fromEntries(present.map(([key, item]) => [key, read(item)]));
}

const APP_INFO_FIELDS = [
  'app_name',
  'name',
  'tagline',
  'min_version',
  'version',
  'latest_version',
  'apk_url',
  'play_url',
  'ios_url',
  'release_notes',
  'splash_image',
  'erp_company_code',
  'assistant_name',
  'logo',
  'id',
  'app_key',
  'bundle_id',
  'website',
] as const;

/**
 * The order matters: `app_name` must follow the spread to replace the plain copy with one that can
 * fall back to `name`. A missing `app_enabled` leaves the app enabled, while the other flags are
 * off when missing.
 */
const readInfo = (app: Fields): AppInfo => ({
  ...pickStrings(app, APP_INFO_FIELDS),
  app_name: firstText(app, 'app_name', 'name'),
  login_required: Boolean(app.login_required),
  app_enabled: app.app_enabled !== false,
  maintenance: Boolean(app.maintenance),
  force_update: Boolean(app.force_update),
});

const readContact = (value: unknown): ContactDetails =>
  pickStrings(asRecord(value), ['name', 'phone', 'email', 'address', 'website']);

/**
 * Null means that the server sent no push settings. Once there is a record, each switch is on
 * unless it is exactly false.
 */
function readPush(value: unknown): PushSettings | null {
  if (!value) return null;
  const push = asRecord(value);
  return {
    enabled: push.enabled !== false,
    sound: push.sound !== false,
    ask_on_launch: push.ask_on_launch !== false,
    ...pickStrings(push, ['android_channel', 'provider', 'expo_project_id']),
  };
}

/**
 * The first filled field wins, in the order top level, `app`, `erp`. Its type is checked only
 * after that choice, so a number at the top level gives an empty code even if `erp` has a text. '
 * hlc ' becomes 'HLC'.
 */
function readCompanyCode(config: Fields): string {
  const named =
    config.erp_company_code ||
    asRecord(config.app).erp_company_code ||
    asRecord(config.erp).company_code;
  return typeof named === 'string' ? named.trim().toUpperCase() : '';
}

/** A missing `app` record falls back to the default. */
export function readAppConfig(response: Fields): AppConfig {
  // `DEFAULT_APP_CONFIG` is itself built by this function and can't be read until that call
  // returns. The call works because it passes an `app`, so the default branch isn't evaluated. An
  // `app` key holding null counts as present and is read as an empty record.
  return {
    app: 'app' in response ? readInfo(asRecord(response.app)) : DEFAULT_APP_CONFIG.app,
    branding: pickStrings(asRecord(response.branding), ['logo', 'logo_light', 'name', 'tagline']),
    modules: mapRecord(response.modules, (entry) => ({
      config: asRecord(asRecord(entry).config),
      features: asRecord(asRecord(entry).features),
      label: asText(asRecord(entry).label),
    })),
    enabled: asList(response.enabled, (key) => asText(key, null)),
    tabs: asList(response.tabs, (tab) => {
      // A tab without a key is dropped; one without a label stays, with an empty label.
      const { key, label } = pickStrings(asRecord(tab), ['key', 'label']);
      return key ? { key, label } : null;
    }),
    settings: mapRecord(response.settings, (value) =>
      typeof value === 'object' ? '' : String(value),
    ),
    push: readPush(response.push),
    commerce: asRecord(response.commerce),
    erp_company_code: readCompanyCode(response),
    contact: readContact(response.contact),
    store: readContact(response.store),
  };
}

/** Used until a configuration arrives, and again when a reload fails. */
export const DEFAULT_APP_CONFIG: AppConfig = readAppConfig({
  app: { app_name: 'App', login_required: true },
});

/**
 * `base_currency` is filled even when the server omits it, so `shopCurrency()` is empty only while
 * there is no store configuration. Campaign, pricing and contact stay null when not sent, which
 * keeps them distinct from a record with empty fields.
 */
export function readStoreConfig(response: Fields): StoreConfig {
  const { campaign, dynamic_pricing: pricing } = response;
  return {
    ...pickStrings(response, [
      'logo',
      'logo_light',
      'name',
      'tagline',
      'website_name',
      'website',
      'site_url',
      'web_url',
      'url',
      'email',
      'phone',
    ]),
    store: {
      ...pickStrings(asRecord(response.store), ['default_currency', 'site_url', 'website_name']),
      base_currency: firstText(asRecord(response.store), 'base_currency') || 'USD',
    },
    currencies: asList(response.currencies, asRecord),
    ai_features: mapRecord(response.ai_features, asRecord),
    campaign: campaign
      ? pickStrings(asRecord(campaign), [
          'headline',
          'subheadline',
          'offer_text',
          'cta',
          'banner_from',
          'banner_to',
        ])
      : null,
    dynamic_pricing: pricing
      ? {
          enabled: asFlag(asRecord(pricing).enabled),
          gold_rate_22k: asNumber(asRecord(pricing).gold_rate_22k),
        }
      : null,
    contact: response.contact ? readContact(response.contact) : null,
  };
}
