/** Text size, fonts, corner shape and language in one context, so a Text or View reads just one. */
import { createContext, use, useSyncExternalStore, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { useAppearance } from '@/context/app';
import { onLanguageChange, getDictionary, type Dictionary } from '@/i18n/languages';
import { lookupPhrase } from '@/i18n/phrases';
import { useFontScale } from '@/platform/fontScale';
import { useTheme } from '@/theme/current';
import { setGlobalShape, shapePatch, type Shape } from '@/theme/shape';

interface DisplayOptions {
  /** The app's text size setting, which multiplies the font sizes. */
  scale: number;
  /** The phone's, by which the system enlarges every text itself. */
  systemScale: number;
  /** Fonts for text that sets no `fontFamily`; null for the system font. */
  bodyFont: string | null;
  boldFont: string | null;
  shape: Shape;
  /** Changes with the language, and when more translations have arrived. */
  dictionary: Dictionary;
}

interface DisplayPrefs extends DisplayOptions {
  /** Nothing to translate or restyle, so `Text` can take its fast path. */
  plain: boolean;
  /** Prefs for nested text, which inherits its parent's font unless it sets a weight. */
  nested: DisplayPrefs | null;
  isNested: boolean;
}

const toPrefs = (options: DisplayOptions, isNested = false): DisplayPrefs => ({
  ...options,
  plain:
    options.scale === 1 &&
    options.systemScale === 1 &&
    !options.bodyFont &&
    options.dictionary.code === 'en',
  nested: options.bodyFont && !isNested ? toPrefs(options, true) : null,
  isNested,
});

export const DEFAULT_DISPLAY_OPTIONS: DisplayOptions = {
  scale: 1,
  systemScale: 1,
  bodyFont: null,
  boldFont: null,
  shape: 'default',
  dictionary: getDictionary(),
};
export const DisplayPrefsContext = createContext(toPrefs(DEFAULT_DISPLAY_OPTIONS));

interface DisplayPrefsProviderProps {
  /** Both default to the user's settings. */
  fontScale?: number;
  shape?: string;
  children: ReactNode;
}

/** Mounted once at the root. A change re-renders only the components that read the context. */
export function DisplayPrefsProvider({ children, ...props }: DisplayPrefsProviderProps) {
  const appearance = useAppearance();
  const themePrefs = appearance.effectiveThemePrefs ?? appearance.themePrefs;
  const scale = Number(props.fontScale ?? appearance.fontScale);
  const { fontBody, fontBodyBold } = useTheme();
  const dictionary = useSyncExternalStore(onLanguageChange, getDictionary, getDictionary);
  const options = {
    scale: scale > 0 ? scale : 1,
    systemScale: useFontScale(),
    bodyFont: fontBody,
    boldFont: fontBodyBold,
    shape: setGlobalShape(props.shape ?? themePrefs?.shape),
    dictionary,
  };
  return <DisplayPrefsOverride {...options}>{children}</DisplayPrefsOverride>;
}

/** Overrides the prefs for a subtree, such as a text size preview. */
export function DisplayPrefsOverride({
  children,
  ...options
}: Partial<DisplayOptions> & { children: ReactNode }) {
  const outer = use(DisplayPrefsContext);
  return (
    <DisplayPrefsContext value={toPrefs({ ...outer, ...options })}>{children}</DisplayPrefsContext>
  );
}

/** The size and font overrides for a text style, or null if none apply. */
export function textOverrides(style: StyleProp<TextStyle>, prefs: DisplayPrefs): TextStyle | null {
  if (prefs.scale === 1 && !prefs.bodyFont) return null;
  const { fontSize, lineHeight, fontFamily, fontWeight } = StyleSheet.flatten(style) ?? {};
  const overrides: TextStyle = {};
  if (prefs.scale !== 1 && typeof fontSize === 'number') {
    overrides.fontSize = Math.round(fontSize * prefs.scale);
    // Scale the line height too, or glyphs get clipped.
    if (typeof lineHeight === 'number') overrides.lineHeight = Math.round(lineHeight * prefs.scale);
  }
  if (prefs.bodyFont && !fontFamily && (fontWeight || !prefs.isNested)) {
    const isBold = fontWeight === 'bold' || Number(fontWeight) >= 600;
    overrides.fontFamily = (isBold && prefs.boldFont) || prefs.bodyFont;
    // The font is already bold; with a bold weight Android would fall back to the system font.
    if (isBold && prefs.boldFont) overrides.fontWeight = 'normal';
  }
  return overrides;
}

/** How much larger the user sees text than it was designed, by the app's setting and the phone's. */
export const textScaleOf = ({ scale, systemScale }: DisplayPrefs) => scale * systemScale;

/** For a size that must grow with its text. */
export const useTextScale = () => textScaleOf(use(DisplayPrefsContext));

/** The text size is so large that a layout may need more lines or fewer columns. */
export const useLargeText = () => useTextScale() > 1.15;

/** The surrounding `Group`'s name, on platforms where labels have to include it. */
export const GroupNameContext = createContext('');

/** Translates an accessibility label if its translation is already known. */
export function useA11yLabel(label?: string): string | undefined {
  const { dictionary } = use(DisplayPrefsContext);
  const group = use(GroupNameContext);
  if (!label) return label;
  const translated = lookupPhrase(label, dictionary) ?? label;
  return group && !label.includes(group) ? `${translated}, ${group}` : translated;
}

/** Applies the user's corner shape to a style. */
export function useCornerShape<Style extends object>(style: StyleProp<Style>): StyleProp<Style> {
  if (use(DisplayPrefsContext).shape === 'default') return style;
  const corners = shapePatch(style as object | undefined, StyleSheet.flatten);
  return corners ? [style, corners as Style] : style;
}
