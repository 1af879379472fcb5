import serif400 from '@fontsource/noto-serif/files/noto-serif-latin-400-normal.woff2';
import serif700 from '@fontsource/noto-serif/files/noto-serif-latin-700-normal.woff2';
import serif400Ext from '@fontsource/noto-serif/files/noto-serif-latin-ext-400-normal.woff2';
import serif700Ext from '@fontsource/noto-serif/files/noto-serif-latin-ext-700-normal.woff2';
import roboto100 from '@fontsource/roboto/files/roboto-latin-100-normal.woff2';
import roboto300 from '@fontsource/roboto/files/roboto-latin-300-normal.woff2';
import roboto400 from '@fontsource/roboto/files/roboto-latin-400-normal.woff2';
import roboto500 from '@fontsource/roboto/files/roboto-latin-500-normal.woff2';
import roboto700 from '@fontsource/roboto/files/roboto-latin-700-normal.woff2';
import roboto900 from '@fontsource/roboto/files/roboto-latin-900-normal.woff2';
import roboto100Ext from '@fontsource/roboto/files/roboto-latin-ext-100-normal.woff2';
import roboto300Ext from '@fontsource/roboto/files/roboto-latin-ext-300-normal.woff2';
import roboto400Ext from '@fontsource/roboto/files/roboto-latin-ext-400-normal.woff2';
import roboto500Ext from '@fontsource/roboto/files/roboto-latin-ext-500-normal.woff2';
import roboto700Ext from '@fontsource/roboto/files/roboto-latin-ext-700-normal.woff2';
import roboto900Ext from '@fontsource/roboto/files/roboto-latin-ext-900-normal.woff2';
import subsets from '@fontsource/roboto/unicode.json';
import devanagari from '@fontsource-variable/noto-sans-devanagari/files/noto-sans-devanagari-devanagari-wght-normal.woff2';
import devanagariSubsets from '@fontsource-variable/noto-sans-devanagari/unicode.json';
import gujarati from '@fontsource-variable/noto-sans-gujarati/files/noto-sans-gujarati-gujarati-wght-normal.woff2';
import gujaratiSubsets from '@fontsource-variable/noto-sans-gujarati/unicode.json';
import thai from '@fontsource-variable/noto-sans-thai/files/noto-sans-thai-thai-wght-normal.woff2';
import thaiSubsets from '@fontsource-variable/noto-sans-thai/unicode.json';
import emoji from 'twemoji-colr-font/twemoji.woff2';

/** The weights that every Android version ships: family, weight, latin file, latin-ext file. */
const FONTS = [
  ['Roboto', '100', roboto100, roboto100Ext],
  ['Roboto', '300', roboto300, roboto300Ext],
  ['Roboto', '400', roboto400, roboto400Ext],
  ['Roboto', '500', roboto500, roboto500Ext],
  ['Roboto', '700', roboto700, roboto700Ext],
  ['Roboto', '900', roboto900, roboto900Ext],
  ['Noto Serif', '400', serif400, serif400Ext],
  ['Noto Serif', '700', serif700, serif700Ext],
] as const;

/** Without the symbols that Android draws as text, such as ✓ and ♥. */
const EMOJI =
  'U+200D,U+FE0F,U+231A-23FF,U+2600-2604,U+2607-2664,U+2666-2712,U+2714,U+2716-2725,U+2727-27BF,U+2B05-2BFF,U+1F000-1FAFF,U+E0020-E007F';

/** For the characters that a font lacks: source and characters. The last one has the shared "।". */
const FALLBACKS = [
  [`url("${gujarati}")`, gujaratiSubsets.gujarati],
  [`url("${thai}")`, thaiSubsets.thai],
  // Android's own emoji font is blank in browsers that lack its format, such as Debian's Chromium.
  [`local("Noto Color Emoji"),local("Apple Color Emoji"),url("${emoji}")`, EMOJI],
  [`url("${devanagari}")`, devanagariSubsets.devanagari],
] as const;

/**
 * Gives the browser Android's system fonts, so that lines break as they do on a phone.
 * A file is downloaded only when some text needs it.
 */
export function registerSystemFonts() {
  // The DOM types in use lack `FontFaceSet.add`.
  const fonts = document.fonts as unknown as Set<FontFace>;
  const add = (family: string, weight: string, source: string, unicodeRange: string) =>
    fonts.add(new FontFace(family, source, { weight, unicodeRange, display: 'swap' }));
  for (const [family, weight, latin, latinExt] of FONTS) {
    add(family, weight, `url("${latinExt}")`, subsets['latin-ext']);
    add(family, weight, `url("${latin}")`, subsets.latin);
  }
  for (const [source, unicodeRange] of FALLBACKS) {
    add('Fallback', '100 900', source, unicodeRange);
  }
}
