/** The accent for non-React code: a mutable object that tracks the theme's primary colour. */
import { createEmitter } from '@/lib/emitter';

import type { AppTheme } from './build';
import { alpha as withAlpha, darken, lighten } from './colour';
import { legible } from './readableOn';

const DEFAULT_ACCENT = '#E07820';

const shadesOf = (gold: string) => ({
  gold,
  lite: lighten(gold, 0.55),
  deep: darken(gold, 0.28),
  a: (opacity = 1) => withAlpha(gold, opacity),
});

/** Not reactive: components use `useAccent()` instead. */
export const ACC = { ...shadesOf(DEFAULT_ACCENT), lite: '#f3d68f', deep: '#A85A12' };
export const accentOf = ({ primary }: AppTheme) => shadesOf(primary);

/** The accent's deep shade for text; the primary colour on a dark theme, where it is too dark. */
export const deepAccent = (theme: AppTheme) => (theme.dark ? theme.primary : accentOf(theme).deep);

/** The accent for text on `goldSoft` or a paler wash of the accent, where it would be too faint. */
export const accentOnSoft = ({ primary, goldSoft }: AppTheme) => legible(primary, goldSoft);

const emitter = createEmitter<[accent: typeof ACC]>();
export const onAccentChange = emitter.subscribe;

export function setAccentPalette(colour?: unknown): void {
  const gold = String(colour || DEFAULT_ACCENT);
  if (gold === ACC.gold) return;
  Object.assign(ACC, shadesOf(gold));
  emitter.emit(ACC);
}
