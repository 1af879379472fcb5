/** A register document as an A4 page, in the register's own Italian layout. */
import { mediaUrl } from '@/config/media';
import { html, trustedHtml, type HtmlValue } from '@/documents/html';
import { sheets } from '@/documents/sheets';
import { joinPresent } from '@/lib/text';
import { fixText } from '@/screens/staffPieces';

import {
  CHARGES,
  DEFAULT_TITLE,
  type DocumentLine,
  type ExtrasByItem,
  type RegisterDocument,
  type RegisterLineExtras,
} from './document';

/**
 * The text is constant and holds no value from a document, so it can skip the escaping. Some rules
 * depend on the markup below: `pre-wrap` keeps the three spaces that separate description and
 * materials, `pre-line` keeps the line breaks of the note, and `break-inside: avoid` holds rows
 * and the closing group together across pages. The colour adjustment asks the printer to keep the
 * grey backgrounds.
 */
const STYLE = trustedHtml(`
  * { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact }
  body { margin: 0; font: 9px/1.45 Helvetica, Arial, sans-serif; color: #111 }
  .logo { margin-bottom: 12px; text-align: center; font-size: 22px; font-weight: 300; letter-spacing: 4px }
  .logo img { max-height: 72px; max-width: 60% }
  .row { display: flex; gap: 8px; align-items: flex-start }
  .row > div { flex: 1; min-width: 0 }
  .ruled { padding: 6px 0; border: solid #999; border-width: 1px 0 }
  .chip, .band, th { background: #e7e7e7; font-weight: bold }
  .chip { display: inline-block; padding: 1px 6px }
  .band { margin: 8px 0; padding: 4px; text-align: center; font-size: 11px }
  .head b { display: inline-block; min-width: 98px; padding-right: 6px }
  table { width: 100%; margin: 8px 0; border-collapse: collapse }
  tr, .end, .totals, .block, .footer { break-inside: avoid }
  th { padding: 4px; border: 1px solid #999; font-size: 8.5px }
  td { padding: 3px 4px; border: 1px solid #d4d4d4; vertical-align: top }
  td.closing { padding: 8px 0 0; border: 0 }
  .photo { width: 62px; padding: 2px }
  .photo img { display: block; max-width: 56px; max-height: 56px; margin: auto }
  .description { width: 36%; white-space: pre-wrap; overflow-wrap: anywhere }
  .barcode { font: 7.5px/1.8 'Courier New', monospace; letter-spacing: 1px }
  .c { text-align: center }
  .r { text-align: right; white-space: nowrap }
  .strip { margin: 6px 0; text-align: center }
  .strip small { display: block; font-size: 8px }
  .grand { font-size: 11px; font-weight: bold }
  .block { margin-top: 6px }
  .note { white-space: pre-line }
  .footer { margin-top: 14px; padding-top: 6px; border-top: 1px solid #999; text-align: center; font-size: 8px }
  .footer b { font-size: 9px }
`);

/** Like `html`, but applies `fixText` to each text before escaping it. */
const markup = (strings: TemplateStringsArray, ...values: HtmlValue[]) =>
  html(strings, ...values.map((value) => (typeof value === 'string' ? fixText(value) : value)));

/**
 * Without an address it gives back the empty value and no tag, so callers can chain a fallback
 * with ||.
 */
const image = (address?: string) => address && markup`<img src="${mediaUrl(address)}" alt="">`;
const chip = (caption: string) => markup`<span class="chip">${caption}</span>`;
/**
 * Wraps the texts one by one through `markup`, so the div tags stay markup while the texts are
 * repaired and escaped.
 */
const eachOnALine = (texts: string[]) => texts.map((text) => markup`<div>${text}</div>`);

/**
 * Prints its caption even when there are no lines, so the page keeps both party columns, unlike
 * the sheet on the screen.
 */
const party = (caption: string, lines: string[]) =>
  markup`<div class="row">${chip(caption)}<div>${eachOnALine(lines)}</div></div>`;

/**
 * The rows stay in place when their values are empty, which keeps the layout fixed. The number
 * here is the short `number`; the full one goes into the page title.
 */
const head = ({ meta, labels, ...doc }: RegisterDocument) => markup`
  <div class="head">
    <div><b>DATE</b>${meta.date_display}&nbsp;&nbsp;<b>NUMBER :</b>${meta.number}</div>
    <div><b>${labels.payment}</b>${doc.payment}</div>
    <div><b>${labels.our_bank}</b>${doc.our_bank}</div>
    <div><b>${labels.customers_bank}</b>${doc.customer_bank}</div>
    <div>${doc.currency_label}</div>
  </div>`;

/**
 * The default covers items whose extras are undefined, so the row is printed with an empty photo
 * cell and no barcode.
 */
function lineRow(line: DocumentLine, extras: RegisterLineExtras = {}) {
  // Empty parts are dropped before joining, so a line without materials gets no trailing spaces.
  // 'Ring' with '5 g' becomes 'Ring   5 g'.
  const description = [line.description, extras.materiali_str].map(fixText).filter(Boolean);
  const barcode = extras.barcode && markup`<div class="barcode">${extras.barcode}</div>`;
  // The column "N." shows the discount, as on the register's own prints.
  return markup`
    <tr>
      <td class="c">${line.sconto_perc}</td>
      <td class="photo">${image(extras.foto_data || extras.foto_url)}</td>
      <td class="description">${description.join('   ')}${barcode}</td>
      <td class="c">${line.weight_unit || 'g'}</td>
      <td class="r">${line.weight_display}</td>
      <td class="r">${line.unit_price_display}</td>
      <td class="c">${line.qty_display}</td>
      <td class="r">${line.amount_display}</td>
      <td class="c">${line.iva_cod}</td>
    </tr>`;
}

/** The last line shares a row group with the totals, so that these never get their own page. */
function linesTable(doc: RegisterDocument, extras: ExtrasByItem) {
  const { labels } = doc;
  // With three lines, the first two go into the plain group and the third into the group with the
  // totals. With no lines, slice gives an empty list and at(-1) undefined, and the totals row is
  // still printed. The colspan of 9 must match the number of header cells and of cells in lineRow.
  const rows = doc.lines.map((line) => lineRow(line, extras[line.oggetto_id]));
  return markup`
  <table>
    <thead>
      <tr>
        <th>N.</th><th></th><th>${labels.description}</th><th>U/P</th><th>${labels.weight}</th>
        <th>${labels.unit_price}</th><th></th><th>${labels.amount}</th><th>I.V.A.</th>
      </tr>
    </thead>
    <tbody>${rows.slice(0, -1)}</tbody>
    <tbody class="end">
      ${rows.at(-1)}
      <tr><td colspan="9" class="closing">${totalsBlock(doc)}${closing(doc)}${footer(doc)}</td></tr>
    </tbody>
  </table>`;
}

/**
 * Caption above value; the strip's style makes the small element a block.
 */
const cell = (caption: string, value: string) =>
  markup`<div><small>${caption}</small>${value}</div>`;

/**
 * The charges are printed even when they are zero, so the strip has the same columns on each
 * document; the sheet on the screen leaves the zero ones out.
 */
const totalsBlock = ({ labels, totals, simbolo }: RegisterDocument) => markup`
  <div class="totals">
    <div class="row">
      <div>${labels.total_items} <b>${totals.total_items_display}</b></div>
      <div>${labels.total_net_weight} <b>${totals.total_net_weight_display}</b></div>
      <div class="r">${labels.amount} <b>${totals.amount_display}</b></div>
    </div>
    <div class="row ruled strip">
      ${cell('Total', totals.amount_display)}
      ${CHARGES.map((charge) => cell(labels[charge], totals[`${charge}_display`]))}
      ${cell('IVA', totals.iva_display)}
      ${cell('Tot. Advances', totals.advances_display)}
    </div>
    <div class="r grand">${labels.total_document} &nbsp; ${simbolo} ${totals.ivato_display}</div>
  </div>`;

/**
 * An empty text gives an empty result, so the caption does not appear without its value.
 */
const captioned = (caption: string, text: string) =>
  text && markup`<div class="block">${chip(caption)} ${text}</div>`;

/**
 * Stands in the same table cell as the totals, between them and the footer, and so stays with the
 * last line. Due date, origin, materials and note are left out when empty.
 */
function closing({ labels, materials_report: materials, ...doc }: RegisterDocument) {
  // The row's ready text is preferred; otherwise code and description are joined with a space.
  const vat = doc.iva_breakdown.map((row) => row.text || `${row.codice} ${row.descrizione}`);
  const report = markup`<div class="block">${chip(labels.materials_report)}${eachOnALine(materials)}</div>`;
  return markup`
    ${eachOnALine(vat)}
    ${captioned(labels.due_date, doc.totals.due_date_display)}
    ${captioned(labels.origin, doc.origin_of_goods)}
    ${materials.length > 0 && report}
    ${doc.note && markup`<div class="block note">${doc.note}</div>`}`;
}

/** A draft has no company block, and some firms have only a part of it. */
function footer({ azienda: firm }: RegisterDocument) {
  // The legal name is preferred here, whereas the top of the page falls back from the logo to the
  // brand and then to the name.
  const name = firm.legal_name || firm.name;
  // The captions are added only to values that exist, so a firm with just a phone gets "Tel. …"
  // without a separator.
  const contact = joinPresent(
    ' - ',
    firm.email && `email: ${firm.email}`,
    firm.phone && `Tel. ${firm.phone}`,
    firm.piva_display,
  );
  const lines = [firm.address_full, contact].filter(Boolean);
  // Returning null also avoids the footer's border line, which an empty div would still print.
  if (!name && !lines.length) return null;
  return markup`<div class="footer"><b>${name}</b>${eachOnALine(lines)}</div>`;
}

/** `logo` is a data URI or an address; without it the document's own logo or name is printed. */
export function buildHvInvoiceHtml(doc: RegisterDocument, extras: ExtrasByItem = {}, logo = '') {
  const { azienda, labels, meta } = doc;
  // Repaired here explicitly because the title also goes to `sheets` as a plain string, outside
  // the `markup` tag.
  const title = fixText(doc.document_title) || DEFAULT_TITLE;
  // Makes the styles for the sheet's margins and running text. The trim removes the trailing space
  // when the document has no number yet.
  const foot = sheets({
    margin: '12mm 10mm',
    title: `${title} ${meta.number_full || meta.number}`.trim(),
    words: ['PAGE', 'DI'],
  });
  // The outer String turns the markup value into the plain text that the PDF functions are given.
  // STYLE follows the sheet styles, so at equal specificity its rules win. In the logo block the
  // passed logo comes first, then the company's own, then the brand and the name as text.
  return String(markup`<!doctype html>
<html>
<head><meta charset="utf-8"><style>${foot}${STYLE}</style></head>
<body>
  <div class="logo">${image(logo || azienda.logo_url) || azienda.brand || azienda.name}</div>
  <div class="row ruled">
    ${party(labels.spettabile, doc.spettabile.display_lines)}
    ${party(labels.destinazione, doc.destinazione.display_lines)}
  </div>
  <div class="band">${title}</div>
  ${head(doc)}
  ${linesTable(doc, extras)}
</body>
</html>`);
}
