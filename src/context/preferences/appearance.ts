/** Builds the theme from the user's preferences, the system settings and the server's settings. */
import { createStore, derive } from '@/lib/store';
import {
  colourScheme,
  onColourScheme,
  onReduceMotion,
  reduceMotion,
  setRootBackground,
} from '@/platform/appState';
import { keyValue } from '@/platform/store';
import { setAccentPalette } from '@/theme/accent';
import {
  createAppearanceStorage,
  normalizeAppearance,
  resolveBrightness,
  type AppearancePrefs,
} from '@/theme/appearance';
import {
  buildTheme,
  getAppearanceTheme,
  onAppearanceTheme,
  setAppearanceTheme,
} from '@/theme/build';
import { ERP_PICKED_ACCENT, setErpPalette } from '@/theme/erpPalette';
import { setOnboardingPalette } from '@/theme/onboardingPalette';

import { configuration } from '../config/configuration';
import type { AppearanceValue } from '../types';

/**
 * `preview` outranks `saved` wherever the two meet. `ready` becomes true after the first theme has
 * been applied, and nothing here sets it back.
 */
interface AppearanceState {
  saved: AppearancePrefs | null;
  preview: AppearancePrefs | null;
  ready: boolean;
}

const state = createStore<AppearanceState>({ saved: null, preview: null, ready: false });
const device = createStore({ scheme: colourScheme(), reducedMotion: false });
/**
 * Whatever the storage reports as saved lands in `state`, from where `builtTheme` and
 * `appearanceValue` pick it up.
 */
const storage = createAppearanceStorage(keyValue, (saved) => state.patch({ saved }));

declare global {
  /** The saved brightness, for palettes that are set up before the theme. */
  var __QV_THEME_MODE: string | null | undefined;
}

const settings = {
  get: () => configuration.get().config.settings,
  subscribe: configuration.subscribe,
};

const builtTheme = derive([settings, state, device], () => {
  const { saved, preview } = state.get();
  const { scheme, reducedMotion } = device.get();
  // A preview replaces the saved preferences as a whole; the two aren't merged.
  const prefs = normalizeAppearance(preview ?? saved);
  return buildTheme({
    settings: settings.get(),
    theme: {
      preset: prefs.preset,
      marketingScale: prefs.marketingScale,
      mode: resolveBrightness(prefs.mode, scheme),
      user_primary: prefs.primary,
      reducedEffects: prefs.reducedEffects || reducedMotion,
    },
  });
});

/**
 * Hands one theme to each holder of colours. The comparison is by identity, so being notified
 * again about the same theme object repeats none of these calls.
 */
function applyTheme() {
  const theme = builtTheme.get();
  if (theme === appliedTheme) return;
  appliedTheme = theme;
  setAppearanceTheme(theme);
  setAccentPalette(theme.primary);
  setErpPalette(theme);
  setOnboardingPalette(theme);
  setRootBackground(theme.bg);
}
let appliedTheme: unknown = null;

/** Loads and applies the saved theme and subscribes to system changes; returns the cleanup. */
export function startAppearance(): () => void {
  // Subscribing comes before the loading below, so a system change in the meantime still reaches
  // `device`. Until `ready`, a rebuilt theme isn't applied, or the defaults would flash up before
  // the saved theme.
  const unsubscribes = [
    onColourScheme((scheme) => device.patch({ scheme })),
    onReduceMotion((reducedMotion) => device.patch({ reducedMotion })),
    builtTheme.subscribe(() => state.get().ready && applyTheme()),
  ];
  // `device` starts with `reducedMotion: false`, because this setting, unlike the colour scheme,
  // is only available asynchronously.
  void reduceMotion().then((reducedMotion) => device.patch({ reducedMotion }));
  // `finally` runs after a failed load too: the app then starts with the normalised defaults
  // instead of waiting for `ready` forever.
  void storage.hydrate().finally(() => {
    // Must precede the first theme: the staff palette reads it on initialisation.
    globalThis.__QV_THEME_MODE = storage.storedMode();
    if (ERP_PICKED_ACCENT) setAccentPalette(ERP_PICKED_ACCENT);
    applyTheme();
    // Comes last, so that whoever sees `appearanceReady` finds the theme already applied.
    state.patch({ ready: true });
  });
  return () => unsubscribes.forEach((unsubscribe) => unsubscribe());
}

/**
 * Takes the mode from what `save` resolves with, since `prefs` may hold only some of the fields
 * and lack `mode`.
 */
async function setThemePrefs(prefs: Partial<AppearancePrefs>): Promise<AppearancePrefs> {
  const saved = await storage.save(prefs);
  globalThis.__QV_THEME_MODE = saved.mode;
  return saved;
}

const previewAppearance = (prefs: Partial<AppearancePrefs>) =>
  state.patch({ preview: normalizeAppearance(prefs) });
const cancelAppearancePreview = () => state.patch({ preview: null });

/** If persisting fails, this rejects and the preview stays. */
async function applyAppearance(prefs: Partial<AppearancePrefs>): Promise<AppearancePrefs> {
  // Saving comes first: if the preview ended earlier, the old theme would show while the write is
  // under way.
  const saved = await setThemePrefs(prefs);
  cancelAppearancePreview();
  return saved;
}

/**
 * Gives the applied theme the shape of a store, so that `appearanceValue` reports the theme in use
 * and not one that `builtTheme` has yet to hand over.
 */
const theme = { get: getAppearanceTheme, subscribe: onAppearanceTheme };

export const appearanceValue = derive<AppearanceValue>([theme, state], () => {
  const { saved, preview, ready } = state.get();
  const effective = preview ?? saved;
  // Without preferences this is NaN, which fails `scale > 0` just as 0 or a negative number does,
  // so the font scale falls back to 1.
  const scale = Number(effective?.scale);
  return {
    theme: theme.get(),
    themePrefs: saved,
    effectiveThemePrefs: effective,
    fontScale: scale > 0 ? scale : 1,
    appearanceReady: ready,
    setThemePrefs,
    previewAppearance,
    cancelAppearancePreview,
    applyAppearance,
  };
});
