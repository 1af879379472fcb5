/** A piece's 50 × 25 mm barcode label. */
import { html, trustedHtml } from '@/documents/html';
import { code39Sanitize, code39SvgMarkup, itfHtmlMarkup, itfSanitize } from '@/screens/scanning';
import { fixText } from '@/screens/staffPieces';

import type { CounterItem } from '../selection/selectionStore';

export type LabelPiece = Pick<CounterItem, 'id' | 'name' | 'design' | 'item_code' | 'fromRegister'>;

/** In points. */
export const LABEL_SIZE = { width: 142, height: 71 };

/** With more digits, the decimal form would be longer than the eight digits of a tag. */
const HEX_SERIAL = /^[\dA-F]{1,6}$/;

export const labelCode = ({ design, item_code, id }: LabelPiece) =>
  code39Sanitize(design || item_code || id);

/**
 * What the bars encode. ITF has digits only, so the register's hexadecimal serial is written in
 * decimal, as on its own tags, and the scan lookup converts it back. A serial without letters, such
 * as 6699, is converted too, or its bars would equal those of 1A2B.
 */
export function barcodeValue(piece: LabelPiece): string {
  const code = labelCode(piece);
  const isSerial = piece.fromRegister && !!piece.design && HEX_SERIAL.test(code);
  return isSerial ? String(parseInt(code, 16)).padStart(8, '0') : code;
}

const STYLE = trustedHtml(`
  @page { size: 50mm 25mm; margin: 0 }
  * { box-sizing: border-box }
  body { margin: 0; padding: 0; color: #111; font-family: system-ui, Helvetica, Arial, sans-serif }
  .label { display: flex; flex-direction: column; align-items: center; justify-content: center;
    width: 50mm; height: 25mm; padding: 2mm; overflow: hidden }
  .name { max-width: 100%; overflow: hidden; font-size: 7.5pt; font-weight: 700; text-align: center;
    text-overflow: ellipsis; white-space: nowrap }
  .bars { width: 90%; height: 9mm; margin-top: 1mm }
  .bars > div { height: 100% !important }
  .bars > svg { display: block; width: 90%; height: 9mm; margin: 1mm auto 0 }
  .code { margin-top: 0.5mm; font-size: 8pt; letter-spacing: 2px }
`);

export function labelHtml(piece: LabelPiece): string {
  const value = barcodeValue(piece);
  const digits = itfSanitize(value);
  const bars = digits
    ? itfHtmlMarkup(value, { unit: 3, color: '#111' })
    : code39SvgMarkup(value, { unit: 3, height: 90, color: '#111' });
  // prettier-ignore
  return String(html`<!doctype html>
    <html><head><meta charset="utf-8"><style>${STYLE}</style></head>
    <body><div class="label">
      <div class="name">${fixText(piece.name)}</div>
      <div class="bars">${trustedHtml(bars)}</div>
      <div class="code">${digits || value}</div>
    </div></body></html>`);
}
