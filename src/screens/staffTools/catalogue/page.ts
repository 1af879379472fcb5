/** The printed page of an image catalogue. The print service loads its images. */
import { mediaUrl } from '@/config/media';
import { printAmount, printDate } from '@/documents/format';
import { html, trustedHtml } from '@/documents/html';
import { counted } from '@/lib/text';
import { asList } from '@/net/reading';
import { api } from '@/net/storefront';
import { requestAll } from '@/net/storefront/requestAll';
import { readItemCertificate, type ItemCertificate } from '@/screens/product';
import { pieceCodes, type ExhibitionItem } from '@/screens/staffPieces';

import type { CatalogueContent } from './savedCatalogues';
import { nameOf } from '../labels';

export interface Letterhead {
  /**
   * Printed as the heading and again in the footer.
   */
  brand: string;
  /** The logo's URL, or ''. */
  logo: string;
}
/**
 * The pieces are left out because buildHtml takes them as a separate argument.
 */
type PageOptions = Omit<CatalogueContent, 'items'> & Letterhead;

/**
 * Marked as trusted so that html inserts it unchanged: browsers don't decode entities inside a
 * style element, so escaped CSS would break. Keep it constant text, because nothing put in here is
 * escaped. break-inside keeps a piece from being split between two pages, and print-color-adjust
 * keeps the backgrounds in print.
 */
const STYLE = trustedHtml(`
  @page { size: A4; margin: 14mm 12mm 16mm }
  * { box-sizing: border-box; -webkit-print-color-adjust: exact; print-color-adjust: exact }
  body { margin: 0; background: #fff; color: #1f1b16; font: 13px/1.45 Georgia, 'Times New Roman', serif; overflow-wrap: anywhere }
  .caps, th, .photo img::after { color: #766d5f; font: 9px/1.6 Helvetica, Arial, sans-serif; letter-spacing: 1.6px; text-transform: uppercase }
  header { padding-bottom: 14px; border-bottom: 2px solid #1f1b16; text-align: center }
  .logo { display: block; max-width: 60%; max-height: 74px; margin: 0 auto 10px }
  h1 { margin: 0; font-size: 26px; font-weight: 400; letter-spacing: 5px; text-transform: uppercase }
  .gold-rule { width: 54px; margin: 10px auto; border-top: 2px solid #c2a04c }
  .piece { display: flex; gap: 16px; padding: 14px 0; border-bottom: 1px solid #e6e0d4; break-inside: avoid }
  .photo, .photo img::after { display: flex; align-items: center; justify-content: center; background: #faf8f4 }
  .photo { position: relative; flex: none; width: 190px; height: 190px; border: 1px solid #eee9df }
  .photo img { width: 100%; height: 100%; object-fit: contain }
  /* Only a broken image has an ::after in Chromium. It covers the broken-image icon. */
  .photo img::after { content: 'No image'; position: absolute; inset: 0; visibility: visible }
  .details { flex: 1; min-width: 0 }
  .number { float: right; margin-left: 12px; color: #ded6c5; font-size: 30px; line-height: 1 }
  h2 { margin: 0 0 3px; font-size: 18px; font-weight: 400; line-height: 1.3 }
  .materials { margin-top: 8px; color: #554d41; font-style: italic }
  table { margin-top: 8px; border-collapse: collapse }
  th, td { padding: 1px 0; text-align: left; line-height: 19px }
  th { width: 74px }
  .price { margin-top: 10px; color: #8a6a1f; font-size: 19px }
  .certificates { margin-top: 10px; padding-top: 8px; border-top: 1px dotted #c9c0ae }
  .papers { display: flex; flex-wrap: wrap; align-items: flex-start; gap: 6px; margin-top: 6px }
  .papers img { max-width: 30%; max-height: 104px; border: 1px solid #e6e0d4; object-fit: contain }
  .paper { padding: 3px 8px; border: 1px solid #d8cfbc }
  footer { margin-top: 14px; padding-top: 10px; border-top: 1px solid #e6e0d4; text-align: center; break-inside: avoid }
`);

/**
 * Made with html because a plain string would be escaped and print its entities as text.
 */
const SEPARATOR = html` &nbsp;·&nbsp; `;

/**
 * Either test is enough. The extension must end the URL, so a picture whose URL carries a query
 * string is recognised only by its mime type.
 */
const isPicture = ({ mime, url }: ItemCertificate) =>
  /^image\//i.test(mime) || /\.(jpe?g|png|webp)$/i.test(url);

/** By piece id. */
async function certificatesOf(pieces: readonly ExhibitionItem[]) {
  // Ids become strings here and again at lookup, so both sides of the map use the same kind of
  // key.
  const refs = pieces.map(({ id }) => String(id));
  const responses = await requestAll(refs, api.itemCerts);
  // Responses are matched to pieces by position. A failed request has no certificates to read and
  // gives its piece an empty list.
  return new Map(
    refs.map((ref, index) => [ref, asList(responses[index]?.certificates, readItemCertificate)]),
  );
}

/**
 * Gives one table row for each value the piece has. A weight of 3.2 becomes '3.2 g', while 0 or an
 * empty text yields no row.
 */
function specifications({ gross_wt, net_wt, diamond_wt, gold_karat }: ExhibitionItem) {
  const rows = [
    ['Gross', gross_wt && `${gross_wt} g`],
    ['Net', net_wt && `${net_wt} g`],
    ['Diamond', diamond_wt && `${diamond_wt} ct`],
    ['Metal', gold_karat],
  ].flatMap(([label, value]) =>
    value
      ? html`<tr>
          <th>${label}</th>
          <td>${value}</td>
        </tr>`
      : [],
  );
  // Returns false without rows, so the page gets no empty table.
  return (
    rows.length > 0 &&
    html`<table>
      ${rows}
    </table>`
  );
}

/**
 * The heading counts all certificates, while the body splits them: with one PNG and one other
 * document it says 2 and shows one image and one label.
 */
function certificateBlock(certificates: ItemCertificate[]) {
  const pictures = certificates
    .filter(isPicture)
    .map(({ url }) => html`<img src="${mediaUrl(url)}" alt="" />`);
  const labels = certificates
    .filter((certificate) => !isPicture(certificate))
    .map(({ title }) => html`<span class="paper caps">${title || 'Document'}</span>`);
  return html`<div class="certificates">
    <div class="caps">${`Certificates · ${certificates.length}`}</div>
    <div class="papers">${pictures}${labels}</div>
  </div>`;
}

/**
 * number is the piece's place in the catalogue, starting at 1. It is padded to two digits, so 7
 * prints as 07 and 100 stays as it is.
 */
function pieceRow(
  piece: ExhibitionItem,
  number: number,
  withPrice: boolean,
  certificates: ItemCertificate[],
) {
  const { thumbnail, materials, price, currency } = piece;
  // Covers a piece without a thumbnail. An image that fails to load gets the same words from the
  // stylesheet.
  const photo = thumbnail
    ? html`<img src="${mediaUrl(thumbnail)}" alt="" />`
    : html`<span class="caps">No image</span>`;
  // Parts that come out false or empty add nothing to the page. A price of 0 means there is no
  // price to show, so it is left out even when prices are on.
  return html`<section class="piece">
    <div class="photo">${photo}</div>
    <div class="details">
      <div class="number">${String(number).padStart(2, '0')}</div>
      <h2>${nameOf(piece)}</h2>
      <div class="caps">${pieceCodes(piece)}</div>
      ${materials && html`<div class="materials">${materials}</div>`} ${specifications(piece)}
      ${withPrice && price !== 0 && html`<div class="price">${currency} ${printAmount(price)}</div>`}
      ${certificates.length > 0 && certificateBlock(certificates)}
    </div>
  </section>`;
}

/** A piece whose certificates can't be loaded is printed without them. */
export async function buildHtml(
  pieces: readonly ExhibitionItem[],
  options: PageOptions,
): Promise<string> {
  const { withCerts, withPrice, formula, brand, logo } = options;
  // With certificates off, nothing is requested, and the null makes certificatesFor give an empty
  // list for every piece.
  const certificates = withCerts ? await certificatesOf(pieces) : null;
  const certificatesFor = ({ id }: ExhibitionItem) => certificates?.get(String(id)) ?? [];
  // 'with certificates' depends on what was actually loaded and not on the option alone, and the
  // formula shows only along with prices. Empty parts are removed before the separators are added,
  // so index 0 is the first part that remains: '2 pieces', then a separator and the date.
  const meta = [
    counted(pieces.length, 'piece'),
    printDate(new Date().toISOString(), 'dd MMMM yyyy'),
    pieces.some((piece) => certificatesFor(piece).length) && 'with certificates',
    withPrice && formula,
  ]
    .filter(Boolean)
    .map((part, index) => [index > 0 && SEPARATOR, part]);

  // The template gives an html value, and the PDF step needs plain text.
  return String(
    html`<!doctype html>
      <html lang="en">
        <head>
          <meta charset="utf-8" />
          <style>
            ${STYLE}
          </style>
        </head>
        <body>
          <header>
            ${logo && html`<img class="logo" src="${mediaUrl(logo)}" alt="" />`}
            <h1>${brand}</h1>
            <div class="gold-rule"></div>
            <div class="caps">${meta}</div>
          </header>
          ${pieces.map((piece, index) => pieceRow(piece, index + 1, withPrice, certificatesFor(piece)))}
          <footer class="caps">${brand}</footer>
        </body>
      </html>`,
  );
}
