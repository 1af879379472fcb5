/*
 * Turns a wishlist into an HTML page, prints that to a PDF file and offers the file for sharing.
 * `wishlistPdf` runs these steps in order, while `wishlistPage` only builds markup and so can be
 * tested without a device. `withPrices` reaches the header, the rows and the total alike, because
 * the table has five columns with prices and four without. Names and other values go through
 * `html`, which escapes them.
 */
import type { NamedWishlist } from '@/context/shopping/types';
import { printDate } from '@/documents/format';
import { html, trustedHtml } from '@/documents/html';
import { htmlToDefaultPdf, PDF_MIME } from '@/documents/pdf';
import { firstText } from '@/net/reading';
import { canShareFiles, openShareSheet } from '@/platform/share';
import { money } from '@/theme/money';

import { totalValue, type WishlistItem } from './wishlist';

/**
 * Without a heading or a name, the page is titled "My Wishlist"; without a description, that block
 * is left out.
 */
type ListHeading = Pick<NamedWishlist, 'name' | 'description'> | null;

/**
 * Escaping would turn the quotes around the font name into entities, which a style element doesn't
 * decode. Keep this text fixed, with no values from a list in it. The `break-inside` rule is what
 * holds the last row group together on one page.
 */
const STYLE = trustedHtml(`
  @page { margin: 28px }
  body { margin: 0; color: #1a1a1a; font-family: Georgia, "Times New Roman", serif }
  .house { color: #8e6d2c; font-size: 22px; font-weight: bold; letter-spacing: 1px }
  .motto { color: #6e6e6e; font-size: 12px }
  h1 { margin: 18px 0 4px; font-size: 20px }
  .meta { margin-top: 6px; color: #6e6e6e; font-size: 12px }
  table { width: 100%; margin-top: 14px; border-collapse: collapse }
  tr, .end { break-inside: avoid }
  th, td { padding: 9px; text-align: left; print-color-adjust: exact; -webkit-print-color-adjust: exact }
  th { border-bottom: 2px solid #b18a3e; background: #f7f4ee; font-size: 10.5px;
    letter-spacing: 0.08em; text-transform: uppercase }
  td { border-bottom: 1px solid #eee; font-size: 12.5px }
  .total td { border-top: 2px solid #b18a3e; background: #f7f4ee; font-weight: bold }
  td.closing { padding: 24px 0 0; border: 0; color: #6e6e6e; font-size: 12px }
  .center { text-align: center }
  .right { text-align: right }
`);

/**
 * The price shown is for one piece, and only the total multiplies by the quantity. A line with
 * just its ids prints "#12" as its code and "-" as its metal.
 */
function row(line: WishlistItem, index: number, withPrices: boolean) {
  const metal = [firstText(line.fields, 'gold_karat'), firstText(line.fields, 'gold_color')];
  return html`<tr>
    <td>${index + 1}</td>
    <td>${line.item_code || line.name || `#${line.stock_id}`}</td>
    <td>${metal.filter(Boolean).join(' ') || '-'}</td>
    <td class="center">${line.qty}</td>
    ${withPrices && html`<td class="right">${priceText(line.pricecode)}</td>`}
  </tr>`;
}

/**
 * A `pricecode` of 0 means that there is no price, so it must not be printed as an amount.
 */
const priceText = (price: number) => (price > 0 ? money(price) : 'On request');

/**
 * An empty list totals zero, but lines that all lack a price add up to 0 as well and give "On
 * request". In a mixed list, the lines without a price add nothing. The label spans the four
 * columns before the price.
 */
const totalRow = (items: readonly WishlistItem[]) =>
  html`<tr class="total">
    <td colspan="4">Total Value</td>
    <td class="right">${items.length ? priceText(totalValue(items)) : money(0)}</td>
  </tr>`;

export function wishlistPage(
  list: ListHeading,
  items: readonly WishlistItem[],
  withPrices: boolean,
) {
  // The last line and the total share a row group, so that the total is never alone on a page.
  const rows = items.map((line, index) => row(line, index, withPrices));
  // With no lines, both row expressions below yield nothing, and the table keeps its header and
  // closing row.
  return html`<!doctype html>
    <html>
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <style>
          ${STYLE}
        </style>
      </head>
      <body>
        <div class="house">Q&amp;V DIAMOND JEWELLERY</div>
        <div class="motto">Certified · Trusted · Brilliance</div>
        <h1>${list?.name || 'My Wishlist'}</h1>
        ${list?.description && html`<div class="meta">${list.description}</div>`}
        <div class="meta">
          ${`${items.length} item(s) · Generated ${printDate(new Date(), 'EEE MMM dd yyyy')}`}
        </div>
        <table>
          <thead>
            <tr>
              <th>#</th>
              <th>Design Code</th>
              <th>Metal</th>
              <th class="center">Qty</th>
              ${withPrices && html`<th class="right">Price</th>`}
            </tr>
          </thead>
          <tbody>
            ${rows.slice(0, -1)}
          </tbody>
          <tbody class="end">
            ${rows.at(-1)} ${withPrices && totalRow(items)}
            <tr>
              <td colspan="${withPrices ? 5 : 4}" class="closing">
                Thank you for choosing Q&amp;V Jewellery.
              </td>
            </tr>
          </tbody>
        </table>
      </body>
    </html>`;
}

/** Prints the list and offers it on the share sheet; resolves to the file's URI. */
export async function wishlistPdf(
  list: ListHeading,
  items: readonly WishlistItem[],
  withPrices: boolean,
): Promise<string> {
  // The file is made before sharing is checked, so the caller gets its URI even on a device that
  // can't share.
  const uri = await htmlToDefaultPdf(wishlistPage(list, items, withPrices));
  if (await canShareFiles()) {
    await openShareSheet({
      uri,
      name: 'Wishlist.pdf',
      mime: PDF_MIME,
      title: 'Share wishlist PDF',
    });
  }
  return uri;
}
