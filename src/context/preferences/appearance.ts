/** The look: the person's choice on this device, the device's own wishes, and the server's settings. */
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
import { setErpPalette } from '@/theme/erpPalette';
import { setOnboardingPalette } from '@/theme/onboardingPalette';

import { configuration } from '../config/configuration';
import type { AppearanceValue } from '../types';

interface Look {
  saved: AppearancePrefs | null;
  preview: AppearancePrefs | null;
  ready: boolean;
}

const look = createStore<Look>({ saved: null, preview: null, ready: false });
const device = createStore({ scheme: colourScheme(), reducedMotion: false });
const storage = createAppearanceStorage(keyValue, (saved) => look.patch({ saved }));

declare global {
  /** The saved brightness, for palettes that are set up before the theme. */
  var __QV_THEME_MODE: string | null | undefined;
}

const settings = {
  get: () => configuration.get().config.settings,
  subscribe: configuration.subscribe,
};

const built = derive([settings, look, device], () => {
  const { saved, preview } = look.get();
  const { scheme, reducedMotion } = device.get();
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

function dress() {
  const theme = built.get();
  if (theme === dressed) return;
  dressed = theme;
  setAppearanceTheme(theme);
  setAccentPalette(theme.primary);
  setErpPalette(theme);
  setOnboardingPalette(theme);
  setRootBackground(theme.bg);
}
let dressed: unknown = null;

/** Reads the saved look, dresses the app in it, and follows the device; answers how to stop. */
export function startAppearance(): () => void {
  const ends = [
    onColourScheme((scheme) => device.patch({ scheme })),
    onReduceMotion((reducedMotion) => device.patch({ reducedMotion })),
    built.subscribe(() => look.get().ready && dress()),
  ];
  void reduceMotion().then((reducedMotion) => device.patch({ reducedMotion }));
  void storage.hydrate().finally(() => {
    // Before the first theme: the staff palette takes it up when it is first set up.
    globalThis.__QV_THEME_MODE = look.get().saved?.mode ?? null;
    dress();
    look.patch({ ready: true });
  });
  return () => ends.forEach((end) => end());
}

async function setThemePrefs(prefs: Partial<AppearancePrefs>): Promise<AppearancePrefs> {
  const saved = await storage.save(prefs);
  globalThis.__QV_THEME_MODE = saved.mode;
  return saved;
}

const previewAppearance = (prefs: Partial<AppearancePrefs>) =>
  look.patch({ preview: normalizeAppearance(prefs) });
const cancelAppearancePreview = () => look.patch({ preview: null });

/** When the device can't save the choice, the preview stays, and the caller hears of it. */
async function applyAppearance(prefs: Partial<AppearancePrefs>): Promise<AppearancePrefs> {
  const saved = await setThemePrefs(prefs);
  cancelAppearancePreview();
  return saved;
}

const theme = { get: getAppearanceTheme, subscribe: onAppearanceTheme };

export const appearanceValue = derive<AppearanceValue>([theme, look], () => {
  const { saved, preview, ready } = look.get();
  const effective = preview ?? saved;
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
