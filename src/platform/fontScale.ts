import { useWindowDimensions, type TextStyle } from 'react-native';

/** The text size in the phone's settings; Android applies it to every text by itself. */
export const useFontScale = (): number => useWindowDimensions().fontScale;

/**
 * The style of a text with a font scale of its own. Only the browser needs it; Android supports
 * `allowFontScaling` and `maxFontSizeMultiplier`.
 */
export const ownFontScale = (_scale: number): TextStyle | null => null;
