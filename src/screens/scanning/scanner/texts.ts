/*
 * Words the scanner's messages, from the fields read on a tag or from the code that was looked up.
 * Missing fields are dropped, and when none remain each message falls back to an error, a fixed
 * phrase or the caller's text.
 */
import { CODE_SEPARATOR, withoutLeadingZeros } from '@/screens/staffPieces';

import { isItf } from './liveReads';
import type { PrintedTag } from '../tagText/readTagText';

/**
 * Returns "" when every part is empty, which lets callers supply a fallback with `||`.
 */
const joined = (parts: (string | null | undefined)[], separator = CODE_SEPARATOR) =>
  parts.filter(Boolean).join(separator);

export const typeLabel = (type: string) => (isItf(type) ? 'ITF (2 of 5)' : type.toUpperCase());

/** What was read on the tag, or why nothing was; "" when there is nothing to say. */
export function tagSummary({ itemCode, matricola, gw, amount, _ocr }: PrintedTag): string {
  if (!itemCode && !matricola && !gw && !_ocr.error) return '';
  return joined([itemCode, matricola, gw && `gw ${gw}`, amount]) || `Tag text: ${_ocr.error}`;
}

export function ocrVerdict({ itemCode, matricola, gw, _ocr }: PrintedTag): string {
  const { error, how, chars } = _ocr;
  // An error hides the fields; `how` is absent when recognition never started.
  if (error) return `ocr failed: ${error}${how ? ` (${how})` : ''}`;
  const fields = joined([itemCode, matricola, gw], ' / ') || 'no fields parsed';
  return `ocr ${chars} chars (${how}) → ${fields}`;
}

export function confirmationText(tag: PrintedTag | null, fallback: string): string {
  const label = joined([tag?.itemCode, tag?.gw && `gw ${tag.gw}`, tag?.amount]) || fallback;
  return `${label} — scan the next tag`;
}

export function missText(code: string, type: string): string {
  const short = withoutLeadingZeros(code);
  // The shortened code is quoted only if it differs from the one read.
  const variants = short && short !== code ? `“${short}”` : 'its variants';
  const label = type ? ` (${typeLabel(type)})` : '';
  return (
    `The tag read as “${code}”${label}. That code — and ${variants} — are not in the register.\n` +
    'The barcode need not match the text printed on the tag: ITF cannot carry letters, so a tag reading “SD…” stores digits only.'
  );
}
