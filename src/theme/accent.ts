/** The accent for code outside the pages: one record that always holds the theme's primary colour. */
import { alpha, darken, lighten } from './colour';
import { createListeners } from './listeners';

const FIRST_GOLD = '#E07820';

export const ACC = {
  gold: FIRST_GOLD,
  lite: '#f3d68f',
  deep: '#A85A12',
  a: (opacity = 1) => alpha(ACC.gold, opacity),
};

const listeners = createListeners<[accent: typeof ACC]>();
export const onAccentChange = listeners.add;

export function setAccentPalette(colour?: unknown): void {
  const gold = String(colour || FIRST_GOLD);
  if (gold === ACC.gold) return;
  Object.assign(ACC, { gold, lite: lighten(gold, 0.55), deep: darken(gold, 0.28) });
  listeners.tell(ACC);
}
