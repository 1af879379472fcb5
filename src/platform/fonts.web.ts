import type { FontFiles } from './fonts';

/** A browser renders first and fills in glyphs as fonts arrive, without a layout shift. */
export const rendersBeforeFonts: boolean = true;

/** Registers the families; the browser fetches each file on first use. */
export async function loadFonts(files: FontFiles): Promise<void> {
  // The type definitions in use lack `FontFaceSet.add`.
  const fontSet = document.fonts as unknown as Set<FontFace>;
  for (const [family, file] of Object.entries(files)) {
    fontSet.add(new FontFace(family, `url("${file}")`, { display: 'block' }));
  }
}
