/*
 * Turns one document of a customer's book into the input of businessPdf: facts, customer, priced
 * lines and totals. The type picks the title and the label of the due date, while the document
 * supplies the figures. The sign of the amount is dropped first, so a return, which documentsOf
 * lists with a negative amount, prints like an invoice under the title "Credit Note".
 */
import { day, valueOf, type Book } from './book';
import type { BookDocument } from './records';
import { firmOf } from '../data/config';
import { COLOURS } from '../data/pieces';
import { businessPdf } from '../pdf';
import { currencyOf } from '../records';

const TITLES: Record<string, [title: string, due: string]> = {
  sales: ['Tax Invoice', 'Payment due'],
  qo: ['Quotation', 'Valid until'],
  po: ['Purchase Order', 'Delivery by'],
};

/** A document of a customer's book, on the letterhead of the firm with this company code. */
export function bookPdf(book: Book, type: string, document: BookDocument, ccode?: string) {
  const { no, at, due, lines, status } = document;
  const { trade, address, city, country } = book.owner;
  const [title = '', dueLabel = ''] = TITLES[type] ?? [];
  const total = Math.abs(document.amount);
  // What the total holds beyond its lines counts as charges: lines worth 900 in a total of 950
  // leave 50.
  const charges = total - valueOf(lines);
  const facts: [string, string][] = [['Date', day(at)]];
  if (due) facts.push([dueLabel, day(due)]);
  const totals: [string, number][] = charges
    ? [
        ['Goods', valueOf(lines)],
        ['Freight and insurance', charges],
      ]
    : [];
  return businessPdf({
    letterhead: firmOf(ccode),
    title: status === 'Return' ? 'Credit Note' : title,
    number: no,
    facts,
    customer: [trade?.business, address, [city, country].join(', ')],
    currency: currencyOf(book.owner, ccode),
    lines: lines.map(({ piece, pcs, amount }) => ({
      code: piece.design.code,
      description: piece.design.title,
      detail: `${piece.karat} ${COLOURS[piece.colour]}, ${piece.gross.toFixed(2)} g`,
      qty: pcs,
      price: amount / pcs,
    })),
    totals: [...totals, ['Total', total]],
  });
}
