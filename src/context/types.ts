import type { Fields, Id } from '@/net/reading';
import type { AppearancePrefs } from '@/theme/appearance';
import type { AppTheme } from '@/theme/build';

export type { Fields, Id } from '@/net/reading';

// ---- The configuration of the app and of the store. It was read with care when it arrived. ----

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
  /** Texts and pictures of the module's pages; read them through `moduleConfig()`. */
  config: Fields;
  /** Switches; read them through `feat()`. */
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
  /** Keys of the pages that are switched on; read them through `isEnabled()`. */
  enabled: string[];
  tabs: TabEntry[];
  settings: AppSettings;
  /** Null until the server sends push settings. */
  push: PushSettings | null;
  commerce: Fields;
  /** The first of the places where the server may name it; empty when it names none. */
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

export interface CurrencyOption {
  code: string;
  symbol: string;
  /** What one unit is worth in the unit of the store's rates; absent on the fallback. */
  rate?: number;
  /** What an amount in the store's base currency is multiplied by. */
  factor: number;
}

// ---- The person ----

/** The signed-in person, a customer or a member of staff. Texts are texts, whatever was sent. */
export interface SessionUser {
  id?: Id;
  customer_id?: Id;
  name?: string;
  full_name?: string;
  first_name?: string;
  firstname?: string;
  lastname?: string;
  display_name?: string;
  customer_name?: string;
  party_name?: string;
  ledger_name?: string;
  email?: string;
  email_id?: string;
  phone?: string;
  phone_number?: string;
  mobile?: string;
  mobile_no?: string;
  city?: string;
  state?: string;
  address?: string;
  role?: string;
  twofa_enabled?: boolean;
  reward_points?: number;
  /** Whatever else the server sent. */
  [field: string]: unknown;
}

/** How a sign-in or account action ended. */
export interface AuthResult {
  ok: boolean;
  /** Always there on a failure. */
  message?: string;
  token?: string;
  user?: SessionUser;
  /** The staff server answered that this person is a customer: go to this route. */
  portal?: 'Main';
  customerMode?: true;
}

export interface AccountActions {
  login: (email: string, password: string, extra?: Fields) => Promise<AuthResult>;
  loginWithToken: (token: string) => Promise<AuthResult>;
  erpLogin: (
    companyCode: string,
    email: string,
    password: string,
    extra?: Fields,
  ) => Promise<AuthResult>;
  erpLoginWithToken: (token: string) => Promise<AuthResult>;
  erpSwitchUser: (id: Id) => Promise<AuthResult>;
  erpSwitchBack: () => Promise<AuthResult>;
  register: (details: Fields) => Promise<AuthResult>;
  logout: () => Promise<void>;
  forgotPassword: (email: string) => Promise<AuthResult>;
  resetPassword: (details: { email: string; otp: string; password: string }) => Promise<AuthResult>;
  phoneSendOtp: (phone: string) => Promise<AuthResult>;
  phoneVerifyOtp: (phone: string, code: string) => Promise<AuthResult>;
  phoneFirebaseLogin: (idToken: string) => Promise<AuthResult>;
  changePassword: (current: string, next: string) => Promise<AuthResult>;
  saveProfile: (profile: Fields) => Promise<AuthResult>;
}

// ---- What the small hooks give. A page that needs one of them uses that one, not `useApp()`. ----

export interface ConfigValue {
  config: AppConfig;
  /** Null until the store's configuration arrived for the first time. */
  store: StoreConfig | null;
  /** True until the saved session was restored, and while `refresh()` runs. */
  loading: boolean;
  refresh: (showLoading?: boolean) => Promise<void>;
  isEnabled: (screen: string) => boolean;
  moduleConfig: (module: string) => Fields;
  feat: (module: string, key: string, fallback?: boolean) => boolean;
  commerce: Fields;
  cflag: (flag: string, fallback?: boolean) => boolean;
  aiFeature: (name: string) => boolean;
  assistantName: string;
  erpCcode: string;
}

export interface SessionValue extends AccountActions {
  user: SessionUser | null;
  isAuthed: boolean;
  isAdmin: boolean;
  /** Why the saved session could not be restored; the sign-in page tells it. */
  error: string | null;
  /** Grows with every new staff session. */
  erpSeq: number;
  seenOnboarding: boolean;
  completeOnboarding: () => Promise<void>;
}

export interface CurrencyValue {
  currency: CurrencyOption;
  currencies: CurrencyOption[];
  setCurrency: (code: string) => void;
  /** An amount of the store's base currency in the chosen one. */
  money: (amount: unknown) => string;
}

export interface LanguageValue {
  lang: string;
  setLanguage: (code: string) => Promise<void>;
  /** The text of a key in the current language. */
  t: (key: string, fallback?: string) => string;
}

export interface AppearanceValue {
  theme: AppTheme;
  /** The saved choice; null until it was read. */
  themePrefs: AppearancePrefs | null;
  /** The preview while one is shown, else the saved choice. */
  effectiveThemePrefs: AppearancePrefs | null;
  fontScale: number;
  appearanceReady: boolean;
  setThemePrefs: (prefs: Partial<AppearancePrefs>) => Promise<AppearancePrefs>;
  previewAppearance: (prefs: Partial<AppearancePrefs>) => void;
  cancelAppearancePreview: () => void;
  applyAppearance: (prefs: Partial<AppearancePrefs>) => Promise<AppearancePrefs>;
}

export interface AppContextValue
  extends ConfigValue, SessionValue, CurrencyValue, LanguageValue, AppearanceValue {}

// ---- Access, wishlist, cart, notices ----

export interface MyAccessState {
  allowed: string[] | null;
  disabled: string[];
  isAdmin: boolean;
  /** Whether trade prices may be shown; null when the server said nothing. */
  price: boolean | null;
  can: (key?: string) => boolean;
  refresh: () => Promise<void>;
}

export interface NamedWishlist {
  id: Id;
  name: string;
  /** Null when the server did not count. */
  item_count: number | null;
  [field: string]: unknown;
}

/** A piece by its record (`id`, else `stock_id`) or by its id alone. */
export type PieceLike = Fields | Id | null | undefined;

export interface WishlistValue {
  ids: ReadonlySet<string>;
  count: number;
  has: (id: Id) => boolean;
  /** Saves a piece, or opens the list picker for it; false when there was nothing to do. */
  add: (piece: PieceLike) => boolean;
  remove: (id: Id) => void;
  /** Marks a piece as saved without telling the server. */
  bump: (id: Id | null | undefined) => void;
  setSaved: (piece: PieceLike, saved: boolean) => void;
  merge: (ids: readonly Id[]) => void;
  refresh: () => Promise<void>;
  lists: NamedWishlist[];
  loadLists: () => Promise<NamedWishlist[]>;
  /** False when the server didn't confirm it. */
  saveTo: (listId: Id, piece: PieceLike) => Promise<boolean>;
  /** Opens the list picker; null closes it. */
  promptSave: (piece: PieceLike) => void;
}

export interface CartLine {
  id: Id;
  name: string;
  code: string;
  /** In the store's base currency. */
  price: number;
  image: string;
  qty: number;
}

export interface Coupon {
  code: string;
  discount: unknown;
}

export interface CartValue {
  items: CartLine[];
  count: number;
  subtotal: number;
  discount: number;
  coupon: Coupon | null;
  giftMessage: string;
  add: (piece: Fields, qty?: number) => void;
  setQty: (id: Id, qty: number) => void;
  remove: (id: Id) => void;
  clear: () => void;
  inCart: (id: Id) => boolean;
  setCoupon: (coupon: Coupon) => void;
  removeCoupon: () => void;
  setGiftMessage: (text: string) => void;
}

/** What a push notification carries: a route or an alias in `screen`, and the route's params. */
export type PushPayload = Fields;

export interface NotifyItem {
  id: number;
  title: string;
  body: string;
  screen: string;
  data: PushPayload;
}
