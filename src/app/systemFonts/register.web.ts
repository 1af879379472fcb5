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

/**
 * Gives the browser Android's system fonts, so that lines break as they do on a phone.
 * A file is downloaded only when some text needs it.
 */
export function registerSystemFonts() {
  // The DOM types in use lack `FontFaceSet.add`.
  const fonts = document.fonts as unknown as Set<FontFace>;
  for (const [family, weight, latin, latinExt] of FONTS) {
    const add = (url: string, unicodeRange: string) =>
      fonts.add(new FontFace(family, `url("${url}")`, { weight, unicodeRange, display: 'swap' }));
    add(latinExt, subsets['latin-ext']);
    add(latin, subsets.latin);
  }
}
