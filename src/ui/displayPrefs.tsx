/** What every text and view needs to know of the look and the language: one context, read once a block. */
import { createContext, use, useSyncExternalStore, type ReactNode } from 'react';
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { useAppearance } from '@/context/app';
import { onLanguageChange, vocabulary, type Vocabulary } from '@/i18n/languages';
import { knownPhrase } from '@/i18n/phrases';
import { useTheme } from '@/theme/current';
import { setGlobalShape, shapePatch, type Shape } from '@/theme/shape';

interface DisplayOptions {
  /** The person's own text size: 1 is the size as designed. */
  scale: number;
  /** The faces of texts that name none; nothing for the system's own. */
  face: string | null;
  bold: string | null;
  shape: Shape;
  /** Changes with the language, and when more translations have arrived. */
  words: Vocabulary;
}

export interface DisplayPrefs extends DisplayOptions {
  /** Nothing to translate or to dress: texts go straight to the toolkit. */
  plain: boolean;
  /** For texts within a text, which take its face unless they name a weight of their own. */
  inner: DisplayPrefs | null;
  isInner: boolean;
}

const lookOf = (wishes: DisplayOptions, isInner = false): DisplayPrefs => ({
  ...wishes,
  plain: wishes.scale === 1 && !wishes.face && wishes.words.code === 'en',
  inner: wishes.face && !isInner ? lookOf(wishes, true) : null,
  isInner,
});

export const asDesigned: DisplayOptions = {
  scale: 1,
  face: null,
  bold: null,
  shape: 'default',
  words: vocabulary(),
};
export const DisplayPrefsContext = createContext(lookOf(asDesigned));

interface DisplayPrefsProviderProps {
  /** Both are the person's own choice unless given. */
  fontScale?: number;
  shape?: string;
  children: ReactNode;
}

/** Mounted once, around the whole app. A new value redraws every text and view, and nothing else. */
export function DisplayPrefsProvider({ children, ...given }: DisplayPrefsProviderProps) {
  const chosen = useAppearance();
  const prefs = chosen.effectiveThemePrefs ?? chosen.themePrefs;
  const scale = Number(given.fontScale ?? chosen.fontScale);
  const { fontBody, fontBodyBold } = useTheme();
  const words = useSyncExternalStore(onLanguageChange, vocabulary, vocabulary);
  const look = {
    scale: scale > 0 ? scale : 1,
    face: fontBody,
    bold: fontBodyBold,
    shape: setGlobalShape(given.shape ?? prefs?.shape),
    words,
  };
  return <DisplayPrefsOverride {...look}>{children}</DisplayPrefsOverride>;
}

/** A look of one's own for a part of the page, such as a sample of a text size. */
export function DisplayPrefsOverride({
  children,
  ...wishes
}: Partial<DisplayOptions> & { children: ReactNode }) {
  const outer = use(DisplayPrefsContext);
  return (
    <DisplayPrefsContext value={lookOf({ ...outer, ...wishes })}>{children}</DisplayPrefsContext>
  );
}

/** What the look changes about a text's own style; null when nothing. */
export function textOverrides(style: StyleProp<TextStyle>, look: DisplayPrefs): TextStyle | null {
  if (look.scale === 1 && !look.face) return null;
  const { fontSize, lineHeight, fontFamily, fontWeight } = StyleSheet.flatten(style) ?? {};
  const over: TextStyle = {};
  if (look.scale !== 1 && typeof fontSize === 'number') {
    over.fontSize = Math.round(fontSize * look.scale);
    // Larger letters need higher lines, or they are cut.
    if (typeof lineHeight === 'number') over.lineHeight = Math.round(lineHeight * look.scale);
  }
  if (look.face && !fontFamily && (fontWeight || !look.isInner)) {
    const isBold = fontWeight === 'bold' || Number(fontWeight) >= 600;
    over.fontFamily = (isBold && look.bold) || look.face;
    // The bold face is bold by itself; asked for a bolder one, Android takes the system's.
    if (isBold && look.bold) over.fontWeight = 'normal';
  }
  return over;
}

/** What a screen reader says of a thing, in the person's language where that is known. */
export function useA11yLabel(label?: string): string | undefined {
  const { words } = use(DisplayPrefsContext);
  return label && (knownPhrase(label, words) ?? label);
}

/** A box's own style with the corners that the person chose. */
export function useCornerShape<Style extends object>(style: StyleProp<Style>): StyleProp<Style> {
  if (use(DisplayPrefsContext).shape === 'default') return style;
  const corners = shapePatch(style as object | undefined, StyleSheet.flatten);
  return corners ? [style, corners as Style] : style;
}
