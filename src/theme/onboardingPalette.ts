/** The colours of the onboarding portal. */
import type { AppTheme } from './build';
import * as colours from './colour';
import { createThemedPalette } from './themedPalette';

const FIRST = {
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

/** From the first theme on, the record also holds all that the theme holds. */
export const OB: typeof FIRST & Partial<AppTheme> = { ...FIRST };

const palette = createThemedPalette(OB, ({ primary }) => ({
  primaryDeep: primary,
  primaryLite: primary,
  accentDeep: primary,
  accentLite: primary,
}));
export const setOnboardingPalette = palette.follow;
export const onOnboardingThemeChange = palette.onChange;

const hasSixDigits = (colour: string) => colour.replace('#', '').length === 6;

/** A colour of another form comes back as it is; the same holds for `darken`. */
export const alpha = (colour: string, opacity = 1) =>
  hasSixDigits(colour) ? colours.alpha(colour, opacity) : colour;

export const darken = (colour: string, share = 0.15) =>
  hasSixDigits(colour) ? colours.darken(colour, share) : colour;
