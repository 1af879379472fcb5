/**
 * A browser has no text size like a phone's: `__deviceStart.fontScale` and the "fontScale change"
 * event simulate it. `app/systemFonts/` multiplies every font size and line height by the CSS
 * variable `--font-scale`.
 */
import { useSyncExternalStore } from 'react';
import type { TextStyle } from 'react-native';

import { deviceStart, on } from './device';

let fontScale = 1;

function setFontScale(scale: number) {
  fontScale = scale;
  globalThis.document?.documentElement.style.setProperty('--font-scale', String(scale));
}
setFontScale(deviceStart().fontScale ?? 1);
on('fontScale', 'change', setFontScale);

const subscribe = (listener: () => void) => on('fontScale', 'change', listener);

export const useFontScale = (): number => useSyncExternalStore(subscribe, () => fontScale);

export const ownFontScale = (scale: number): TextStyle | null =>
  ({ '--font-scale': String(scale) }) as TextStyle;
