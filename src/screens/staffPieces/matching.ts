/** Compares search results of the register or the storefront with the code searched for. */
import { looseCode } from '@/lib/text';
import { asRecord, asText, firstText } from '@/net/reading';

import { normalizeScanCode } from './scanCode';

export const CODE_SEPARATOR = '  ·  ';
/** Shown above results from a synced copy of the register. */
export const OLD_COPY = 'Register unreachable — showing the last synced copy.';
/** Shown below search results that aren't complete. */
export const MORE_FOUND = 'There are more. Add a word to find them.';

const RANKED_FIELDS = [
  'matricola',
  'design',
  'codice_modello',
  'item_code',
  'barcode',
  'descrizione',
  'name',
];
const EXACT_FIELDS = ['item_code', 'stock_code', 'design', 'design_no', 'name', 'jewellery_name'];

const loose = (value: unknown) => looseCode(asText(value));
const exact = (value: unknown) => asText(value).trim().toUpperCase();

/** 3: a field equals the code; 2: one begins with it; 1: one contains it; 0: no match. */
export function codeMatchRank(code: unknown, row: unknown): number {
  const wanted = loose(code);
  if (!wanted) return 0;
  const ranks = RANKED_FIELDS.map((field) => {
    const value = loose(asRecord(row)[field]);
    return value === wanted ? 3 : value.startsWith(wanted) ? 2 : value.includes(wanted) ? 1 : 0;
  });
  return Math.max(...ranks);
}

/** The rows that match the code, best first; all rows when none does. */
export function exactFirst<Row>(code: unknown, rows: readonly Row[]): Row[] {
  const ranks = rows.map((row) => codeMatchRank(code, row));
  const matching = [3, 2, 1].flatMap((rank) => rows.filter((_, index) => ranks[index] === rank));
  return matching.length ? matching : [...rows];
}

/** The one piece that the code names exactly; null when it names none or several. */
export function exactPiece<Row>(code: unknown, rows: readonly Row[]): Row | null {
  const wanted = exact(code);
  if (!wanted) return null;
  const matching = rows.filter((row) =>
    EXACT_FIELDS.some((field) => exact(asRecord(row)[field]) === wanted),
  );
  const identities = new Set(matching.map(asRecord).map((row) => firstText(row, 'stock_id', 'id')));
  return identities.size === 1 ? (matching[0] ?? null) : null;
}

/**
 * The piece that a scanned code means: the only result, else the one with exactly this code, else
 * the one with another form of it. A search also finds pieces whose codes only begin with it.
 */
export function scannedPiece<Row>(code: string, found: readonly Row[]): Row | null {
  if (found.length < 2) return found[0] ?? null;
  const { primary, alternates } = normalizeScanCode(code);
  const [piece, ...others] = new Set(alternates.flatMap((form) => exactPiece(form, found) ?? []));
  const own = exactPiece(primary, found) ?? exactPiece(code, found);
  return own ?? (others.length ? null : (piece ?? null));
}

/** The code line under a piece's name: its serial or design, then its model code. */
export function pieceCodes(piece: unknown, separator = CODE_SEPARATOR): string {
  const { design, matricola, item_code, codice_modello } = asRecord(piece);
  const codes = [design ?? matricola, item_code ?? codice_modello].map((code) =>
    asText(code).trim(),
  );
  return [...new Set(codes)].filter(Boolean).join(separator);
}

export type Verdict = 'match' | 'differs' | 'unknown';

const alphanumeric = (value: unknown) =>
  asText(value)
    .toUpperCase()
    .replace(/[^A-Z\d]/g, '');

/** Compares the item code on a tag with a piece's model code; either may be cut short. */
export function printedMatchesPiece(printed: unknown, code: unknown): Verdict {
  const onTag = alphanumeric(printed);
  const onFile = alphanumeric(code);
  if (!onTag || !onFile) return 'unknown';
  return onTag.startsWith(onFile) || onFile.startsWith(onTag) ? 'match' : 'differs';
}
