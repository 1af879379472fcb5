/** Hooks for reading the current theme. None needs a provider. */
import { useSyncExternalStore } from 'react';

import { accentOf } from './accent';
import { getAppearanceTheme, onAppearanceTheme, type AppTheme } from './build';

export const useTheme = (): AppTheme => useSyncExternalStore(onAppearanceTheme, getAppearanceTheme);

type StyleFactory<Styles> = (theme: AppTheme) => Styles;
const cache = new WeakMap<AppTheme, WeakMap<StyleFactory<unknown>, unknown>>();

/** Runs a style factory once per theme, however many components use it. */
export function stylesFor<Styles>(theme: AppTheme, factory: StyleFactory<Styles>): Styles {
  const sheets = cache.get(theme) ?? new WeakMap<StyleFactory<unknown>, unknown>();
  cache.set(theme, sheets);
  if (!sheets.has(factory)) sheets.set(factory, factory(theme));
  return sheets.get(factory) as Styles;
}

/**
 * The styles of a component, for the current theme. Declare the factory once, at module level:
 * `const makeStyles = (t: AppTheme) => StyleSheet.create({ title: { color: t.ink } });`
 */
export const useStyles = <Styles>(factory: StyleFactory<Styles>): Styles =>
  stylesFor(useTheme(), factory);

/** The accent's shades. Unlike reading `ACC`, this re-renders when the theme changes. */
export const useAccent = () => useStyles(accentOf);
