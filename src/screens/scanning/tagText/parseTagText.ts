/** Finds the fields in a tag's recognised text, where O, Q, I and L often stand for digits. */
import { asText } from '@/net/reading';
import type { Verdict } from '@/screens/staffPieces';

export interface TagText {
  itemCode: string | null;
  /** The gross weight in grams. */
  gw: string | null;
  /** The bracketed amount with its letters: "1250EUR". */
  amount: string | null;
  /** The serial, in hexadecimal. */
  matricola: string | null;
  matricolaPrefix: string | null;
  lines: string[];
  text: string;
}

/**
 * One letter, up to two more letters or digits, then at least five digits or lookalikes, as in "SD
 * 12O450".
 */
const ITEM_CODE = /\b[A-Z][A-Z\d]{0,2}\s?[\dOQIL]{5,}\b/i;
/**
 * Needs a decimal separator, so "GW 3" is not taken for a weight.
 */
const GROSS_WEIGHT = /\b(?:g\.?\s?w\.?|gr)\s*[:.]?\s*([\dOQIL]+\s*[.,]\s*[\dOQIL]+)/i;
/**
 * Right after the item code a whole number will do, but letters are required; `DECIMAL_AMOUNT`
 * matches anywhere, needs decimals and can do without letters.
 */
const LEADING_AMOUNT = /^\s*[([]\s*([\dOQI]+(?:\s*[.,]\s*[\dOQI]+)?)\s*([A-Z]{1,3})\s*[)\]]/i;
const DECIMAL_AMOUNT = /[([]\s*([\dOQI]+\s*[.,]\s*[\dOQI]+)\s*([A-Z]{0,3})\s*[)\]]/i;
/**
 * Being case-sensitive keeps ordinary lower-case words out when every line is searched; the looser
 * `SERIAL` is tried only near the weight and the item code.
 */
const UPPER_CASE_SERIAL = /\b([A-Z]{1,4})\s*-?\s*([\dA-FOQIL]{3,5})\b/;
const SERIAL = new RegExp(UPPER_CASE_SERIAL.source, 'i');

const repair = (text: string) => text.toUpperCase().replace(/[OQ]/g, '0').replace(/[IL]/g, '1');
const hexish = (text: string) => repair(text).replace(/[^\dA-F]/g, '');
/**
 * D is read as 0 too, which `hexish` can't do because D is a hexadecimal digit.
 */
const digitsOnly = (text: string) => repair(text).replaceAll('D', '0').replace(/\D/g, '');
/**
 * "3,2O" becomes "3.20".
 */
const num = (text: string) =>
  /\d+(\.\d+)?/.exec(repair(text).replaceAll('D', '0').replaceAll(',', '.'))?.[0] ?? null;

export function cleanItemCode(text: string): string {
  const code = text.toUpperCase().replace(/\s/g, '');
  // The prefix is lazy, so lookalikes go to the digits where possible: "SO12345" splits into "S"
  // and "O12345" and gives "S012345".
  const [, prefix, digits] = /^([A-Z][A-Z\d]{0,2}?)([\dOQIL]{4,})$/.exec(code) ?? [];
  return prefix && digits ? prefix + digitsOnly(digits) : code;
}

/** A line alone, then joined with the next: recognition often breaks a line in two. */
const readingsOf = (lines: string[], index: number) =>
  index < 0 ? [] : [lines[index] ?? '', lines.slice(index, index + 2).join(' ')];

function grossWeightIn(texts: string[]) {
  const number = texts.map((text) => GROSS_WEIGHT.exec(text)?.[1]).find(Boolean);
  return number ? num(number) : null;
}

function amountIn(text: string) {
  const [, number, letters = ''] = LEADING_AMOUNT.exec(text) ?? DECIMAL_AMOUNT.exec(text) ?? [];
  return number ? `${num(number)}${letters.toUpperCase()}` : null;
}

function serialIn(texts: string[], pattern: RegExp) {
  for (const text of texts) {
    // The item code is blanked out first, or parts of it could pass for a serial.
    const [, prefix = '', serial = ''] = pattern.exec(text.replace(ITEM_CODE, ' ')) ?? [];
    const matricola = hexish(serial);
    // Requiring a digit skips words made of hexadecimal letters, such as "FACE".
    if (/\d/.test(matricola)) return { matricola, prefix: prefix.toUpperCase() };
  }
  return null;
}

export function parseTagText(text: string): TagText {
  const lines = text
    .split(/\r?\n/)
    .map((line) => line.replace(/\s+/g, ' ').trim())
    .filter(Boolean);
  const codeLine = lines.findIndex((line) => ITEM_CODE.test(line));
  const code = ITEM_CODE.exec(lines[codeLine] ?? '');
  // Lines are also tried joined with the next, so this may be the line just before the weight.
  const weightLine = lines.findIndex((_, index) => grossWeightIn(readingsOf(lines, index)));
  // Without an item code `codeLine` is -1, and `readingsOf` adds nothing for it.
  const nearby = [weightLine, codeLine, codeLine - 1].flatMap((index) => readingsOf(lines, index));
  const serial = serialIn(nearby, SERIAL) ?? serialIn(lines, UPPER_CASE_SERIAL);
  return {
    itemCode: code && cleanItemCode(code[0]),
    gw: grossWeightIn(readingsOf(lines, weightLine)),
    amount: code && amountIn(code.input.slice(code.index + code[0].length)),
    matricola: serial?.matricola ?? null,
    matricolaPrefix: serial?.prefix ?? null,
    lines,
    text,
  };
}

/** The barcode holds in decimal the serial that is printed in hexadecimal. */
export function matricolaAgreesWithBarcode(matricola: unknown, barcode: unknown): Verdict {
  const serial = asText(matricola).trim();
  const digits = asText(barcode).replace(/\D/g, '');
  if (!serial || !digits) return 'unknown';
  // "1A2B" is 6699, which matches "00006699" because `Number` drops the leading zeros. A serial
  // that doesn't start with a hexadecimal digit gives NaN and so "differs".
  return parseInt(serial, 16) === Number(digits) ? 'match' : 'differs';
}
