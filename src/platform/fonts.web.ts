import type { FontFiles } from './fonts';

/** A browser draws the page first and each glyph as its font arrives; their places are kept. */
export const drawsWithoutFonts: boolean = true;

/** Makes the families known; the browser fetches a file when the page first draws with it. */
export async function loadFonts(files: FontFiles): Promise<void> {
  // The toolkit's types leave out that the set can grow.
  const known = document.fonts as unknown as Set<FontFace>;
  for (const [family, file] of Object.entries(files)) {
    known.add(new FontFace(family, `url("${file}")`, { display: 'block' }));
  }
}
