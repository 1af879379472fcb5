/** Reads the servers' configuration records, once, so that pages can trust what they find in them. */
import { asFlag, asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';

import type { AppConfig, AppInfo, ContactDetails, PushSettings, StoreConfig } from '../types';

const texts = <Name extends string>(record: Fields, names: readonly Name[]) =>
  Object.fromEntries(names.map((name) => [name, asText(record[name])])) as Record<Name, string>;

/** The fields that have a value, each read by `read`. */
function mapRecord<T>(value: unknown, read: (item: unknown) => T): Record<string, T> {
  const present = Object.entries(asRecord(value)).filter(([, item]) => item != null);
  return Object.fromEntries(present.map(([key, item]) => [key, read(item)]));
}

const INFO = [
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

const readInfo = (app: Fields): AppInfo => ({
  ...texts(app, INFO),
  login_required: Boolean(app.login_required),
  app_enabled: app.app_enabled !== false,
  maintenance: Boolean(app.maintenance),
  force_update: Boolean(app.force_update),
});

const readContact = (value: unknown): ContactDetails =>
  texts(asRecord(value), ['name', 'phone', 'email', 'address', 'website']);

function readPush(value: unknown): PushSettings | null {
  if (!value) return null;
  const push = asRecord(value);
  return {
    enabled: push.enabled !== false,
    sound: push.sound !== false,
    ask_on_launch: push.ask_on_launch !== false,
    ...texts(push, ['android_channel', 'provider', 'expo_project_id']),
  };
}

function readCompanyCode(config: Fields): string {
  const named =
    config.erp_company_code ||
    asRecord(config.app).erp_company_code ||
    asRecord(config.erp).company_code;
  return typeof named === 'string' ? named.trim().toUpperCase() : '';
}

/** A record that the server left out is the default's. */
export function readAppConfig(answer: Fields): AppConfig {
  return {
    app: 'app' in answer ? readInfo(asRecord(answer.app)) : DEFAULT_APP_CONFIG.app,
    branding: texts(asRecord(answer.branding), ['logo', 'logo_light', 'name', 'tagline']),
    modules: mapRecord(answer.modules, (entry) => ({
      config: asRecord(asRecord(entry).config),
      features: asRecord(asRecord(entry).features),
      label: asText(asRecord(entry).label),
    })),
    enabled: asList(answer.enabled, (key) => asText(key, null)),
    tabs: asList(answer.tabs, (tab) => {
      const { key, label } = texts(asRecord(tab), ['key', 'label']);
      return key ? { key, label } : null;
    }),
    settings: mapRecord(answer.settings, (value) =>
      typeof value === 'object' ? '' : String(value),
    ),
    push: readPush(answer.push),
    commerce: asRecord(answer.commerce),
    erp_company_code: readCompanyCode(answer),
    contact: readContact(answer.contact),
    store: readContact(answer.store),
  };
}

/** In force until a configuration arrives, and again when a reload brings none. */
export const DEFAULT_APP_CONFIG: AppConfig = readAppConfig({
  app: { app_name: 'App', login_required: true },
});

export function readStoreConfig(answer: Fields): StoreConfig {
  const { campaign, dynamic_pricing: pricing } = answer;
  return {
    ...texts(answer, [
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
    store: texts(asRecord(answer.store), [
      'base_currency',
      'default_currency',
      'site_url',
      'website_name',
    ]),
    currencies: asList(answer.currencies, asRecord),
    ai_features: mapRecord(answer.ai_features, asRecord),
    campaign: campaign
      ? texts(asRecord(campaign), [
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
    contact: answer.contact ? readContact(answer.contact) : null,
  };
}
