/** How a page reads the look in force. Neither hook needs a provider. */
import { useSyncExternalStore } from 'react';

import { accentOf } from './accent';
import { getAppearanceTheme, onAppearanceTheme, type AppTheme } from './build';

export const useTheme = (): AppTheme => useSyncExternalStore(onAppearanceTheme, getAppearanceTheme);

type Maker<Styles> = (theme: AppTheme) => Styles;
const made = new WeakMap<AppTheme, WeakMap<Maker<unknown>, unknown>>();

/** A maker runs once for each look, however many components use it. */
export function stylesFor<Styles>(theme: AppTheme, make: Maker<Styles>): Styles {
  const sheets = made.get(theme) ?? new WeakMap<Maker<unknown>, unknown>();
  made.set(theme, sheets);
  if (!sheets.has(make)) sheets.set(make, make(theme));
  return sheets.get(make) as Styles;
}

/**
 * The styles of a component, in the look in force. Declare the maker beside the component, once:
 * `const makeStyles = (t: AppTheme) => StyleSheet.create({ title: { color: t.ink } });`
 */
export const useStyles = <Styles>(make: Maker<Styles>): Styles => stylesFor(useTheme(), make);

/** The accent's shades. React would go on drawing those that a component once read from `ACC`. */
export const useAccent = () => useStyles(accentOf);
