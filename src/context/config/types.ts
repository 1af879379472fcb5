import type { Fields } from '@/net/reading';

export interface AppInfo {
  app_name: string;
  name: string;
  tagline: string;
  login_required: boolean;
  app_enabled: boolean;
  maintenance: boolean;
  force_update: boolean;
  min_version: string;
  version: string;
  latest_version: string;
  apk_url: string;
  play_url: string;
  ios_url: string;
  release_notes: string;
  splash_image: string;
  erp_company_code: string;
  assistant_name: string;
  logo: string;
  id: string;
  app_key: string;
  bundle_id: string;
  website: string;
}

export interface BrandingInfo {
  logo: string;
  logo_light: string;
  name: string;
  tagline: string;
}

export interface ModuleEntry {
  /** Texts and images for the module's screens; read them through `moduleConfig()`. */
  config: Fields;
  /** Feature flags; read them through `feat()`. */
  features: Fields;
  label: string;
}

export interface TabEntry {
  key: string;
  label: string;
}

/** Text values by key. A missing one is undefined. */
export type AppSettings = Record<string, string>;

export interface PushSettings {
  enabled?: boolean;
  sound?: boolean;
  android_channel?: string;
  ask_on_launch?: boolean;
  provider?: string;
  expo_project_id?: string;
}

/** How to reach the firm. */
export interface ContactDetails {
  name: string;
  phone: string;
  email: string;
  address: string;
  website: string;
}

export interface AppConfig {
  app: AppInfo;
  branding: BrandingInfo;
  modules: Record<string, ModuleEntry>;
  /** Keys of the enabled screens; read them through `isEnabled()`. */
  enabled: string[];
  tabs: TabEntry[];
  settings: AppSettings;
  /** Null until the server sends push settings. */
  push: PushSettings | null;
  commerce: Fields;
  /** From the first response field that has one; empty when none does. */
  erp_company_code: string;
  contact: ContactDetails;
  store: ContactDetails;
}

export interface Campaign {
  headline: string;
  subheadline: string;
  offer_text: string;
  cta: string;
  banner_from: string;
  banner_to: string;
}

export interface StoreConfig {
  store: {
    base_currency: string;
    default_currency: string;
    site_url: string;
    website_name: string;
  };
  /** Rows as sent; the app offers them as `currencies`. */
  currencies: Fields[];
  ai_features: Record<string, Fields>;
  campaign: Campaign | null;
  dynamic_pricing: { enabled: boolean; gold_rate_22k: number } | null;
  logo: string;
  logo_light: string;
  name: string;
  tagline: string;
  website_name: string;
  website: string;
  site_url: string;
  web_url: string;
  url: string;
  email: string;
  phone: string;
  contact: ContactDetails | null;
}
