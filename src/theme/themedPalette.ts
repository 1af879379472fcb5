import type { AppTheme } from './build';
import { createListeners } from './listeners';

/**
 * Keeps a shared palette in step with the theme. The record is changed in place, so whoever holds
 * it sees the new colours; those who built styles from it are told.
 */
export function createThemedPalette(
  palette: object,
  ownNames: (theme: AppTheme) => Record<string, string>,
) {
  const listeners = createListeners<[]>();
  let last = '';
  return {
    onChange: listeners.add,
    follow(theme: AppTheme): void {
      const { presetId, mode, primary, reducedEffects } = theme;
      const look = JSON.stringify([presetId, mode, primary, reducedEffects]);
      if (look === last) return;
      last = look;
      Object.assign(palette, theme, ownNames(theme));
      listeners.tell();
    },
  };
}
