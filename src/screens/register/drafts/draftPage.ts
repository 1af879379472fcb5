/** A device draft as an A4 page, stamped so that it can't pass for a register document. */
import { mediaUrl } from '@/config/media';
import { html, trustedHtml } from '@/documents/html';
import { sheets } from '@/documents/sheets';
import { joined } from '@/lib/text';
import { asRecord } from '@/net/reading';
import type { ProformaPreviewDraft } from '@/screens/staffPieces';

import { draftAmount, draftTotals, lineNet, readPreviewDraft, quantityPrefix } from './draft';
import type { ProformaDraft } from './store';
import type { Brand } from '../common/useBrand';

/**
 * Contains no values from a draft and should stay that way, because it enters the page through
 * `trustedHtml` and not through the escaping of `html`. `pre-line` keeps the line breaks that
 * staff typed in a note, and `break-inside: avoid` asks the printer not to split a row or the
 * closing group between pages.
 */
const STYLE = trustedHtml(`
  * { box-sizing: border-box }
  body { margin: 0; font: 11px/1.45 Helvetica, Arial, sans-serif; color: #1c1917 }
  img { display: block; height: 38px; margin-bottom: 12px }
  h1 { margin: 10px 0 2px; font-size: 20px }
  .amber { color: #b45309 }
  .stamp { display: inline-block; padding: 3px 8px 3px 12px; border: 2px solid; border-radius: 6px;
    font-size: 13px; font-weight: bold; letter-spacing: 4px }
  .strip { display: flex; gap: 16px; margin: 14px 0; padding: 9px 0; border: solid #d6d3d1; border-width: 1px 0 }
  .strip > div { flex: 1; min-width: 0; font-weight: bold }
  .label, th { font-size: 8.5px; font-weight: normal; letter-spacing: .8px; text-transform: uppercase; color: #6b6560 }
  table { width: 100%; border-collapse: collapse }
  th, td { padding: 6px; border-bottom: 1px solid #e7e5e4; text-align: left; vertical-align: top }
  tr, .end, .totals, .notes, .footer { break-inside: avoid }
  td.closing { padding: 0; border: 0 }
  small { display: block; font-size: 9px; color: #6b6560 }
  .place { width: 28px; color: #6b6560 }
  .number { text-align: right; white-space: nowrap }
  .totals { width: 250px; margin: 12px 6px 0 auto }
  .totals > div { display: flex; justify-content: space-between; padding: 3px 0 }
  .totals > .total { margin-top: 4px; padding-top: 7px; border-top: 1px solid; font-size: 14px; font-weight: bold }
  .notes { margin-top: 16px }
  .notes p { margin: 0; white-space: pre-line }
  .footer { margin-top: 24px; padding-top: 8px; border-top: 1px solid #d6d3d1; text-align: center; font-size: 9.5px }
`);

/**
 * The default wording, for a draft that isn't marked as doubtful.
 */
const UNSENT = {
  warning: 'Not registered in GoldLab. No number has been taken from the series.',
  footer: 'DRAFT — this document has not been sent to GoldLab and carries no invoice number.',
};
/**
 * Claims less than `UNSENT`: the proforma was sent without an answer, so the page can't say that
 * the register doesn't have it or that no number was taken.
 */
const DOUBTFUL = {
  warning: 'May have been registered in GoldLab already.',
  footer: 'DRAFT — this document carries no invoice number.',
};

/**
 * The value goes through `html`, so a customer's name is escaped here and callers pass plain text.
 */
const fact = (label: string, value: string) =>
  html`<div>
    <div class="label">${label}</div>
    ${value}
  </div>`;

/**
 * `style` is the name of a CSS class, not inline CSS: "total" selects the larger bold row with a
 * line above it.
 */
const totalRow = (label: string, value: string, style = '') =>
  html`<div class="${style}"><span>${label}</span><span>${value}</span></div>`;

/**
 * Returns at least one row, even without items, because the page puts the last row into the
 * closing group.
 */
function lineRows(draft: ProformaPreviewDraft) {
  if (draft.items.length === 0)
    return [
      html`<tr>
        <td colspan="5">No lines.</td>
      </tr>`,
    ];
  // The price is for one piece before its discount, and the net amount is for the whole line after
  // it. Three pieces at 100 with 10% off show "3 × " and 100.00, then 270.00.
  return draft.items.map(
    (item, index) => html`
      <tr>
        <td class="place">${index + 1}</td>
        <td><b>${item.name || 'Jewellery'}</b><small>${item.code}</small></td>
        <td class="number">${quantityPrefix(item)}${draftAmount(draft, item.price)}</td>
        <td class="number">${item.discount ? `${item.discount}%` : '—'}</td>
        <td class="number"><b>${draftAmount(draft, lineNet(item))}</b></td>
      </tr>
    `,
  );
}

/**
 * Takes a stored draft or a bare preview. The brand is optional: without a name the heading says
 * "Proforma", and without a logo there is no image.
 */
export function buildProformaDraftHtml(
  source?: ProformaDraft | ProformaPreviewDraft | null,
  { brand, logo }: Partial<Brand> = {},
): string {
  // A stored draft keeps its data under `preview`, while a bare preview has no such field and is
  // read itself. A stored draft whose `preview` is null is also read itself; it has no `items`, so
  // it prints without lines and with zero totals, whatever `total` it holds.
  const draft = readPreviewDraft(asRecord(source).preview ?? source);
  // Only a stored draft carries this mark. A caller that passes just its `preview` gets the
  // `UNSENT` wording, even if the draft is doubtful.
  const { warning, footer } = asRecord(source).doubtful === true ? DOUBTFUL : UNSENT;
  // Both amounts are in the default currency, and `draftAmount` applies the rate when they are
  // printed. Multiplying them here as well would convert them twice.
  const { net, total } = draftTotals(draft);
  // False at 0%, which leaves the row out. Otherwise it shows the document's discount alone, since
  // the line discounts are already in `net`: 200 less 5% is 190, so at a rate of 1.1 it prints
  // 11.00 with a minus.
  const discount =
    draft.sconto_perc !== 0 &&
    totalRow(`Discount ${draft.sconto_perc}%`, `-${draftAmount(draft, net - total)}`);
  // Built in any case, but placed on the page only when there is a note.
  const notes = html`<div class="notes">
    <div class="label">Notes</div>
    <p>${draft.note}</p>
  </div>`;
  // The last line shares a row group with the totals, so that these never get their own page.
  const rows = lineRows(draft);
  // The template's result is not a plain string yet, so `String` makes it one. With a single row,
  // the first table body is empty and the row stands in the closing group.
  return String(
    html`<!doctype html>
      <html>
        <head>
          <meta charset="utf-8" />
          <style>
            ${sheets({ margin: '14mm', title: joined(brand, 'Draft', draft.customer_name) })}
            ${STYLE}
          </style>
        </head>
        <body>
          ${logo && html`<img src="${mediaUrl(logo)}" alt="" />`}
          <div class="stamp amber">DRAFT</div>
          <h1>${brand || 'Proforma'} — Draft</h1>
          <div class="amber">${warning}</div>
          <div class="strip">
            ${[
              fact('Customer', draft.customer_name || '—'),
              fact('Date', draft.data || '—'),
              fact('Basis', draft.formula_label || 'Item price'),
              fact('Currency', `${draft.symbol} ${draft.valuta}`),
            ]}
          </div>
          <table>
            <thead>
              <tr>
                <th></th>
                <th>Item</th>
                <th class="number">Price</th>
                <th class="number">Disc.</th>
                <th class="number">Net</th>
              </tr>
            </thead>
            <tbody>
              ${rows.slice(0, -1)}
            </tbody>
            <tbody class="end">
              ${rows.at(-1)}
              <tr>
                <td colspan="5" class="closing">
                  <div class="totals">
                    ${totalRow('Subtotal', draftAmount(draft, net))} ${discount}
                    ${totalRow('Total', draftAmount(draft, total), 'total')}
                  </div>
                  ${draft.note && notes}
                  <div class="footer amber">${footer}</div>
                </td>
              </tr>
            </tbody>
          </table>
        </body>
      </html>`,
  );
}
