/*
 * Lays out business documents and simple reports as lists of texts and boxes, which `pdfFile`
 * turns into a PDF. Positions are counted from the top of the page, and `y` moves down as rows are
 * added. `businessPdf` first collects the content of the pages, starting a new one when the space
 * runs out. The heads and feet are added at the end, because "Page 1 of 3" needs the final count.
 */
import { box, PAGE, pdfFile, text, widthOf, type TextStyle } from './pdfFile';

interface Letterhead {
  name: string;
  tagline?: string;
  address?: string;
  contact?: string;
}

interface PdfLine {
  code?: string;
  description: string;
  /** A second, smaller line: metal, weight, stones. */
  detail?: string;
  qty?: number;
  price?: number;
  /** `qty` × `price` when not given. */
  amount?: number;
}

interface BusinessDocument {
  /** A name alone is printed with the default address. */
  letterhead: string | Letterhead;
  /** "Tax Invoice", "Quotation". */
  title: string;
  number: string;
  /** Shown below the number: `[['Date', '5 Sep 2026']]`. */
  facts?: [label: string, value: string][];
  /** The name, then the lines of the address. */
  customer: (string | undefined)[];
  lines: PdfLine[];
  /** The last one is the grand total. */
  totals: [label: string, amount: number][];
  /** A code; "INR" when not given. */
  currency?: string;
  /** Printed on a last page of their own. */
  terms?: string[];
}

/**
 * Fills in for an address or contact that the letterhead leaves undefined; an empty string counts
 * as given and stays empty.
 */
const HOUSE = {
  address: 'Diamond Court, Bandra Kurla Complex, Mumbai 400051',
  contact: '+91 22 5550 0100  ·  hello@house.example',
};
const TERMS = [
  'Prices follow the metal rate of the document date.',
  'Weights may differ by up to 3% on pieces that are made to order.',
  'All diamonds are natural and from sources that are not involved in funding conflict.',
  'Gold is hallmarked; laboratory reports travel with the pieces that they describe.',
  'Goods are insured by us until they are signed for at the delivery address.',
  'Please report any difference within seven days of delivery.',
  'Goods remain our property until they have been paid for in full.',
];

const GREEN = '#0b1f1a';
const GOLD = '#b8923a';
const RULE = '#e3dfd3';
const LEFT = 44;
const RIGHT = PAGE.width - LEFT;
/**
 * Rows and totals have to end here; the foot starts 22 below.
 */
const BOTTOM = PAGE.height - 72;
const ROW_HEIGHT = 34;
/**
 * The keys are also the printed headings. Positions from `qty` on are right edges, the ones before
 * it left edges.
 */
const COLUMNS = { code: LEFT + 8, description: 132, qty: 385, price: 462, amount: RIGHT - 8 };
const SMALL: TextStyle = { size: 8, colour: '#6b736f' };

const rule = (y: number, from = LEFT, to = RIGHT) => box(from, y, to - from, 0.6, RULE);

/**
 * Drops characters from the end until the text fits together with three dots. `width` must have
 * room for the dots themselves, since the loop can't shorten an empty text.
 */
function clipped(value: string, size: number, width: number) {
  if (widthOf(value, size) <= width) return value;
  let shown = value;
  while (widthOf(`${shown}...`, size) > width) shown = shown.slice(0, -1);
  return `${shown}…`;
}

const pageHead = ({ name, tagline = '' }: Letterhead, title: string, number: string) => [
  box(0, 0, PAGE.width, 92, GREEN),
  box(0, 92, PAGE.width, 2, GOLD),
  text(name.toUpperCase(), LEFT, 50, { font: 'serif', size: 24, colour: '#e6cf95', spacing: 3 }),
  text(tagline, LEFT, 67, { size: 9, colour: '#c5cec9' }),
  text(title, RIGHT, 48, { size: 16, colour: '#ffffff', right: true }),
  text(number, RIGHT, 67, { colour: '#e6cf95', right: true }),
];

const pageFoot = ({ address = HOUSE.address, contact = HOUSE.contact }: Letterhead, at: string) => [
  rule(BOTTOM + 22),
  text(`${address}  ·  ${contact}`, LEFT, BOTTOM + 38, SMALL),
  text(at, RIGHT, BOTTOM + 38, { ...SMALL, right: true }),
];

const tableHead = (y: number) => [
  box(LEFT, y, RIGHT - LEFT, 22, '#f5f1e6'),
  ...Object.entries(COLUMNS).map(([name, x]) =>
    text(name.toUpperCase(), x, y + 14, { ...SMALL, right: x >= COLUMNS.qty }),
  ),
];

function tableRow(line: PdfLine, y: number, money: (amount?: number) => string) {
  const { code = '', description, detail = '', qty = 1, price } = line;
  // A given amount wins, even 0. Otherwise 3 × 250 gives 750, and a line without a price keeps its
  // amount blank instead of showing 0.
  const amount = line.amount ?? (price === undefined ? undefined : qty * price);
  // Without a detail the single line moves down to the middle of the row; with one it makes room
  // for the second line at 27.
  const top = y + (detail ? 15 : 20);
  const figure = { size: 9, right: true };
  // The widths keep the columns apart: a code starts at 52 and ends by 128, before the description
  // at 132, which in turn ends by 362.
  return [
    text(clipped(code, 8.5, 76), COLUMNS.code, top, { size: 8.5 }),
    text(clipped(description, 9.5, 230), COLUMNS.description, top, { size: 9.5 }),
    text(clipped(detail, 8, 230), COLUMNS.description, y + 27, SMALL),
    text(String(qty), COLUMNS.qty, top, figure),
    text(money(price), COLUMNS.price, top, figure),
    text(money(amount), COLUMNS.amount, top, figure),
    rule(y + ROW_HEIGHT),
  ];
}

/**
 * Reserves one line of 20 per term and doesn't wrap or break pages, so terms must be short and
 * few. With seven, the last is at 290 and the signature line at 390.
 */
const termsPage = (terms: string[], house: string) => [
  text('Terms and conditions', LEFT, 140, { font: 'serif', size: 16 }),
  ...terms.map((term, index) => text(`${index + 1}.  ${term}`, LEFT, 170 + index * 20)),
  rule(250 + terms.length * 20, RIGHT - 170),
  text(`For ${house}, authorised signatory`, RIGHT - 170, 264 + terms.length * 20, SMALL),
];

/** An invoice, quotation or order with the firm's letterhead, on one or more pages. */
export function businessPdf(document: BusinessDocument): Buffer {
  const { title, number, facts = [], lines, totals, currency = 'INR', terms = TERMS } = document;
  const house =
    typeof document.letterhead === 'string' ? { name: document.letterhead } : document.letterhead;
  // Undefined lines are removed first, so the address closes up without gaps; the first line that
  // remains is printed as the name.
  const [customer = '', ...address] = document.customer.filter((line) => line !== undefined);
  // Rupees are grouped the Indian way, 12,34,567.50, and other currencies as 1,234,567.50. An
  // undefined amount gives an empty text.
  const money = (amount?: number) =>
    amount?.toLocaleString(currency === 'INR' ? 'en-IN' : 'en-US', {
      minimumFractionDigits: 2,
      maximumFractionDigits: 2,
    }) ?? '';

  let page = [
    text('CUSTOMER', LEFT, 126, SMALL),
    text(customer, LEFT, 143, { font: 'bold', size: 12 }),
    ...address.map((line, index) => text(line, LEFT, 158 + index * 14, { size: 9.5 })),
    ...[...facts, ['Currency', currency] as const].flatMap(([label, value], index) => [
      text(label, 390, 128 + index * 15, { ...SMALL, size: 9 }),
      text(value, RIGHT, 128 + index * 15, { size: 9.5, right: true }),
    ]),
  ];
  // Holds the same array as `page`, so what is pushed to `page` later shows up here.
  const pages = [page];
  // Starts below the longer of the two blocks. The facts count one less because their rows begin
  // higher, even with the currency row added: three address lines and two facts give 172 + 3 × 15
  // = 217.
  let y = 172 + Math.max(address.length, facts.length - 1) * 15;
  /** Starts a new page when `height` no longer fits. */
  const breaksBefore = (height: number) => {
    if (y + height <= BOTTOM) return false;
    // Both names must point to the new array, or the following rows would be lost. The content
    // then starts at 120, below the head, which ends at 94.
    pages.push((page = []));
    y = 120;
    return true;
  };

  lines.forEach((line, index) => {
    // The check comes first because it also changes the page: the heading has to land on the new
    // page and is repeated there.
    if (breaksBefore(ROW_HEIGHT) || index === 0) {
      page.push(...tableHead(y));
      y += 22;
    }
    page.push(...tableRow(line, y, money));
    y += ROW_HEIGHT;
  });

  // Reserves space for the totals as a block, so they aren't split between pages. Three totals
  // reserve 82 and use 77: two steps of 20, one of 28, and 9 for the box below the last baseline.
  breaksBefore(totals.length * 22 + 16);
  totals.forEach(([label, amount], index) => {
    const isLast = index === totals.length - 1;
    const style: TextStyle = isLast ? { font: 'bold', size: 11, colour: '#ffffff' } : { size: 9.5 };
    // Moves down before drawing, since `y` is a text's baseline; the grand total gets more room
    // for its box, which begins 17 above.
    y += isLast ? 28 : 20;
    if (isLast) page.push(box(330, y - 17, RIGHT - 330, 26, GREEN));
    page.push(text(label, 338, y, style));
    page.push(text(money(amount), COLUMNS.amount, y, { ...style, right: true }));
  });
  // An empty list leaves this page out, while undefined terms have already been replaced by the
  // default ones.
  if (terms.length) pages.push(termsPage(terms, house.name));

  return pdfFile(
    pages.map((content, index) => [
      ...pageHead(house, title, number),
      ...content,
      ...pageFoot(house, `Page ${index + 1} of ${pages.length}`),
    ]),
  );
}

/** One page with a heading and lines, for a report or certificate. */
export const pdf = (heading: string, lines: string[]): Buffer =>
  pdfFile([
    [
      text(heading, 56, 82, { font: 'serif', size: 24 }),
      box(56, 96, PAGE.width - 112, 1.5, GOLD),
      ...lines.map((line, index) => text(line, 56, 130 + index * 20, { size: 12 })),
    ],
  ]);
