import type { AppTheme } from './build';
import { mix } from './colour';
import { legible, readableOn } from './readableOn';

const cache = new WeakMap<AppTheme, AppTheme>();

/**
 * The theme for cards that are white in both modes, such as on the sign-in screens. Only the accent
 * follows the app's theme. Pass it to their children: `<Field theme={lightCardTheme(t)} />`.
 */
export function lightCardTheme(theme: AppTheme): AppTheme {
  const cached = cache.get(theme);
  if (cached) return cached;
  // Dark mode mixes the accent with 55 % white; undo that.
  const baseAccent = theme.dark ? mix(theme.primary, '#ffffff', -0.55 / 0.45) : theme.primary;
  const accent = legible(baseAccent, '#ffffff');
  const cardTheme: AppTheme = {
    ...theme,
    dark: false,
    primary: accent,
    gold: accent,
    goldSoft: mix(accent, '#ffffff', 0.87),
    onPrimary: readableOn(accent),
    bg: '#ffffff',
    surface: '#ffffff',
    card: '#ffffff',
    input: '#ffffff',
    ink: '#17243f',
    sub: '#5b6472',
    faint: '#6b7280',
    line: '#d5dae3',
    fill: '#f5f6f8',
    danger: '#dc2626',
  };
  cache.set(theme, cardTheme);
  return cardTheme;
}
