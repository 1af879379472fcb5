/** The accent for code outside the pages: one record that always holds the theme's primary colour. */
import { createEmitter } from '@/lib/emitter';

import type { AppTheme } from './build';
import { alpha, darken, lighten } from './colour';

const FIRST_GOLD = '#E07820';

const shadesOf = (gold: string) => ({
  gold,
  lite: lighten(gold, 0.55),
  deep: darken(gold, 0.28),
  a: (opacity = 1) => alpha(gold, opacity),
});

/** For styles and for code outside the pages. What a component draws takes `useAccent()`. */
export const ACC = { ...shadesOf(FIRST_GOLD), lite: '#f3d68f', deep: '#A85A12' };
export const accentOf = ({ primary }: AppTheme) => shadesOf(primary);

const listeners = createEmitter<[accent: typeof ACC]>();
export const onAccentChange = listeners.subscribe;

export function setAccentPalette(colour?: unknown): void {
  const gold = String(colour || FIRST_GOLD);
  if (gold === ACC.gold) return;
  Object.assign(ACC, shadesOf(gold));
  listeners.emit(ACC);
}
