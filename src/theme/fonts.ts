/** The font presets that an edition can choose from, and their font files. */
import CormorantGaramond_600SemiBold from '@expo-google-fonts/cormorant-garamond/600SemiBold/CormorantGaramond_600SemiBold.ttf';
import CormorantGaramond_700Bold from '@expo-google-fonts/cormorant-garamond/700Bold/CormorantGaramond_700Bold.ttf';
import Inter_400Regular from '@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf';
import Inter_500Medium from '@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf';
import Inter_600SemiBold from '@expo-google-fonts/inter/600SemiBold/Inter_600SemiBold.ttf';
import Inter_700Bold from '@expo-google-fonts/inter/700Bold/Inter_700Bold.ttf';
import PlayfairDisplay_700Bold from '@expo-google-fonts/playfair-display/700Bold/PlayfairDisplay_700Bold.ttf';
import Poppins_400Regular from '@expo-google-fonts/poppins/400Regular/Poppins_400Regular.ttf';
import Poppins_500Medium from '@expo-google-fonts/poppins/500Medium/Poppins_500Medium.ttf';
import Poppins_600SemiBold from '@expo-google-fonts/poppins/600SemiBold/Poppins_600SemiBold.ttf';
import Poppins_700Bold from '@expo-google-fonts/poppins/700Bold/Poppins_700Bold.ttf';

/**
 * The shorthand makes each import's name its key, and `FontName` is derived from these keys. A
 * font must therefore be listed here before a preset can name it, and renaming an import also
 * renames the font for the presets.
 */
export const FONT_MAP = {
  PlayfairDisplay_700Bold,
  Inter_400Regular,
  Inter_500Medium,
  Inter_600SemiBold,
  Inter_700Bold,
  Poppins_400Regular,
  Poppins_500Medium,
  Poppins_600SemiBold,
  Poppins_700Bold,
  CormorantGaramond_600SemiBold,
  CormorantGaramond_700Bold,
};

export type FontName = keyof typeof FONT_MAP;

interface FontPreset {
  label: string;
  /** Null means the system font. */
  heading: FontName | null;
  body: FontName | null;
  /**
   * Each font file holds a single weight, so bold body text needs a font name of its own.
   */
  bodyBold: FontName | null;
}

/**
 * Serves both as the `default` preset and as the fallback of `resolvePreset`.
 */
const SYSTEM_FONTS: FontPreset = {
  label: 'Default (System)',
  heading: null,
  body: null,
  bodyBold: null,
};

/**
 * `buildTheme` looks up the server's `font_preset` among these keys, so after renaming one, a
 * setting with the old name would get the system fonts.
 */
export const FONT_PRESETS: Record<string, FontPreset> = {
  default: SYSTEM_FONTS,
  luxury: {
    label: 'Luxury — Playfair + Inter',
    heading: 'PlayfairDisplay_700Bold',
    body: 'Inter_400Regular',
    bodyBold: 'Inter_600SemiBold',
  },
  modern: {
    label: 'Modern — Poppins',
    heading: 'Poppins_700Bold',
    body: 'Poppins_400Regular',
    bodyBold: 'Poppins_600SemiBold',
  },
  classic: {
    label: 'Classic — Cormorant',
    heading: 'CormorantGaramond_700Bold',
    body: 'Inter_400Regular',
    bodyBold: 'Inter_600SemiBold',
  },
};

/**
 * Follows the order of `FONT_PRESETS`, so the system default comes first.
 */
export const FONT_OPTIONS = Object.entries(FONT_PRESETS).map(([key, { label }]) => ({
  key,
  label,
}));

/**
 * Checks for an own key because inherited names such as 'toString' would otherwise return
 * something that isn't a preset. Keys are case-sensitive: 'luxury' finds its preset, while
 * 'Luxury', null and undefined give the system fonts.
 */
export const resolvePreset = (key?: unknown): FontPreset =>
  (Object.hasOwn(FONT_PRESETS, String(key)) && FONT_PRESETS[String(key)]) || SYSTEM_FONTS;
