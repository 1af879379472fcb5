import { asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';

import { readInvoice, readTotals } from '../kit/purchases';

/** The sums of a month or of a year. */
function readSums(value: unknown) {
  const { m, year, invoiced, paid } = asRecord(value);
  return {
    month: asNumber(m),
    year: asText(year),
    invoiced: asNumber(invoiced),
    paid: asNumber(paid),
  };
}

export function readReport(response: Fields) {
  const kpis = asRecord(response.kpis);
  const texts = (list: unknown) => asList(list, (value) => asText(value) || null);
  return {
    year: asText(response.year),
    years: texts(response.years),
    categories: texts(response.categories),
    kpis: {
      invoiced: asNumber(kpis.invoiced),
      paid: asNumber(kpis.paid),
      invoices: asNumber(kpis.invoices),
      pcs: asNumber(kpis.pcs),
      average: asNumber(kpis.avg_invoice),
      returned: asNumber(kpis.returned),
      /** Per cent against the year before, as sent; '' when there is none. */
      change: asText(kpis.vs_prev_pct),
    },
    monthly: asList(response.monthly, readSums),
    byCategory: readTotals(response.by_category),
    byMetal: readTotals(response.by_metal),
    topDesigns: readTotals(response.top_designs).slice(0, 10),
    yearly: asList(response.yearly, readSums),
    invoices: asList(response.invoices, readInvoice),
    payments: asList(response.payments, readInvoice),
  };
}
export type BizReport = ReturnType<typeof readReport>;
