/*
 * Builds a PDF by hand from JPEGs, which are embedded as they are. The objects are put together
 * first, with ids that follow from their position, and then written in that order while their byte
 * offsets are noted for the closing table.
 */
import type { PageSize } from '../types';

export interface PageImage {
  jpeg: Uint8Array<ArrayBuffer>;
  /** In pixels. */
  width: number;
  height: number;
}

/** A minimal PDF in which each JPEG fills one page. */
export function imagePdf(images: PageImage[], { width, height }: PageSize): Blob {
  // Objects 1 and 2 are the catalogue and the page list; each page then takes three.
  const pageId = (index: number) => 3 + index * 3;
  const kids = images.map((_, index) => `${pageId(index)} 0 R`).join(' ');
  // An image is drawn as a unit square, so this matrix stretches it to the page, whatever its
  // proportions.
  const content = `${width} 0 0 ${height} 0 0 cm /Image Do`;
  const objects = [
    ['<</Type/Catalog/Pages 2 0 R>>'],
    [`<</Type/Pages/Kids[${kids}]/Count ${images.length}>>`],
    ...images.flatMap((image, index) => [
      [
        `<</Type/Page/Parent 2 0 R/MediaBox[0 0 ${width} ${height}]`,
        `/Contents ${pageId(index) + 1} 0 R`,
        `/Resources<</XObject<</Image ${pageId(index) + 2} 0 R>>>>>>`,
      ],
      [`<</Length ${content.length}>>stream\n${content}\nendstream`],
      [
        `<</Type/XObject/Subtype/Image/Width ${image.width}/Height ${image.height}`,
        `/ColorSpace/DeviceRGB/BitsPerComponent 8/Filter/DCTDecode/Length ${image.jpeg.length}>>`,
        'stream\n',
        image.jpeg,
        '\nendstream',
      ],
    ]),
  ];

  const parts: (string | Uint8Array<ArrayBuffer>)[] = [];
  let length = 0;
  const write = (...more: typeof parts) => {
    parts.push(...more);
    // Adds characters for strings and bytes for images; both are bytes in the file, as the text is
    // plain ASCII.
    for (const part of more) length += part.length;
  };
  write('%PDF-1.4\n');
  const offsets = objects.map((object, index) => {
    const offset = `${String(length).padStart(10, '0')} 00000 n \n`;
    write(`${index + 1} 0 obj\n`, ...object, '\nendobj\n');
    return offset;
  });
  // Counts the free entry 0 as well: two images make 8 objects and a size of 9.
  const size = objects.length + 1;
  // `length` is read before this write adds to it, so it is the offset at which the table starts.
  write(
    `xref\n0 ${size}\n0000000000 65535 f \n${offsets.join('')}`,
    `trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${length}\n%%EOF`,
  );
  return new Blob(parts, { type: 'application/pdf' });
}
