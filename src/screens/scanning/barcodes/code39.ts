/** Code 39 (ISO/IEC 16388): the basic character set, without check character or quiet zone. */
import { elementsOf, layOut, type MarkupOptions } from './bars';

// prettier-ignore
const PATTERNS: Record<string, string> = {
  '0': '000110100', '1': '100100001', '2': '001100001', '3': '101100000', '4': '000110001',
  '5': '100110000', '6': '001110000', '7': '000100101', '8': '100100100', '9': '001100100',
  'A': '100001001', 'B': '001001001', 'C': '101001000', 'D': '000011001', 'E': '100011000',
  'F': '001011000', 'G': '000001101', 'H': '100001100', 'I': '001001100', 'J': '000011100',
  'K': '100000011', 'L': '001000011', 'M': '101000010', 'N': '000010011', 'O': '100010010',
  'P': '001010010', 'Q': '000000111', 'R': '100000110', 'S': '001000110', 'T': '000010110',
  'U': '110000001', 'V': '011000001', 'W': '111000000', 'X': '010010001', 'Y': '110010000',
  'Z': '011010000', '-': '010000101', '.': '110000100', ' ': '011000100', '$': '010101000',
  '/': '010100010', '+': '010001010', '%': '000101010', '*': '010010100',
};
/**
 * A character has nine elements and begins and ends with a bar. This narrow space makes ten, so
 * the next character starts at an even index and is read as a bar first.
 */
const NARROW_GAP = '0';

/**
 * Drops "*" as well, because it is the start and stop character: "ab-12*x" becomes "AB-12X".
 * Whatever remains has an entry in PATTERNS.
 */
export const code39Sanitize = (text: unknown) =>
  String(text ?? '')
    .toUpperCase()
    .replace(/[^0-9A-Z\-. $/+%]/g, '');

export const code39Pattern = (text: unknown) =>
  elementsOf([...`*${code39Sanitize(text)}*`].map((char) => PATTERNS[char]).join(NARROW_GAP));

/**
 * With six narrow and three wide elements a character takes 15 units, so "A" between its two
 * asterisks is 3 × 15 + 2 gaps = 47 units wide.
 */
export const code39Bars = (text: unknown, unit = 2) => layOut(code39Pattern(text), unit, 3 * unit);

/**
 * An omitted unit is passed on as undefined, which lets the default of code39Bars apply.
 */
export function code39SvgMarkup(text: unknown, options: MarkupOptions = {}): string {
  const { unit, height = 60, color = '#111' } = options;
  const { bars, totalWidth } = code39Bars(text, unit);
  const rects = bars.map(
    ({ x, width }) => `<rect x="${x}" y="0" width="${width}" height="${height}" fill="${color}"/>`,
  );
  const size = `width="${totalWidth}" height="${height}" viewBox="0 0 ${totalWidth} ${height}"`;
  return `<svg xmlns="http://www.w3.org/2000/svg" ${size}>${rects.join('')}</svg>`;
}
