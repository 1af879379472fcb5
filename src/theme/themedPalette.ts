import { createEmitter } from '@/lib/emitter';

import type { AppTheme } from './build';

/**
 * Keeps a shared palette in step with the theme. The record is changed in place, so whoever holds
 * it sees the new colours; those who built styles from it are told.
 */
export function createThemedPalette(
  palette: object,
  ownNames: (theme: AppTheme) => Record<string, string>,
) {
  const listeners = createEmitter<[]>();
  let last = '';
  return {
    onChange: listeners.subscribe,
    follow(theme: AppTheme): void {
      const { presetId, mode, primary, reducedEffects } = theme;
      const look = JSON.stringify([presetId, mode, primary, reducedEffects]);
      if (look === last) return;
      last = look;
      Object.assign(palette, theme, ownNames(theme));
      listeners.emit();
    },
  };
}
