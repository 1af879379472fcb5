import { useWindowDimensions, type TextStyle } from 'react-native';

/** The text size of the phone's settings, by which Android itself enlarges every text. */
export const useFontScale = (): number => useWindowDimensions().fontScale;

/**
 * The style of a text with a font scale of its own, for the browser only: Android heeds
 * `allowFontScaling` and `maxFontSizeMultiplier`.
 */
export const ownFontScale = (_scale: number): TextStyle | null => null;
