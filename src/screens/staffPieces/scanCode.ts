/** Turns what was scanned or typed into the codes worth looking up. */
import { asText } from '@/net/reading';

const INVISIBLE = /[\u0000-\u001f\u007f\u00ad\u200b-\u200f\ufeff]/g;
const REF_PREFIX = /^REF\s*:\s*/i;
const TRAILING_NOTE = /\s*[([][^)\]]*[)\]]\s*$/;
const CODE_IN_QUERY =
  /[?&](?:(?:jewel|jewellery|jewelry|design|item)_?no|item_?code|sku|ref|code|c|q)=([^&#]+)/i;
const DECIMAL = /^\d+\.\d+$/;

const stripInvisible = (value: unknown) => asText(value).replace(INVISIBLE, '').trim();
const withoutRef = (text: string) => stripInvisible(text).replace(REF_PREFIX, '').trim();
export const withoutLeadingZeros = (text: string) => text.replace(/^0+/, '');
const withoutTrailingZeros = (text: string) => text.replace(/0+$/, '');

/** Some tags hold two codes: "MAT123|DES-0456". */
function splitCodes(text: string): [first: string, second: string] {
  const [first, ...rest] = text.split('|');
  return [stripInvisible(first), stripInvisible(rest.join('|'))];
}

function extractFromUrl(url: string): string {
  const value = CODE_IN_QUERY.exec(url)?.[1];
  try {
    if (value) return decodeURIComponent(value.replaceAll('+', ' ')).trim();
  } catch {
    // A malformed escape: use the path instead.
  }
  const segments = (url.split(/[?#]/)[0] ?? '').split('/').map((segment) => segment.trim());
  return segments.filter(Boolean).pop() ?? url;
}

/** "AB-123" gives "123"; anything else "". */
export const digitsFromCategoryPrefix = (text: string) =>
  /^[a-z]{1,4}\s*-?\s*(\d{2,8})$/i.exec(text)?.[1] ?? '';

function decimalVariants(text: string): string[] {
  if (!DECIMAL.test(text)) return [];
  const short = withoutTrailingZeros(text);
  return [short.endsWith('.') ? '' : short, /\.\d$/.test(text) ? `${text}0` : ''];
}

function labelVariants(text: string): string[] {
  const digits = /^[a-z]{0,4}\s*-?\s*(\d{4,})$/i.exec(text)?.[1] ?? '';
  return [digits, withoutLeadingZeros(digits)];
}

/** An ITF barcode holds in decimal the serial that the register files in hexadecimal. */
function serialVariants(text: string): string[] {
  const number = /^\d+$/.test(text) ? withoutLeadingZeros(text) : '';
  if (!number) return [];
  return [number, number.length <= 8 ? Number(number).toString(16).toUpperCase() : ''];
}

/** Drops empty codes, and those that repeat an earlier one in any letter case. */
export function distinctCodes(codes: readonly string[]): string[] {
  const lowerCase = codes.map((code) => code.toLowerCase());
  return codes.filter((code, index) => code && lowerCase.indexOf(code.toLowerCase()) === index);
}

/** The cleaned code and the other forms that the piece may be filed under, in the order to try. */
export function normalizeScanCode(raw: unknown): { primary: string; alternates: string[] } {
  let [text, secondary] = splitCodes(withoutRef(asText(raw)).replace(TRAILING_NOTE, ''));
  let keepsBlanks = false;
  if (text.includes('://')) {
    keepsBlanks = CODE_IN_QUERY.test(text);
    const [first, second] = splitCodes(withoutRef(extractFromUrl(text)));
    text = first;
    secondary ||= second;
  }
  const spaced = text.replace(/\s+/g, ' ').trim();
  const compact = text.replace(/\s/g, '');
  const main = keepsBlanks ? spaced : compact;
  const both = [main, secondary];
  const [primary = '', ...alternates] = distinctCodes([
    main,
    spaced,
    compact,
    secondary,
    ...both.map(digitsFromCategoryPrefix),
    ...both.flatMap(decimalVariants),
    ...both.flatMap(labelVariants),
    ...serialVariants(main),
  ]);
  return { primary, alternates };
}

/** Whether two texts are one decimal number with a different count of trailing zeros. */
export function isDecimalTwin(a: unknown, b: unknown): boolean {
  const first = asText(a).trim();
  const second = asText(b).trim();
  if (first === second || !DECIMAL.test(first) || !DECIMAL.test(second)) return false;
  return withoutTrailingZeros(first) === withoutTrailingZeros(second);
}
