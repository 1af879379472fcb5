/** How a page reads the look in force. Neither hook needs a provider. */
import { useSyncExternalStore } from 'react';

import { getAppearanceTheme, onAppearanceTheme, type AppTheme } from './build';

export const useTheme = (): AppTheme => useSyncExternalStore(onAppearanceTheme, getAppearanceTheme);

type Maker<Styles> = (theme: AppTheme) => Styles;
const made = new WeakMap<Maker<unknown>, { theme: AppTheme; styles: unknown }>();

/** A maker runs once for each look, however many components use it. */
export function stylesFor<Styles>(theme: AppTheme, make: Maker<Styles>): Styles {
  const known = made.get(make);
  if (known?.theme === theme) return known.styles as Styles;
  const styles = make(theme);
  made.set(make, { theme, styles });
  return styles;
}

/**
 * The styles of a component, in the look in force. Declare the maker beside the component, once:
 * `const makeStyles = (t: AppTheme) => StyleSheet.create({ title: { color: t.ink } });`
 */
export const useStyles = <Styles>(make: Maker<Styles>): Styles => stylesFor(useTheme(), make);
