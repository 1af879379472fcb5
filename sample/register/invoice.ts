/** A proforma as the server formats it for printing. */
import { amountsOf, isoDay, sum, type Proforma } from './proformas';
import type { Firm } from '../data/config';
import { businessPdf } from '../pdf';

/**
 * Thirty days in milliseconds, added to the parsed document date to get the due date.
 */
const PAYMENT_TERM = 30 * 86_400_000;
const ADDRESS = 'Corso Garibaldi 114, 15048 Valenza (AL), Italia';
const PHONE = '+39 0131 555 018';
/** The register's code page garbles these signs, and the app repairs them. */
const EURO = '\u0e42\u0e0c';
const DASH = '\u0e42\u20ac\u201d';

/**
 * The fixed locale gives the same text on every machine: 1234.5 becomes 1,234.50.
 */
const display = (amount: number) =>
  amount.toLocaleString('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
/**
 * Turns YYYY-MM-DD into DD/MM/YYYY purely as text, so no time zone can shift the day.
 */
const dayText = (day: string) => day.split('-').reverse().join('/');

/**
 * Builds the printable document from the proforma and the sums of `amountsOf`, mostly as finished
 * text. One VAT rate covers the whole proforma, so each line repeats its code and `iva_breakdown`
 * has a single row. A transport cost of zero leaves `destinazione` without lines.
 */
export function invoiceOf(proforma: Proforma, firm: Firm) {
  const { customer, currency, cambio, transport, anno, numero, data_doc } = proforma;
  const { lines, amount, vat, taxable, iva, ivato } = amountsOf(proforma);
  // Weights a per-piece value by each line's quantity. Lines of 2 and 1 pieces give 3 for `() =>
  // 1`, while `line_count` stays 2; the net weight and the materials are multiplied the same way.
  const total = (of: (line: (typeof lines)[number]) => number) =>
    sum(lines.map((line) => of(line) * line.quantita));
  // Keeps the raw number beside its text. A material that is absent from the goods still gets its
  // row, with 0.00.
  const material = (name: string, unit: string, quantita: number) => ({
    quantita,
    text: `${name}: ${display(quantita)} ${unit}`,
  });
  const legal_name = `${firm.name} Gioielli S.r.l.`;
  const email = `vendite@${firm.brand}.example`;
  // Dropping blanks first avoids a stray comma when the city or country is empty, as both are for
  // customers added through `addRegisterCustomer`.
  const place = [customer.citta, customer.nazione].filter(Boolean).join(', ');
  // `cambio` counts units of the proforma's currency per euro. At 1 the label names just the
  // currency; at 1.25 with USD it also states that one euro equals 1.25 USD.
  const rate = cambio === 1 ? '' : ` ${DASH} 1 ${EURO} = ${cambio} ${currency.codice}`;
  return {
    document_title: 'PROFORMA INVOICE',
    simbolo: currency.simbolo,
    azienda: {
      brand: firm.name,
      name: firm.name,
      legal_name,
      email,
      logo_url: `/media/brand/${firm.brand}/logo.png`,
      address_full: ADDRESS,
      phone: PHONE,
      phone_display: `Tel. ${PHONE}`,
      piva_display: 'P.IVA 01234560066',
      footer_line: `${legal_name} ${DASH} ${email}`,
    },
    meta: { number: numero, number_full: `${anno}/${numero}`, date_display: dayText(data_doc) },
    spettabile: {
      nome: customer.ragione_sociale,
      display_lines: [customer.ragione_sociale, place, customer.telefono].filter(Boolean),
    },
    destinazione: { display_lines: transport ? [customer.ragione_sociale, place] : [] },
    lines: lines.map(({ entry: { record }, ...line }, index) => ({
      n: index + 1,
      oggetto_id: record.riga.oggetto_id,
      description: `${record.codice_modello} ${record.descrizione}`,
      sconto_perc: line.sconto_perc,
      weight_unit: 'g',
      weight: record.peso,
      weight_display: display(record.peso),
      unit_price_display: display(line.price),
      qty: line.quantita,
      amount_display: display(line.amount),
      iva_cod: vat.codice,
      iva_perc: vat.perc,
    })),
    totals: {
      total_items_display: String(total(() => 1)),
      line_count: lines.length,
      total_net_weight_display: display(total(({ entry }) => entry.record.peso)),
      amount_display: display(amount),
      transport,
      transport_display: display(transport),
      proceeds_display: display(0),
      general_display: display(0),
      advances_display: display(0),
      iva_display: display(iva),
      ivato_display: display(ivato),
      due_date_display: dayText(isoDay(Date.parse(data_doc) + PAYMENT_TERM)),
    },
    iva_breakdown: [{ ...vat, imponibile_display: display(taxable), iva_display: display(iva) }],
    payment: 'Bank transfer, 30 days',
    our_bank: `Banca del Monferrato ${DASH} IBAN IT00 X000 0000 0000 0000 0123 456`,
    currency_label: `Amounts in ${currency.codice}${rate}`,
    origin_of_goods: 'Italy',
    materials_report: {
      lines: [
        material(
          'Precious metal',
          'g',
          total(({ entry }) => entry.piece.net),
        ),
        material(
          'Diamonds',
          'ct',
          total(({ entry }) => entry.piece.diamonds.carats),
        ),
        material(
          'Coloured stones',
          'ct',
          total(({ entry }) => entry.piece.gems.carats),
        ),
      ],
    },
    note: proforma.note,
  };
}

/** The PDF that the server makes of it. */
export function invoicePdf(proforma: Proforma, firm: Firm) {
  const { customer, transport } = proforma;
  // Uses the same `amountsOf` as `invoiceOf`, so both forms show the same sums, but passes plain
  // numbers on to `businessPdf`. Inside the `lines` callback `amount` is the line's own and hides
  // this one, which the totals use.
  const { lines, amount, vat, iva, ivato } = amountsOf(proforma);
  return businessPdf({
    letterhead: { name: firm.name, tagline: firm.tagline, address: ADDRESS, contact: PHONE },
    title: 'Proforma Invoice',
    number: `${proforma.anno}/${proforma.numero}`,
    facts: [['Date', dayText(proforma.data_doc)]],
    customer: [customer.ragione_sociale, customer.citta, customer.nazione],
    lines: lines.map(({ entry: { record }, quantita, price, amount }) => ({
      code: record.codice_modello,
      description: record.descrizione,
      qty: quantita,
      price,
      amount,
    })),
    totals: [
      ['Amount', amount],
      ['Transport', transport],
      [`IVA ${vat.perc}%`, iva],
      ['Total', ivato],
    ],
    currency: proforma.currency.codice,
  });
}
