/** What the servers say about this app and its store, and the switches that follow from it. */
import { APP_KEY, CUSTOMER_APP_KEY, ERP_DEFAULT_CCODE } from '@/config';
import { getCachedBrandLogo, hydrateBrandLogoCache, persistBrandLogo } from '@/config/brandLogo';
import { createStore, derive } from '@/lib/store';
import { asRecord, type Fields } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { storedAnswer } from '@/net/storefront/core';

import { DEFAULT_APP_CONFIG, readAppConfig, readStoreConfig } from './readConfig';
import { overrides } from '../access/overrides';
import type { AppConfig, ConfigValue, StoreConfig } from '../types';

interface Configuration {
  config: AppConfig;
  store: StoreConfig | null;
  /** Whether `config` came from the server, be it through a stored copy. */
  isKnown: boolean;
}

const DEFAULTS: Configuration = { config: DEFAULT_APP_CONFIG, store: null, isKnown: false };
export const configuration = createStore(DEFAULTS);

/** `restoring`: the start isn't over yet. `refreshing`: a reload that pages wait for. */
export const busy = createStore({ restoring: true, refreshing: false });

const LIFE = 10 * 60_000;
/** When the servers themselves last gave what is in force; a stored copy or the defaults don't count. */
let givenAt = 0;

/** Whether it is time to ask again; at once while the firm keeps the app closed. */
export function isConfigurationOld(): boolean {
  const { app } = configuration.get().config;
  return Date.now() - givenAt > LIFE || app.maintenance || !app.app_enabled;
}

const UPDATE_FIELDS = [
  'id',
  'app_key',
  'version',
  'latest_version',
  'min_version',
  'apk_url',
  'force_update',
  'release_notes',
  'bundle_id',
  'ios_url',
  'play_url',
];

const isUsable = (answer: Fields | null) => answer?.success === true && Boolean(answer.app);

/** Updates follow this app's own record; everything else follows the customers' app. */
export function mergeConfig(shared: Fields, own: Fields | null): Fields {
  if (shared.success !== true || !own || !isUsable(own)) return shared;
  const ownApp = asRecord(own.app);
  const updates = UPDATE_FIELDS.filter((field) => Object.hasOwn(ownApp, field));
  const app = Object.fromEntries(updates.map((field) => [field, ownApp[field]]));
  return { ...shared, app: { ...asRecord(shared.app), ...app } };
}

type Answers = [shared: ApiResult, store: ApiResult, own: ApiResult | null];
const hasOwnRecord = CUSTOMER_APP_KEY !== APP_KEY;

const askServers = (): Promise<Answers> =>
  Promise.all([api.appConfig(), api.storeConfig(), hasOwnRecord ? api.appConfig(APP_KEY) : null]);

/** Signing in or out empties the store of public answers; a start without the server needs these. */
export const copyForOffline = async () => void (await askServers());

/** An answer that says nothing new redraws no page. */
const unlessSame = <T>(before: T, now: T): T =>
  JSON.stringify(before) === JSON.stringify(now) ? before : now;

/** Without a usable configuration, `otherwise` is in force. */
function accept([shared, storeAnswer, own]: Answers, otherwise: Configuration) {
  const merged = mergeConfig(shared, own);
  const usable = isUsable(merged);
  const before = configuration.get();
  const config = usable ? readAppConfig(merged) : otherwise.config;
  const store = storeAnswer.success === true ? readStoreConfig(storeAnswer) : before.store;
  configuration.set({
    config: unlessSame(before.config, config),
    store: unlessSame(before.store, store),
    isKnown: usable || otherwise.isKnown,
  });
  const isGiven = (answer: ApiResult) => answer.success === true && !answer._stale;
  givenAt = isGiven(shared) && isGiven(storeAnswer) ? Date.now() : 0;
  if (usable) void persistBrandLogo(config.branding.logo || config.app.logo);
}

let loads = 0;

/**
 * Asks the servers anew. A reload that brings nothing leaves the defaults in force; one that
 * nobody asked for (`keep`) leaves what there is.
 */
export async function loadConfiguration({ keep = false } = {}): Promise<void> {
  const turn = ++loads;
  const answers = await askServers();
  if (turn === loads) accept(answers, keep ? configuration.get() : DEFAULTS);
}

const PATIENCE = 1500;

/** For the start: when the servers take long or are in trouble, what they said last time will do. */
export async function loadFirstConfiguration(): Promise<void> {
  const load = loadConfiguration({ keep: true });
  await Promise.race([load, new Promise((end) => setTimeout(end, PATIENCE))]);
  if (configuration.get().isKnown) return;
  const [shared, storeAnswer, own] = await Promise.all([
    storedAnswer(`/app-config?app=${CUSTOMER_APP_KEY}`),
    storedAnswer('/config'),
    hasOwnRecord ? storedAnswer(`/app-config?app=${APP_KEY}`) : null,
  ]);
  if (!shared || !storeAnswer) return load;
  if (!configuration.get().isKnown) accept([shared, storeAnswer, own], DEFAULTS);
}

/** The firm's logo of last time, shown until the configuration arrives. */
export async function showKnownLogo(): Promise<void> {
  await hydrateBrandLogoCache();
  const logo = getCachedBrandLogo();
  const { config, isKnown } = configuration.get();
  if (!logo || isKnown) return;
  configuration.patch({ config: { ...config, branding: { ...config.branding, logo } } });
}

export async function refresh(showLoading = true): Promise<void> {
  if (showLoading) busy.patch({ refreshing: true });
  try {
    await loadConfiguration();
  } finally {
    if (showLoading) busy.patch({ refreshing: false });
  }
}

/** The value of a switch where one is set; any value that is set decides, also an empty one. */
function switchIn(record: Fields | undefined, key: string): boolean | undefined {
  return record && Object.hasOwn(record, key) ? Boolean(record[key]) : undefined;
}

const PERSONA = ERP_DEFAULT_CCODE.toUpperCase() === 'QZ' ? 'Quenza' : 'Ovia';

export const configValue = derive<ConfigValue>([configuration, overrides, busy], () => {
  const { config, store } = configuration.get();
  const own = overrides.get();
  const { settings, modules, commerce } = config;
  return {
    config,
    store,
    loading: busy.get().restoring || busy.get().refreshing,
    refresh,
    isEnabled: (screen) => switchIn(own.screens, screen) ?? config.enabled.includes(screen),
    moduleConfig: (module) => modules[module]?.config ?? {},
    feat: (module, key, fallback = true) =>
      switchIn(own.features[module], key) ?? switchIn(modules[module]?.features, key) ?? fallback,
    commerce,
    cflag: (flag, fallback = true) => switchIn(asRecord(commerce.flags), flag) ?? fallback,
    aiFeature: (name) => store?.ai_features[name]?.app !== false,
    assistantName:
      (settings.voice_assistant_name || settings.assistant_name || '').trim() || PERSONA,
    erpCcode: config.erp_company_code || ERP_DEFAULT_CCODE,
  };
});
