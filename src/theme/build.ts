/** The theme that every page reads, and the one in force. */
import { createEmitter } from '@/lib/emitter';

import { resolvePreset, type FontFace } from './fonts';
import { appearanceTokens, type AppearanceTokens } from './tokens';

export interface AppTheme extends AppearanceTokens {
  marketingScale: string | null | undefined;
  reducedEffects: boolean;
  glow: boolean;
  gradientBtn: boolean;
  glowShadow: AppearanceTokens['elevation'];
  fontPreset: string;
  /** No face: the system's own. */
  fontHeading: FontFace | null;
  fontBody: FontFace | null;
  fontBodyBold: FontFace | null;
  primaryGrad: [string, string];
  accentGrad: [string, string];
}

/** The device's look, its brightness already resolved, and the server's settings. */
export interface ThemeSource {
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
  const look = source?.theme ?? {};
  const settings = source?.settings ?? {};
  const tokens = appearanceTokens(look.preset, look.mode, look.user_primary);
  const reducedEffects = look.reducedEffects === true;
  const glow = !reducedEffects && isOn(settings.glow_enabled);
  const fonts = resolvePreset(settings.font_preset);

  return {
    ...tokens,
    marketingScale: look.marketingScale,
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
const listeners = createEmitter<[]>();
export const onAppearanceTheme = listeners.subscribe;

export const getAppearanceTheme = (): AppTheme => (current ??= buildTheme());

/** Restyles every open page at once, so call it from an event or an effect, not while drawing. */
export function setAppearanceTheme(theme: AppTheme): void {
  // A theme built anew from the same choices is no change of look.
  if (JSON.stringify(theme) === JSON.stringify(getAppearanceTheme())) return;
  current = theme;
  listeners.emit();
}
