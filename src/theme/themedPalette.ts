import { createEmitter } from '@/lib/emitter';

import type { AppTheme } from './build';

/**
 * Keeps a shared palette in sync with the theme. The object is mutated in place, so existing
 * references see the new colours; subscribers are notified so that they can rebuild their styles.
 */
export function createThemedPalette(
  palette: object,
  overrides: (theme: AppTheme) => Record<string, string>,
) {
  const emitter = createEmitter<[]>();
  let lastKey = '';
  return {
    onChange: emitter.subscribe,
    applyTheme(theme: AppTheme): void {
      const { presetId, mode, primary, reducedEffects } = theme;
      const key = JSON.stringify([presetId, mode, primary, reducedEffects]);
      if (key === lastKey) return;
      lastKey = key;
      Object.assign(palette, theme, overrides(theme));
      emitter.emit();
    },
  };
}
