import type { Fields } from '@/net/reading';
import type { AppearancePrefs } from '@/theme/appearance';
import type { AppTheme } from '@/theme/build';

import type { AppConfig, StoreConfig } from './config/types';
import type { CurrencyOption } from './preferences/types';
import type { AccountActions, SessionUser } from './session/types';

// Each part has its own hook. A screen that needs one part uses that hook rather than `useApp()`.

export interface ConfigValue {
  config: AppConfig;
  /** Null until the store's configuration has first loaded. */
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
  /** Whether customers can write to the showroom; they can if the configuration doesn't say. */
  canChat: boolean;
  assistantName: string;
  erpCcode: string;
}

export interface SessionValue extends AccountActions {
  user: SessionUser | null;
  isAuthed: boolean;
  isAdmin: boolean;
  /** Why the saved session could not be restored; shown on the sign-in screen. */
  error: string | null;
  /** Incremented for every new staff session. */
  erpSeq: number;
  seenOnboarding: boolean;
  completeOnboarding: () => Promise<void>;
}

export interface CurrencyValue {
  currency: CurrencyOption;
  currencies: CurrencyOption[];
  setCurrency: (code: string) => void;
  /** Formats a base-currency amount in the selected currency. */
  money: (amount: unknown) => string;
}

export interface LanguageValue {
  lang: string;
  setLanguage: (code: string) => Promise<void>;
  /** Translates a key into the current language. */
  t: (key: string, fallback?: string) => string;
}

export interface AppearanceValue {
  theme: AppTheme;
  /** The persisted preferences; null until loaded. */
  themePrefs: AppearancePrefs | null;
  /** The preview while one is shown, else the persisted preferences. */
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
