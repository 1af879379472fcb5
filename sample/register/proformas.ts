/** The outside register's numbered proformas. */
import { registerCustomers, type RegisterCustomer } from './customers';
import { registerPieces, type RegisterEntry } from './pieces';
import { REGISTER_CURRENCIES } from './pricing';
import { cents } from '../book/entries';
import { shopData, type ShopState } from '../state';

/**
 * One day in milliseconds.
 */
const DAY = 86_400_000;
const SEEDED = 58;

interface ProformaLine {
  entry: RegisterEntry;
  quantita: number;
  /** In euro. */
  prezzo: number;
  /**
   * A percentage taken off this line alone, before the document's own discount.
   */
  sconto_perc: number;
}

/**
 * What is known of a proforma before `addProforma` gives it an id, a year and a number.
 */
export interface ProformaOrder {
  customer: RegisterCustomer;
  /** yyyy-MM-dd */
  data_doc: string;
  note: string;
  sconto_perc: number;
  currency: (typeof REGISTER_CURRENCIES)[number];
  /**
   * Units of the document's currency for one euro: `amountsOf` multiplies by it, `proformaRow`
   * divides by it.
   */
  cambio: number;
  transport: number;
  lines: ProformaLine[];
}

export interface Proforma extends ProformaOrder {
  id: number;
  anno: number;
  numero: number;
  /** Its reference in the server's queue, if it went through that. */
  ref?: string;
}

/**
 * The day in UTC, which near midnight can differ from the local one.
 */
export const isoDay = (at: number) => new Date(at).toISOString().slice(0, 10);

/** Adds the order with the next number of its year. */
export function addProforma(proformas: Proforma[], order: ProformaOrder, ref?: string) {
  // The year comes from the document's date, not from the clock, so an order dated in another year
  // is numbered in that year's series.
  const anno = Number(order.data_doc.slice(0, 4));
  // Both the number and the id are derived from counts, so they stay unique only while the list
  // does nothing but grow. The 58 seeded proformas get the ids 4101 to 4158.
  const numero = proformas.filter((one) => one.anno === anno).length + 1;
  const proforma = { ...order, id: 4101 + proformas.length, anno, numero, ref };
  proformas.push(proforma);
  return proforma;
}

/** Oldest first. 4101 has sixty lines, 4102 has one. */
export const proformasOf = shopData((shop) => {
  const proformas: Proforma[] = [];
  const customers = registerCustomers(shop);
  // Drops pieces whose list price is null or 0, so the price can be used below without a check.
  const priced = registerPieces().filter(({ record }) => record.prezzo_vendita);
  for (let index = 0; index < SEEDED; index++) {
    // After the first, the count runs from 1 to 5: index 1 gives 1 + 5 % 5 = 1 line, index 2 gives
    // 1 + 8 % 5 = 4.
    const lines = Array.from({ length: index ? 1 + ((index * 3 + 2) % 5) : 60 }, (_, place) => {
      const entry = priced[(index * 17 + place * 7) % priced.length]!;
      // Up to the next full hundred: 1234 becomes 1300, while 1200 stays.
      const prezzo = Math.ceil(entry.record.prezzo_vendita! / 100) * 100;
      return { entry, quantita: 1, prezzo, sconto_perc: (index + place) % 6 === 5 ? 5 : 0 };
    });
    // Dates run from 232 days ago to 4 days ago in steps of four days. Adding them in this order
    // makes the numbers of a year follow its dates.
    addProforma(proformas, {
      customer: customers[(index * 7) % customers.length]!,
      data_doc: isoDay(shop.now() - (SEEDED - index) * 4 * DAY),
      note: index % 4 === 1 ? 'Goods reserved for 15 days from the date of this document.' : '',
      sconto_perc: 0,
      currency: REGISTER_CURRENCIES[0]!,
      cambio: 1,
      transport: index % 3 ? 0 : 85,
      lines,
    });
  }
  return proformas;
});

/** By its id, or by its reference in the queue. */
export const proformaOf = (shop: ShopState, id: unknown) =>
  proformasOf(shop).find((one) => String(one.id) === id || one.ref === id);

export const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

const EU_COUNTRIES = ['Francia', 'Germania', 'Spagna'];

/**
 * A customer without a country is treated as Italian. The other two cases charge nothing and
 * differ in the article they cite.
 */
function vatOf({ nazione }: RegisterCustomer) {
  if (!nazione || nazione === 'Italia') return { codice: '22', descrizione: 'IVA 22%', perc: 22 };
  return EU_COUNTRIES.includes(nazione)
    ? { codice: 'N41', descrizione: 'Non imponibile art. 41 D.L. 331/93', perc: 0 }
    : { codice: 'N8', descrizione: 'Non imponibile art. 8 D.P.R. 633/72', perc: 0 };
}

/** In the document's currency. */
export function amountsOf({ lines, cambio, sconto_perc, transport, customer }: Proforma) {
  // The unit price is converted before quantity and discount are applied, so the line's amount
  // builds on the same `price` that is returned with it. A 5% discount multiplies by 0.95.
  const priced = lines.map((line) => {
    const price = cents(line.prezzo * cambio);
    return { ...line, price, amount: cents(price * line.quantita * (1 - line.sconto_perc / 100)) };
  });
  // The document's discount applies to the sum of the already discounted lines. Transport joins
  // afterwards, so it is not discounted but does bear VAT: 1000 of goods and 85 of transport at
  // 22% give 238.70 of VAT.
  const amount = cents(sum(priced.map((line) => line.amount)) * (1 - sconto_perc / 100));
  const vat = vatOf(customer);
  const taxable = amount + transport;
  const iva = cents((taxable * vat.perc) / 100);
  return { lines: priced, amount, vat, taxable, iva, ivato: cents(taxable + iva) };
}

/** A row of the list, whose amounts are in euro. */
export function proformaRow(proforma: Proforma) {
  // Dividing by `cambio` undoes the conversion in `amountsOf`, so rows in different currencies can
  // be compared.
  const { id, anno, numero, data_doc, customer, cambio } = proforma;
  const { taxable, ivato } = amountsOf(proforma);
  return {
    id,
    anno,
    numero,
    data_doc,
    cliente: customer.ragione_sociale,
    cliente_id: customer.id,
    totale: cents(taxable / cambio),
    ivato: cents(ivato / cambio),
  };
}
