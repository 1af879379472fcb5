/** The colours of the onboarding portal. */
import type { AppTheme } from './build';
import * as colours from './colour';
import { createThemedPalette } from './themedPalette';

const DEFAULTS = {
  primary: '#4A28CB',
  primaryDeep: '#2E1885',
  primaryLite: '#8B5CF6',
  accent: '#1857E4',
  accentDeep: '#123FA8',
  accentLite: '#6E9BF2',
  bg: '#FFFFFF',
  card: '#FFFFFF',
  surface: '#FFFFFF',
  fill: '#F4F3FB',
  line: '#E4E1F2',
  ink: '#0A0F35',
  sub: '#5B6180',
  faint: '#8E93AE',
  onPrimary: '#FFFFFF',
  success: '#16A34A',
  danger: '#DC2626',
  warn: '#D97706',
  info: '#2563EB',
};

/** Once a theme has been applied, the palette also has all the theme's fields. */
export const OB: typeof DEFAULTS & Partial<AppTheme> = { ...DEFAULTS };

const palette = createThemedPalette(OB, ({ primary }) => ({
  primaryDeep: primary,
  primaryLite: primary,
  accentDeep: primary,
  accentLite: primary,
}));
export const setOnboardingPalette = palette.applyTheme;
export const onOnboardingThemeChange = palette.onChange;

const hasSixDigits = (colour: string) => colour.replace('#', '').length === 6;

/** Like `darken` below, returns anything but a six-digit hex colour unchanged. */
export const alpha = (colour: string, opacity = 1) =>
  hasSixDigits(colour) ? colours.alpha(colour, opacity) : colour;

export const darken = (colour: string, amount = 0.15) =>
  hasSixDigits(colour) ? colours.darken(colour, amount) : colour;
