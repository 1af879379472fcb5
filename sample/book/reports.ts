/** The reports on a year's purchases. */
import { day, piecesIn, sumOf, valueOf, type Book, type Line } from './book';
import { cents } from './entries';

/**
 * Years and months are both read in UTC, so an entry close to New Year can't fall in the year of
 * one zone and the month of another.
 */
export const yearOf = (at: number) => new Date(at).getUTCFullYear();
const monthOf = (at: number) => new Date(at).getUTCMonth() + 1;
const total = (entries: readonly { amount: number }[]) =>
  cents(sumOf(entries, ({ amount }) => amount));

export const categoryOf = ({ piece }: Line) => piece.design.category;
export const categoriesOf = ({ invoices }: Book) =>
  [...new Set(invoices.flatMap(({ lines }) => lines.map(categoryOf)))].sort();

/** The largest amount first. */
function totalsBy(lines: Line[], nameOf: (line: Line) => string) {
  // The set keeps each name once, then the lines are filtered again for every name.
  return [...new Set(lines.map(nameOf))]
    .map((name) => {
      const own = lines.filter((line) => nameOf(line) === name);
      return { name, amount: valueOf(own), pcs: piecesIn(own) };
    })
    .sort((a, b) => b.amount - a.amount);
}

/** Reduces documents to their lines of a category, without charges. */
function within<T extends { lines: Line[]; amount: number }>(documents: T[], category: string) {
  // Without a category the documents pass through with their full amounts, charges included. With
  // one, a document that has no matching line drops out.
  if (!category) return documents;
  return documents.flatMap((document) => {
    const lines = document.lines.filter((line) => categoryOf(line) === category);
    return lines.length ? { ...document, lines, amount: valueOf(lines) } : [];
  });
}

/** Payments are for whole bills, so the category doesn't filter them. */
export function reportOf(book: Book, year: number, category = '') {
  const inYear = <T extends { at: number }>(entries: T[], wanted = year) =>
    entries.filter(({ at }) => yearOf(at) === wanted);
  // This is filtered by category but not by year, because the previous year and the yearly totals
  // are taken from it too.
  const billed = within(book.invoices, category);
  const invoices = inYear(billed);
  const returns = inYear(within(book.returns, category));
  const payments = inYear(book.payments);
  const lines = invoices.flatMap((invoice) => invoice.lines);
  const invoiced = total(invoices);
  const previous = total(inYear(billed, year - 1));
  // The years come from the unfiltered invoices, so choosing a category doesn't shorten the list.
  const years = [...new Set(book.invoices.map(({ at }) => yearOf(at)))];
  // This names the groups of top_designs and later finds a line of each group to read its
  // category. A match exists each time, because the names come from the same lines.
  const designOf = ({ piece }: Line) => piece.design.code;

  // In the key figures, 1,200 invoiced after 1,000 the year before gives a vs_prev_pct of 20, and
  // a previous total of zero gives null instead of a division by zero. The average divides by at
  // least 1, so a year without invoices shows 0.
  return {
    year,
    years,
    categories: categoriesOf(book),
    kpis: {
      invoiced,
      paid: total(payments),
      invoices: invoices.length,
      pcs: piecesIn(lines),
      avg_invoice: Math.round(invoiced / (invoices.length || 1)),
      returned: total(returns),
      vs_prev_pct: previous ? Math.round((invoiced / previous - 1) * 100) : null,
    },
    monthly: Array.from({ length: 12 }, (_, index) => index + 1).map((m) => ({
      m,
      invoiced: total(invoices.filter(({ at }) => monthOf(at) === m)),
      paid: total(payments.filter(({ at }) => monthOf(at) === m)),
    })),
    by_category: totalsBy(lines, categoryOf),
    by_metal: totalsBy(lines, ({ piece: { karat } }) =>
      karat === '950' ? 'Platinum 950' : `${karat} gold`,
    ),
    top_designs: totalsBy(lines, designOf).map(({ name, ...sums }) => ({
      design: name,
      category: categoryOf(lines.find((line) => designOf(line) === name)!),
      ...sums,
    })),
    yearly: years.map((each) => ({
      year: each,
      invoiced: total(inYear(billed, each)),
      paid: total(inYear(book.payments, each)),
    })),
    invoices: [
      ...invoices.map((invoice) => ({ ...invoice, type: 'Invoice' })),
      ...returns.map((note) => ({ ...note, amount: -note.amount, type: 'Return' })),
    ]
      .sort((a, b) => b.at - a.at)
      .map(({ id, no, at, type, amount, lines: own }) => ({
        id,
        no,
        type,
        amount,
        date: day(at),
        pcs: piecesIn(own),
      })),
    payments: payments.map(({ id, no, at, amount }) => ({ id, no, amount, date: day(at) })),
  };
}
