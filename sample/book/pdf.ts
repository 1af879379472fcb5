import { firmOf } from '../data/config';
import { businessPdf, type PdfLine } from '../pdf';
import { day, valueOf, type Book, type Line } from './book';

interface Entry {
  no: string;
  at: number;
  due?: number;
  lines: Line[];
  charges?: number;
}

const pdfLine = ({ piece, pcs, amount }: Line): PdfLine => ({
  code: piece.design.code,
  description: piece.design.title,
  detail: [
    `${piece.karat} ${piece.colour}`,
    `${piece.gross.toFixed(2)} g`,
    piece.diamonds.count && `diamonds ${piece.diamonds.carats.toFixed(2)} ct`,
  ]
    .filter(Boolean)
    .join('  ·  '),
  qty: pcs,
  price: amount / pcs,
  amount,
});

/** A quotation, order or invoice of a book, on the letterhead of the firm with this company code. */
export function bookPdf({ owner }: Book, title: string, entry: Entry, ccode?: string): Buffer {
  const { no, at, due, lines, charges = 0 } = entry;
  const facts: [string, string][] = [['Date', day(at)]];
  if (due) facts.push([title === 'Quotation' ? 'Valid until' : 'Due', day(due)]);
  const totals: [string, number][] = [['Value of goods', valueOf(lines)]];
  if (charges) totals.push(['Freight and insurance', charges]);
  return businessPdf({
    letterhead: firmOf(ccode),
    title,
    number: no,
    facts,
    customer: [
      owner.trade?.business,
      `${owner.firstname} ${owner.lastname}`,
      owner.address,
      [owner.city, owner.country].filter(Boolean).join(', '),
    ],
    lines: lines.map(pdfLine),
    totals: [...totals, ['Total', valueOf(lines) + charges]],
    currency: owner.trade?.currency,
  });
}
