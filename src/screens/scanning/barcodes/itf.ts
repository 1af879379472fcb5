/** Interleaved 2 of 5 (ISO/IEC 16390), without check digit or bearer bars. */
import { elementsOf, layOut, type MarkupOptions } from './bars';

export const ITF_MIN_DIGITS = 6;

const DIGITS = '00110 10001 01001 11000 00101 10100 01100 00011 10010 01010'.split(' ');
const START = '0000';
const STOP = '100';
const QUIET_ZONE = 10;

/** The value's digits, padded with leading zeros to an even count of at least six; or "". */
export function itfSanitize(value: unknown): string {
  const digits = String(value ?? '').replace(/\D/g, '');
  const length = Math.max(ITF_MIN_DIGITS, digits.length + (digits.length % 2));
  return digits && digits.padStart(length, '0');
}

/** The first digit of a pair is in the bars, the second in the spaces between them. */
function interleave(pair: string) {
  const [bars = '', spaces = ''] = [...pair].map((digit) => DIGITS[Number(digit)]);
  return [...bars].map((bar, index) => bar + spaces.charAt(index)).join('');
}

export function itfElements(value: unknown) {
  const digits = itfSanitize(value);
  return digits ? elementsOf(START + digits.replace(/\d\d/g, interleave) + STOP) : [];
}

export const itfBars = (value: unknown, unit = 2) => layOut(itfElements(value), unit, 2.5 * unit);

/**
 * Stretches to the width of its container, quiet zones included. The bars are SVG shapes, because
 * printing rounds the edges of HTML boxes to whole pixels, which makes a long code unreadable.
 */
export function itfHtmlMarkup(value: unknown, options: MarkupOptions = {}): string {
  const { unit = 2, height = 60, color = '#111' } = options;
  const { bars, totalWidth } = itfBars(value, unit);
  if (!bars.length) return '';
  const quiet = QUIET_ZONE * unit;
  const view = `viewBox="${-quiet} 0 ${totalWidth + 2 * quiet} 1" preserveAspectRatio="none"`;
  const rects = bars.map(({ x, width }) => `<rect x="${x}" width="${width}" height="1"/>`);
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="100%" height="100%" ${view} fill="${color}">${rects.join('')}</svg>`;
  return `<div style="height:${height}px;background:#fff">${svg}</div>`;
}
