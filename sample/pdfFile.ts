/** Writes A4 PDF files of text and filled boxes, in the standard fonts. */

export const PAGE = { width: 595, height: 842 };
const FONTS = { regular: 'Helvetica', bold: 'Helvetica-Bold', serif: 'Times-Roman' };

export interface TextStyle {
  font?: keyof typeof FONTS;
  size?: number;
  /** "#rrggbb". */
  colour?: string;
  /** `x` is where the text ends. */
  right?: boolean;
  spacing?: number;
}

/** Helvetica's widths from the space to the tilde, in thousandths of the font size. */
const WIDTHS = (
  '278 278 355 556 556 889 667 191 333 333 389 584 278 333 278 278 556 556 556 556 556 556 556 ' +
  '556 556 556 278 278 584 584 584 556 1015 667 667 722 722 667 611 778 722 278 500 667 556 833 ' +
  '722 778 667 778 722 667 611 722 667 944 667 667 611 278 278 278 469 556 333 556 556 500 556 ' +
  '556 278 556 556 222 222 500 222 833 556 556 556 556 333 500 278 556 500 722 500 500 500 334 ' +
  '260 334 584'
)
  .split(' ')
  .map(Number);

/** What WinAnsiEncoding places elsewhere than Latin-1, or lacks. */
const SPELLINGS: Record<string, string> = {
  '€': '\x80',
  '…': '\x85',
  '’': '\x92',
  '•': '\x95',
  '–': '\x96',
  '—': '\x97',
  '₹': 'Rs ',
  '฿': 'THB ',
};
const encoded = (text: string) => text.replace(/[^ -~¡-ÿ]/gu, (sign) => SPELLINGS[sign] ?? '?');

export const widthOf = (text: string, size: number) =>
  [...encoded(text)].reduce((sum, sign) => sum + (WIDTHS[sign.charCodeAt(0) - 32] ?? 556), 0) *
  (size / 1000);

const fill = (colour: string) =>
  `${[1, 3, 5].map((at) => (parseInt(colour.slice(at, at + 2), 16) / 255).toFixed(3)).join(' ')} rg`;

/** A text whose baseline lies `y` points below the top of the page. */
export function text(value: string, x: number, y: number, style: TextStyle = {}): string {
  const { font = 'regular', size = 10, colour = '#1c2421', right, spacing = 0 } = style;
  const left = right ? x - widthOf(value, size) : x;
  const literal = encoded(value).replace(/[\\()]/g, '\\$&');
  return `BT ${fill(colour)} /${font} ${size} Tf ${spacing} Tc ${left.toFixed(1)} ${PAGE.height - y} Td (${literal}) Tj ET`;
}

export const box = (x: number, y: number, width: number, height: number, colour: string) =>
  `${fill(colour)} ${x} ${PAGE.height - y - height} ${width} ${height} re f`;

/** Each page is a list of `text` and `box` commands. */
export function pdfFile(pages: string[][]): Buffer {
  const fonts = Object.entries(FONTS).map(
    ([key, name]) =>
      `/${key}<</Type/Font/Subtype/Type1/BaseFont/${name}/Encoding/WinAnsiEncoding>>`,
  );
  const kids = pages.map((_, index) => `${3 + index * 2} 0 R`).join(' ');
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    `<</Type/Pages/Kids[${kids}]/Count ${pages.length}/MediaBox[0 0 ${PAGE.width} ${PAGE.height}]/Resources<</Font<<${fonts.join('')}>>>>>>`,
    ...pages.flatMap((commands, index) => {
      const content = commands.join('\n');
      return [
        `<</Type/Page/Parent 2 0 R/Contents ${4 + index * 2} 0 R>>`,
        `<</Length ${content.length}>>stream\n${content}\nendstream`,
      ];
    }),
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, index) => {
    const offset = `${String(file.length).padStart(10, '0')} 00000 n \n`;
    file += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return offset;
  });
  const size = objects.length + 1;
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${offsets.join('')}`;
  const trailer = `trailer<</Size ${size}/Root 1 0 R>>\nstartxref\n${file.length}\n%%EOF`;
  return Buffer.from(file + table + trailer, 'latin1');
}
