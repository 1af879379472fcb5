/** The printed page of an exhibition document. It needs nothing from the network. */
import { html, trustedHtml } from '@/documents/html';
import { sheets } from '@/documents/sheets';
import { joined } from '@/lib/text';

import {
  DEFAULT_COMPANY,
  fmt,
  statusBg,
  statusFg,
  statusLabel,
  titleOf,
  type ExhibitionDocLine,
  type ExhibitionDocument,
} from './document';

/**
 * Wrapped in `trustedHtml` because `html` escapes plain strings, and the `>` in the selectors must
 * arrive unchanged. Keep document values out of it; the accent enters through `--accent`, set on
 * `.page`. In the table only the second column may wrap and takes the spare width, while `-n + 2`
 * picks columns 1 and 2 for left alignment. `td.closing` undoes the cell look for the block with
 * totals and notes. The `break-inside` rule keeps rows and closing blocks whole across sheets, and
 * `print-color-adjust` keeps the backgrounds in print.
 */
const STYLE = trustedHtml(`
  * { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact }
  body { margin: 0; background: #fff; color: #1a1a1a; font: 13px/1.45 system-ui, Helvetica, Arial, sans-serif }
  .page { max-width: 720px; margin: 0 auto }
  .split { display: flex; justify-content: space-between; gap: 32px }
  .split > * { min-width: 0; overflow-wrap: anywhere }
  .right { text-align: right }
  .accent { color: var(--accent) }
  .grey { color: #666 }
  .caps { color: #777; font-size: 10px; letter-spacing: 1.6px; text-transform: uppercase }
  header { padding-bottom: 16px; border-bottom: 3px solid var(--accent) }
  .company { font-size: 26px; font-weight: 800; line-height: 1.25 }
  .title { font-size: 19px; font-weight: 800; letter-spacing: 1px }
  .badge { display: inline-block; margin-top: 6px; padding: 2px 10px; border-radius: 99px; font-size: 10px; font-weight: 700 }
  .parties { margin: 20px 0 }
  .parties > * { flex: 1 }
  table { width: 100%; border-collapse: collapse }
  th { padding: 8px 10px; background: var(--accent); color: #fff; font-size: 11px }
  td { padding: 8px 10px; border-bottom: 1px solid #e8e8e8; vertical-align: top }
  th, td { text-align: right; white-space: nowrap }
  :is(th, td):nth-child(-n + 2) { text-align: left }
  td:nth-child(2) { width: 100%; white-space: normal; overflow-wrap: anywhere }
  td.none { color: #666; text-align: center }
  td.closing { padding: 0; border: 0; white-space: normal }
  .name { font-weight: 600 }
  .small { color: #777; font-size: 11px }
  tr, .totals, .notes, footer, .end { break-inside: avoid }
  .totals { width: 300px; margin-left: auto; padding-top: 12px }
  .totals > div { padding: 4px 10px }
  .totals > .grand { margin-top: 6px; padding-top: 8px; border-top: 2px solid var(--accent); font-size: 17px; font-weight: 800 }
  .notes { margin-top: 18px; padding: 10px 14px; border-left: 3px solid var(--accent); background: #f7f6f3;
    white-space: pre-wrap; overflow-wrap: anywhere }
  footer { padding-top: 56px }
  .signature { width: 150px; padding-top: 6px; border-top: 1px solid #999; text-align: center }
  .terms { margin-top: 22px; padding-top: 10px; border-top: 1px solid #e8e8e8 }
  .thanks { margin-top: 14px; font-weight: 700; text-align: center }
`);

/**
 * Starts with a space because it directly follows the title: "QUOTATION valid subject to…".
 */
const TERMS =
  " valid subject to stock availability. Prices are inclusive of applicable taxes unless stated otherwise. Goods once sold are subject to the store's exchange policy. E.&O.E.";

/** The date part of a timestamp; today's for none. */
const dstr = (value: string) => (value || new Date().toISOString()).slice(0, 10);

/**
 * An empty text stays "" and gets no `div`, so callers can pass optional fields as they are,
 * without leaving blank lines in the block.
 */
const greyLines = (...texts: string[]) =>
  texts.map((text) => text && html`<div class="grey">${text}</div>`);

// prettier-ignore
const lineRow = (line: ExhibitionDocLine, index: number, currency: string) => html`
  <tr>
    <td>${index + 1}</td>
    <td>
      <div class="name">${line.name}</div>
      ${line.sku && html`<div class="small">${line.sku}</div>`}
      ${line.notes && html`<div class="small"><i>${line.notes}</i></div>`}
    </td>
    <td>${line.qty}</td>
    <td>${fmt(line.price, currency)}</td>
    <td>${line.discount_percent > 0 ? `${line.discount_percent}%` : '—'}</td>
    <td><b>${fmt(line.line_total, currency)}</b></td>
  </tr>`;

/**
 * Builds the closing rows from the document's own figures and adds nothing up. Sub Total and Grand
 * Total are there even at 0, while a discount, tax or shipping of 0 gives `false` in place of a
 * row. With only a shipping of 20 in INR, the rows are Sub Total "₹ 0.00", Shipping "₹ 20.00" and
 * Grand Total.
 */
function totals(doc: ExhibitionDocument) {
  const amount = (value: number) => fmt(value, doc.currency);
  // `kind` adds class names, which the last row needs for its rule, size and colour.
  const row = (label: string, value: string, kind = '') =>
    html`<div class="split ${kind}"><span>${label}</span><span>${value}</span></div>`;
  return [
    row('Sub Total', amount(doc.subtotal)),
    doc.discount_amount > 0 && row('Discount', `- ${amount(doc.discount_amount)}`),
    doc.tax_amount > 0 && row(`Tax (${doc.tax_percent}%)`, amount(doc.tax_amount)),
    doc.shipping_amount > 0 && row('Shipping', amount(doc.shipping_amount)),
    row('Grand Total', amount(doc.grand_total), 'grand accent'),
  ];
}

/**
 * Builds the whole page as one string. The nested pieces stay `html` values until the single
 * `String(...)` around them, because a plain string put into the template would be escaped. The
 * rows are split over two table bodies: of three items, two go into the first, and the third joins
 * the totals in the second. With one item the first body is empty, and with none the second opens
 * with "No items".
 */
export function buildDocHtml(doc: ExhibitionDocument, company = DEFAULT_COMPANY): string {
  const title = titleOf(doc).toUpperCase();
  // `trim` removes the space that is left when the document has no number.
  const sheetTitle = joined(company.name, `${titleOf(doc)} ${doc.doc_number}`.trim());
  // Takes the text after the last space, to be printed in the accent colour: "Vetrano" of "Halcyra
  // Vetrano". A name of one word is coloured whole. The pattern can match nothing at all, so a
  // name that ends in a space gives "".
  const lastWord = /\S*$/.exec(company.name)?.[0] ?? '';
  // Keeps the space before the last word, so the two parts join up to the full name. The length is
  // subtracted in full because `slice(0, -0)` would drop the whole name when `lastWord` is empty.
  const firstWords = company.name.slice(0, company.name.length - lastWord.length);
  // The last line shares a row group with the end, so that no sheet has the totals alone.
  const rows = doc.items.map((line, index) => lineRow(line, index, doc.currency));
  // prettier-ignore
  return String(html`<!doctype html>
<html>
<head>
  <meta charset="utf-8">
  <meta name="viewport" content="width=device-width, initial-scale=1">
  <style>${sheets({ margin: '36px 48px', title: sheetTitle })}${STYLE}</style>
</head>
<body><div class="page" style="--accent: ${company.accent}">
  <header class="split">
    <div>
      <div class="company">${firstWords}<span class="accent">${lastWord}</span></div>
      <div class="caps">${company.tagline}</div>
    </div>
    <div class="right">
      <div class="title accent">${title}</div>
      <b>${doc.doc_number}</b>
      ${greyLines(`Date: ${dstr(doc.created_at)}`, doc.valid_until && `Valid until: ${dstr(doc.valid_until)}`)}
      <span class="badge" style="background: ${statusBg(doc.status)}; color: ${statusFg(doc.status)}">${statusLabel(doc)}</span>
    </div>
  </header>
  <div class="split parties">
    <div>
      <div class="caps">Billed To</div>
      <b>${doc.customer_name || '—'}</b>
      ${greyLines(doc.customer_phone, doc.customer_email)}
    </div>
    <div class="right">
      <div class="caps">From</div>
      <b>${company.name}</b>
      ${greyLines(company.address, company.phone, company.email, company.gstin && `GSTIN: ${company.gstin}`)}
    </div>
  </div>
  <table>
    <thead><tr><th>#</th><th>Description</th><th>Qty</th><th>Rate</th><th>Disc</th><th>Amount</th></tr></thead>
    <tbody>${rows.slice(0, -1)}</tbody>
    <tbody class="end">${rows.at(-1) ?? html`<tr><td colspan="6" class="none">No items</td></tr>`}<tr><td colspan="6" class="closing">
    <div class="totals">${totals(doc)}</div>
    ${doc.notes && html`<div class="notes"><b>Notes:</b> ${doc.notes}</div>`}
    <footer>
      <div class="split small">
        <div class="signature">Customer Signature</div>
        <div class="signature">For ${company.name}</div>
      </div>
      <div class="terms small">${title}${TERMS}</div>
      <div class="thanks accent">Thank you for your business ✦</div>
    </footer>
    </td></tr></tbody>
  </table>
</div></body>
</html>`);
}
