import type { AppTheme } from './build';
import { mix } from './colour';
import { legible, readableOn } from './readableOn';

const made = new WeakMap<AppTheme, AppTheme>();

/**
 * The look of cards that are white paper in light and dark alike, as on the way in. Only the
 * accent follows the app's look. Hand it to the blocks on such a card: `<Field theme={paper(t)} />`.
 */
export function lightCardTheme(theme: AppTheme): AppTheme {
  const known = made.get(theme);
  if (known) return known;
  // In the dark, the accent is mixed with 55 % of white; on paper it is itself again.
  const own = theme.dark ? mix(theme.primary, '#ffffff', -0.55 / 0.45) : theme.primary;
  const accent = legible(own, '#ffffff');
  const sheet: AppTheme = {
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
  made.set(theme, sheet);
  return sheet;
}
