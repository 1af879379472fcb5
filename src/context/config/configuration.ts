/** The app and store configuration from the server, and the feature flags derived from it. */
import { APP_KEY, CUSTOMER_APP_KEY, ERP_DEFAULT_CCODE } from '@/config';
import { dockAiLabel } from '@/config/assistantName';
import { getCachedBrandLogo, hydrateBrandLogoCache, persistBrandLogo } from '@/config/brandLogo';
import { keepNames } from '@/i18n/names';
import { isStale } from '@/lib/dates';
import { createLatest } from '@/lib/latest';
import { createStore, derive } from '@/lib/store';
import { asRecord, type Fields } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { cachedResponse } from '@/net/storefront/core';

import { DEFAULT_APP_CONFIG, readAppConfig, readStoreConfig } from './readConfig';
import type { AppConfig, StoreConfig } from './types';
import { overrides } from '../access/overrides';
import type { ConfigValue } from '../types';

interface Configuration {
  config: AppConfig;
  store: StoreConfig | null;
  /** Whether `config` came from the server, directly or through the cache. */
  isLoaded: boolean;
}

const DEFAULTS: Configuration = { config: DEFAULT_APP_CONFIG, store: null, isLoaded: false };
export const configuration = createStore(DEFAULTS);

/** `restoring`: startup is still running. `refreshing`: a reload that screens wait for. */
export const loadingState = createStore({ restoring: true, refreshing: false });

/** When the current configuration was fetched; 0 for a cached copy or the defaults. */
let fetchedAt = 0;

/** Always stale while the app is disabled or in maintenance, so that reopening is noticed. */
export function isConfigurationStale(): boolean {
  const { app } = configuration.get().config;
  return isStale(fetchedAt) || app.maintenance || !app.app_enabled;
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

const isUsable = (response: Fields | null) => response?.success === true && Boolean(response.app);

/** Update fields come from this app's own record, everything else from the customer app's. */
export function mergeConfig(shared: Fields, own: Fields | null): Fields {
  if (shared.success !== true || !own || !isUsable(own)) return shared;
  const ownApp = asRecord(own.app);
  const updates = UPDATE_FIELDS.filter((field) => Object.hasOwn(ownApp, field));
  const app = Object.fromEntries(updates.map((field) => [field, ownApp[field]]));
  return { ...shared, app: { ...asRecord(shared.app), ...app } };
}

type Responses = [shared: ApiResult, store: ApiResult, own: ApiResult | null];
const hasOwnRecord = CUSTOMER_APP_KEY !== APP_KEY;

const fetchConfigs = (): Promise<Responses> =>
  Promise.all([api.appConfig(), api.storeConfig(), hasOwnRecord ? api.appConfig(APP_KEY) : null]);

/** Preserves identity, so that an unchanged response causes no re-render. */
const reuseIfEqual = <T>(previous: T, next: T): T =>
  JSON.stringify(previous) === JSON.stringify(next) ? previous : next;

/** Uses `fallback` when the responses contain no usable configuration. */
function applyResponses([shared, storeResponse, own]: Responses, fallback: Configuration) {
  const merged = mergeConfig(shared, own);
  const usable = isUsable(merged);
  const previous = configuration.get();
  const config = usable ? readAppConfig(merged) : fallback.config;
  const store = storeResponse.success === true ? readStoreConfig(storeResponse) : previous.store;
  configuration.set({
    config: reuseIfEqual(previous.config, config),
    store: reuseIfEqual(previous.store, store),
    isLoaded: usable || fallback.isLoaded,
  });
  const { app, branding } = config;
  keepNames([
    app.app_name,
    branding.name,
    store?.name ?? '',
    assistantNameOf(config),
    dockAiLabel(),
  ]);
  const isFresh = (response: ApiResult) => response.success === true && !response._stale;
  fetchedAt = isFresh(shared) && isFresh(storeResponse) ? Date.now() : 0;
  if (usable) void persistBrandLogo(config.branding.logo || config.app.logo);
}

const requests = createLatest();

/**
 * Refetches the configuration. A failure resets it to the defaults, unless `keepCurrent` is set
 * (for background reloads).
 */
export async function loadConfiguration({ keepCurrent = false } = {}): Promise<void> {
  const isLatest = requests.start();
  const responses = await fetchConfigs();
  if (isLatest()) applyResponses(responses, keepCurrent ? configuration.get() : DEFAULTS);
}

/** Signing in or out clears the response cache, and an offline start needs these responses. */
export const reloadAfterSessionChange = () => loadConfiguration({ keepCurrent: true });

const RETRY_DELAYS_MS = [1000, 4000, 15_000, 60_000];

/** Retries after a failed start: until a configuration arrives, the app has only its defaults. */
export async function retryFirstConfiguration(): Promise<void> {
  for (const delay of RETRY_DELAYS_MS) {
    if (configuration.get().isLoaded) return;
    await new Promise((resolve) => setTimeout(resolve, delay));
    if (!configuration.get().isLoaded) await loadConfiguration({ keepCurrent: true });
  }
}

const STARTUP_WAIT_MS = 1500;

/** At startup, falls back to the cached responses when the server is slow or failing. */
export async function loadFirstConfiguration(): Promise<void> {
  const load = loadConfiguration({ keepCurrent: true });
  await Promise.race([load, new Promise((resolve) => setTimeout(resolve, STARTUP_WAIT_MS))]);
  if (configuration.get().isLoaded) return;
  const [shared, storeResponse, own] = await Promise.all([
    cachedResponse(`/app-config?app=${CUSTOMER_APP_KEY}`),
    cachedResponse('/config'),
    hasOwnRecord ? cachedResponse(`/app-config?app=${APP_KEY}`) : null,
  ]);
  if (!shared || !storeResponse) return load;
  if (!configuration.get().isLoaded) applyResponses([shared, storeResponse, own], DEFAULTS);
}

/** Shows the cached logo until the configuration arrives. */
export async function showCachedLogo(): Promise<void> {
  await hydrateBrandLogoCache();
  const logo = getCachedBrandLogo();
  const { config, isLoaded } = configuration.get();
  if (!logo || isLoaded) return;
  configuration.patch({ config: { ...config, branding: { ...config.branding, logo } } });
}

export async function refresh(showLoading = true): Promise<void> {
  if (showLoading) loadingState.patch({ refreshing: true });
  try {
    await loadConfiguration();
  } finally {
    if (showLoading) loadingState.patch({ refreshing: false });
  }
}

/** Undefined only when the key is absent; an empty value counts as false. */
function readFlag(record: Fields | undefined, key: string): boolean | undefined {
  return record && Object.hasOwn(record, key) ? Boolean(record[key]) : undefined;
}

const PERSONA = ERP_DEFAULT_CCODE.toUpperCase() === 'QZ' ? 'Quenza' : 'Ovia';

const assistantNameOf = ({ settings }: AppConfig) =>
  (settings.voice_assistant_name || settings.assistant_name || '').trim() || PERSONA;

export const configValue = derive<ConfigValue>([configuration, overrides, loadingState], () => {
  const { config, store } = configuration.get();
  const own = overrides.get();
  const { modules, commerce } = config;
  const isEnabled = (screen: string) =>
    readFlag(own.screens, screen) ?? config.enabled.includes(screen);
  return {
    config,
    store,
    loading: loadingState.get().restoring || loadingState.get().refreshing,
    refresh,
    isEnabled,
    canChat: !modules.clientchat || isEnabled('clientchat'),
    moduleConfig: (module) => modules[module]?.config ?? {},
    feat: (module, key, fallback = true) =>
      readFlag(own.features[module], key) ?? readFlag(modules[module]?.features, key) ?? fallback,
    commerce,
    cflag: (flag, fallback = true) => readFlag(asRecord(commerce.flags), flag) ?? fallback,
    aiFeature: (name) => store?.ai_features[name]?.app !== false,
    assistantName: assistantNameOf(config),
    erpCcode: config.erp_company_code || ERP_DEFAULT_CCODE,
  };
});

/**
 * The shop's base currency, which applies to amounts without a code. Empty until the configuration
 * has loaded, because documents must not guess it.
 */
export const shopCurrency = (): string => configuration.get().store?.store.base_currency ?? '';
