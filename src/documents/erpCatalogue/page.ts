/** The catalogue as one self-contained HTML document: A4, two pieces to a page. */
import { deployment, ERP_DEFAULT_CCODE } from '@/config';
import { mediaUrl } from '@/config/media';
import { pad2 } from '@/lib/dates';
import { mapLimit } from '@/lib/queue';
import { counted, joinPresent } from '@/lib/text';
import { asNumber } from '@/net/reading';

import type { CatalogueContact } from './entry';
import { photosFor, stonesForPiece } from './lookups';
import { ICONS, PAGE_STYLE } from './pageStyle';
import {
  activeSymbol,
  cntWt,
  descText,
  grams,
  metalText,
  money,
  stoneText,
  type CatalogueRow,
} from './rows';
import { printDate } from '../format';
import { html, type Html } from '../html';
import { brandLogoDataUri, toDataUri } from '../images';

export interface PageOptions {
  brand?: string;
  /** An image URL, for an edition without a logo of its own. */
  logo?: string;
  /** The prices' currency symbol. */
  cur?: string;
  withPrice?: boolean;
  /** Saved with a catalogue, but not printed. */
  contact?: Partial<CatalogueContact>;
}

interface Piece {
  row: CatalogueRow;
  photos: string[];
  stones: string;
}

/**
 * The page template takes exactly two sections and the style sheet sizes them for that, so this
 * can't change alone.
 */
const PER_PAGE = 2;
const PARALLEL_PIECES = 8;
/** A longer catalogue gets one photo for each piece. */
const MAX_PIECES_WITH_THUMBS = 20;

/**
 * Upper case, like the keys of the two tables below.
 */
const COMPANY = ERP_DEFAULT_CCODE.toUpperCase();
const HOUSE_NAMES: Record<string, string> = {
  QZ: 'QUENZA',
  VELMORA: 'VELMORA',
  HLC: 'HALCYRA VETRANO',
};
const HOUSE_LOGOS: Record<string, string> = {
  QZ: `${deployment('QUENZA_SITE_ORIGIN')}/logo/logo.png`,
};

/** The firm's name out of an app's name, such as "Velmora Admin". */
export function houseName(brand = ''): string {
  // The suffix needs a space before it, so a bare "Admin" is kept. "catalogue ERP" shrinks to
  // "catalogue", which is too general to be a firm's name and gives way to the company's.
  const name = brand.trim().replace(/\s+(admin|erp)$/i, '');
  if (name && name.toLowerCase() !== 'catalogue') return name;
  return HOUSE_NAMES[COMPANY] || name || 'Catalogue';
}

async function loadPiece(row: CatalogueRow, maxPhotos: number): Promise<Piece> {
  // The stone names cost a request of their own, so it is made only for a piece with a stone or
  // diamond weight or a stone count above zero.
  const hasStones = [row.stone_wt, row.stone_pcs, row.diamond_wt].some(
    (value) => asNumber(value) > 0,
  );
  const [photos, stones] = await Promise.all([
    photosFor(row, maxPhotos),
    hasStones ? stonesForPiece(row) : '',
  ]);
  return { row, photos, stones };
}

const fmtDate = (date: Date) => printDate(date, 'dd MMMM yyyy');

export async function buildHtml(
  rows: readonly CatalogueRow[],
  title: string,
  options: PageOptions = {},
): Promise<string> {
  const { brand, cur = activeSymbol(), withPrice = true } = options;
  // The edition's own logo comes first, then the company's, and the caller's `logo` only when the
  // company has none listed.
  const logo =
    (await brandLogoDataUri()) || (await toDataUri(mediaUrl(HOUSE_LOGOS[COMPANY] ?? options.logo)));
  // Photos are embedded in the document, so this bounds its size: 20 pieces hold up to 80 photos,
  // 21 pieces only 21.
  const maxPhotos = rows.length > MAX_PIECES_WITH_THUMBS ? 1 : 4;
  const pieces = await mapLimit(rows, PARALLEL_PIECES, (row) => loadPiece(row, maxPhotos));

  const mark = logo
    ? html`<img class="logo" src="${logo}" alt="" />`
    : html`<div class="brand">${houseName(brand)}</div>`;
  // Empty parts go before the separators are added, so a missing title doesn't leave a dot at the
  // front.
  const subtitle = [title, counted(rows.length, 'piece'), fmtDate(new Date())]
    .filter(Boolean)
    .map((part, index) => html`${index > 0 && html` &nbsp;·&nbsp; `}${part}`);
  // Numbers run on through the whole catalogue; `null` is what tells `section` to leave the price
  // out.
  const sections = pieces.map((piece, index) => section(piece, index + 1, withPrice ? cur : null));

  // An empty catalogue still gets one page, "01 / 01".
  const pageCount = Math.max(1, Math.ceil(rows.length / PER_PAGE));
  const pages = Array.from({ length: pageCount }, (_, index) => {
    const folio = `${pad2(index + 1)} / ${pad2(pageCount)}`;
    // The slice has no end because only its first two sections are taken. With an odd number of
    // pieces the last page has no `second`, and then no rule is drawn either.
    const [first, second] = sections.slice(index * PER_PAGE);
    return html`<div class="page">
      <header>
        ${mark}
        <div class="title">${subtitle}</div>
        <div class="badge">Catalogue ${folio}</div>
      </header>
      ${first}${
        second &&
        html`<hr />
          ${second}`
      }
      <div class="folio">${folio}</div>
    </div>`;
  });

  // Texts put into the template, such as the title, are escaped by `html`; the result is turned
  // into a plain string for printing and saving.
  return String(
    html`<!doctype html>
      <html>
        <head>
          <meta charset="utf-8" />
          <title>${title}</title>
          <style>
            ${PAGE_STYLE}
          </style>
        </head>
        <body>
          ${pages}
        </body>
      </html>`,
  );
}

/**
 * An empty value gives back "", so the whole row disappears instead of showing a label alone.
 */
const spec = (icon: Html, label: string, value: string) =>
  value &&
  html`<div class="spec">
    <span class="label">${icon}${label}</span><span class="value">${value}</span>
  </div>`;

/** Without a `symbol`, no price is printed. */
function section({ row, photos, stones }: Piece, number: number, symbol: string | null) {
  const [hero, ...thumbs] = photos;
  // Compared with `null` because an empty symbol is valid and prints the bare number. A missing or
  // zero price prints nothing.
  const price = symbol !== null && asNumber(row.price) > 0 && money(row.price, symbol);
  const description = descText(row);
  // `grams` returns "" for zero, so a gold weight of "0.000" falls through to the net weight.
  const left = [
    spec(ICONS.ingot, 'Metal', metalText(row)),
    spec(ICONS.weight, 'Gold Weight', grams(row.gold_wt) || grams(row.net_wt)),
    spec(ICONS.diamond, 'Diamond', cntWt(row.diamond_pcs, row.diamond_wt)),
  ];
  // The names from the ERP win over the row's own stone text, and the count and weight follow:
  // "Ruby · Emerald — 3 pcs · 1.2 ct".
  const right = [
    spec(
      ICONS.gem,
      'Stone',
      joinPresent(' — ', stones || stoneText(row), cntWt(row.stone_pcs, row.stone_wt)),
    ),
    spec(ICONS.facets, 'Certificate', row.certificate_no),
    spec(ICONS.weight, 'Gross Weight', grams(row.gross_wt)),
  ];
  const image = (source: string) => html`<img src="${source}" alt="" />`;
  return html`<section>
    <div class="piece">
      <div class="panel">
        <div class="hero">${hero ? image(hero) : 'No image'}</div>
        <div class="number">${pad2(number)}</div>
        ${thumbs.length > 0 && html`<div class="thumbs">${thumbs.map(image)}</div>`}
      </div>
      <div class="details">
        <div class="heading">
          <h2>${row.name || row.item_code}</h2>
          ${price && html`<div class="price">${price}</div>`}
        </div>
        <div class="code">${row.design || row.item_code}</div>
        <div class="specs">
          <div class="column">${left}</div>
          <div class="column">${right}</div>
        </div>
        ${
          description &&
          html`<div class="description">
            <h3>Description</h3>
            <p>${description}</p>
          </div>`
        }
      </div>
    </div>
  </section>`;
}
