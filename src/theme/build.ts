/** Builds the theme and holds the current one. */
import { createEmitter } from '@/lib/emitter';

import { resolvePreset, type FontName } from './fonts';
import { appearanceTokens, type AppearanceTokens } from './tokens';

export interface AppTheme extends AppearanceTokens {
  marketingScale: string | null | undefined;
  reducedEffects: boolean;
  glow: boolean;
  gradientBtn: boolean;
  glowShadow: AppearanceTokens['elevation'];
  fontPreset: string;
  /** Null means the system font. */
  fontHeading: FontName | null;
  fontBody: FontName | null;
  fontBodyBold: FontName | null;
  primaryGrad: [string, string];
  accentGrad: [string, string];
}

/** The user's preferences, with `mode` resolved to light or dark, and the server's settings. */
interface ThemeSource {
  theme?: {
    preset?: unknown;
    mode?: string;
    user_primary?: unknown;
    reducedEffects?: unknown;
    marketingScale?: string | null;
  } | null;
  settings?: { glow_enabled?: unknown; gradient_buttons?: unknown; font_preset?: unknown } | null;
}

const isOn = (setting: unknown) => String(setting ?? '1') !== '0';

export function buildTheme(source?: ThemeSource | null): AppTheme {
  const prefs = source?.theme ?? {};
  const settings = source?.settings ?? {};
  const tokens = appearanceTokens(prefs.preset, prefs.mode, prefs.user_primary);
  const reducedEffects = prefs.reducedEffects === true;
  const glow = !reducedEffects && isOn(settings.glow_enabled);
  const fonts = resolvePreset(settings.font_preset);

  return {
    ...tokens,
    marketingScale: prefs.marketingScale,
    reducedEffects,
    glow,
    gradientBtn: !reducedEffects && isOn(settings.gradient_buttons),
    glowShadow: {
      ...tokens.elevation,
      shadowColor: tokens.primary,
      shadowOpacity: glow ? 0.16 : 0,
      shadowRadius: glow ? 10 : 0,
    },
    fontPreset: String(settings.font_preset || 'default'),
    fontHeading: fonts.heading,
    fontBody: fonts.body,
    fontBodyBold: fonts.bodyBold,
    primaryGrad: [tokens.primary, tokens.primary],
    accentGrad: [tokens.surface, tokens.card],
  };
}

let current: AppTheme | undefined;
const emitter = createEmitter<[]>();
export const onAppearanceTheme = emitter.subscribe;

export const getAppearanceTheme = (): AppTheme => (current ??= buildTheme());

/** Re-renders every mounted screen, so call it from an event or effect, never during render. */
export function setAppearanceTheme(theme: AppTheme): void {
  // An equal theme must not trigger a re-render.
  if (JSON.stringify(theme) === JSON.stringify(getAppearanceTheme())) return;
  current = theme;
  emitter.emit();
}
