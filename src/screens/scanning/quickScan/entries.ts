/*
 * Turns a scanned code into a list entry. `lookUp` asks the register and expresses a match, a miss
 * and a failure in one result shape; `entryOf` then adds what belongs to the scan itself, and
 * `withEntry` puts it at the head of a capped list. `detailLine` condenses a result into one line
 * of text.
 */
import {
  CODE_SEPARATOR,
  normalizeScanCode,
  scanRegister,
  type Verdict,
} from '@/screens/staffPieces';
import { Failure, toFailure } from '@/ui/data/unwrap';

import { matricolaAgreesWithBarcode } from '../tagText/parseTagText';
import type { PrintedTag } from '../tagText/readTagText';

/**
 * The 51st scan pushes out the oldest entry.
 */
const MAX_ENTRIES = 50;

/**
 * The part a retry overwrites as a whole; absent details are empty strings, not null.
 */
interface QuickScanResult {
  name: string;
  code: string;
  codes: string;
  model: string;
  /** With its unit. */
  peso: string;
  categoria: string;
  thumbnail: string;
  sub: string;
  /** The register knew none of the code's forms. */
  unknown: boolean;
  /** Why the lookup failed; "" if it didn't. */
  error: string;
}

export interface QuickScanEntry extends QuickScanResult {
  /** The code as the scanner accepted it. */
  raw: string;
  /**
   * Milliseconds since the epoch, also part of the row's key in the list.
   */
  at: number;
  tag: PrintedTag | null;
  /** Whether the printed serial matches the barcode. */
  agrees: Verdict;
}

/**
 * Leaves out `code` and `sub`, so the compiler makes each outcome in `lookUp` set them.
 */
const NO_DETAILS = {
  name: '',
  codes: '',
  model: '',
  peso: '',
  categoria: '',
  thumbnail: '',
  unknown: false,
  error: '',
};

/** Never returns null, so that every scan is listed. */
export async function lookUp(scanned: string, tag: PrintedTag | null): Promise<QuickScanResult> {
  const code = scanned.trim();
  const { primary, alternates } = normalizeScanCode(code);
  // The normalised forms go first and the trimmed scan last, as a fallback. Without a printed tag
  // the item code is undefined.
  const lookup = scanRegister([primary, ...alternates, code], tag?.itemCode);
  // A rejection becomes a `Failure` value. It is truthy, so it has to be ruled out before the
  // match is destructured.
  const match = await lookup.catch(toFailure);
  // `unknown` stays false, since a failed lookup doesn't tell whether the register has the code.
  if (match instanceof Failure) return { ...NO_DETAILS, code, sub: '', error: match.message };
  if (!match) return { ...NO_DETAILS, code, sub: 'Not in register', unknown: true };
  const { piece, codes, candidate, matchedCode, matchedBy } = match;
  // An empty weight stays empty instead of becoming a bare " g"; "4.2" becomes "4.2 g".
  return {
    ...NO_DETAILS,
    name: piece.descrizione || candidate,
    code: matchedCode || candidate,
    codes,
    model: piece.codice_modello,
    peso: piece.peso && `${piece.peso} g`,
    categoria: piece.categoria,
    thumbnail: piece.foto_url,
    sub: matchedBy ? `Matched by ${matchedBy}` : 'In register',
  };
}

/**
 * The serial is compared with the code as scanned, not with the form the register matched.
 */
export function entryOf(found: QuickScanResult, raw: string, tag: PrintedTag | null) {
  const agrees = matricolaAgreesWithBarcode(tag?.matricola, raw);
  return { ...found, raw, tag, agrees, at: Date.now() } satisfies QuickScanEntry;
}

export const withEntry = (entries: QuickScanEntry[], entry: QuickScanEntry) =>
  [entry, ...entries].slice(0, MAX_ENTRIES);

/**
 * Starts with the first non-empty value of `codes`, `model` and `code`, then skips empty parts so
 * that no separator is left dangling.
 */
export const detailLine = ({ codes, model, code, peso, categoria }: QuickScanResult) =>
  [codes || model || code, peso, categoria].filter(Boolean).join(CODE_SEPARATOR);
