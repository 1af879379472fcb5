/** Sends an unsaved proforma as a PDF that looks like a register document, without VAT. */
import { downloadPdf, openMailApp } from '@/documents/deliver';
import { printAmount } from '@/documents/format';
import { htmlToPdf } from '@/documents/pdf';
import { saveOrShare } from '@/documents/saveOrShare';
import { whatsAppLink } from '@/lib/links';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';
import type { ProformaPreviewDraft } from '@/screens/staffPieces';

import type { SendHandlers } from '../common/SendActions';
import type { Brand } from '../common/useBrand';
import {
  currencyLabel,
  draftAmount,
  draftTotals,
  lineNet,
  rateOf,
  sum,
  quantityPrefix,
} from '../drafts/draft';
import { DEFAULT_TITLE, readRegisterDocument, type ExtrasByItem } from '../invoice/document';
import { buildHvInvoiceHtml } from '../invoice/invoicePage';

/** The customer sees the pricing formula's name, but not the formula. */
export function draftToInvoiceDoc(draft: ProformaPreviewDraft) {
  const { items, customer_name, customer_phone, customer_email } = draft;
  // gross is printed as amount_display, before discounts, and total as ivato_display, after all of
  // them. A line of 2 × 1000 at 10% off, with 50% off the whole and a rate of 1.1, prints 2,200.00
  // and 990.00.
  const { gross, total } = draftTotals(draft);
  // The draft's prices are not yet converted, so each amount is multiplied by the rate just before
  // it is printed: 1000 at 1.1 becomes 1,100.00. Weights must not pass through here and go to
  // printAmount directly.
  const converted = (amount: number) => printAmount(amount * rateOf(draft));
  // Fills the four totals for which this function takes no figure from the draft.
  const zero = printAmount(0);
  // The draft is put in the shape of a register response, so the reader and the page for invoices
  // can serve it too. filter(Boolean) drops empty contact details, which would otherwise become
  // empty address lines. An item without a weight prints none but counts as 0 in the total, where
  // each weight is multiplied by its quantity.
  const doc = readRegisterDocument({
    document_title: DEFAULT_TITLE,
    simbolo: draft.symbol,
    spettabile: { display_lines: [customer_name, customer_phone, customer_email].filter(Boolean) },
    payment: draft.formula_label,
    currency_label: currencyLabel(draft),
    meta: { date_display: draft.data },
    lines: items.map((item) => ({
      oggetto_id: item.id,
      description: item.name || 'Item',
      sconto_perc: item.discount,
      weight_unit: 'g',
      weight_display: item.weight === undefined ? '' : printAmount(item.weight),
      unit_price_display: converted(item.price),
      qty_display: item.qty,
      amount_display: converted(lineNet(item)),
    })),
    totals: {
      total_items_display: sum(items.map(({ qty }) => qty)),
      total_net_weight_display: printAmount(
        sum(items.map(({ weight, qty }) => (weight || 0) * qty)),
      ),
      amount_display: converted(gross),
      transport_display: zero,
      proceeds_display: zero,
      general_display: zero,
      advances_display: zero,
      ivato_display: converted(total),
    },
    note: draft.note,
  });
  // Keyed by the same id that the lines carry as oggetto_id, so a picture and code can be matched
  // to their line. If two items had one id, the later entry would replace the earlier.
  const extras: ExtrasByItem = Object.fromEntries(
    items.map(({ id, thumbnail, code }) => [id, { foto_url: thumbnail, barcode: code }]),
  );
  return { doc, extras };
}

/**
 * Lines show the amount after their own discount, and Total also takes off the discount on the
 * whole, so the lines can add up to more than the total. The empty strings become blank lines in
 * the message.
 */
export const summaryText = (draft: ProformaPreviewDraft, brand: string, unsent: boolean) =>
  [
    `${brand} — Proforma draft${unsent ? ' (not yet in GoldLab)' : ''}`,
    `Customer: ${draft.customer_name || '—'}`,
    `Date: ${draft.data || '—'}`,
    '',
    ...draft.items.map(
      (item, index) =>
        `${index + 1}. ${quantityPrefix(item)}${item.name || 'Item'} — ${draftAmount(draft, lineNet(item))}`,
    ),
    '',
    `Total: ${draftAmount(draft, draftTotals(draft).total)}`,
  ].join('\n');

/**
 * The screen calls this while rendering, so only the short summary is written at once; the PDF is
 * built when a handler runs.
 */
export function draftDelivery(
  draft: ProformaPreviewDraft,
  { brand, logo }: Brand,
  unsent: boolean,
): SendHandlers {
  const titled = (customer: string) => `Proforma draft — ${customer}`.trim();
  const name = titled(draft.customer_name || 'Customer');
  const summary = summaryText(draft, brand, unsent);

  function makePdf() {
    const { doc, extras } = draftToInvoiceDoc(draft);
    return htmlToPdf(buildHvInvoiceHtml(doc, extras, logo));
  }

  /** Ignores failures: the summary is sent in any case. */
  const offerFile = (dialogTitle: string) =>
    makePdf()
      .then((uri) => saveOrShare(uri, { name, dialogTitle, preferShare: true }))
      .catch(() => null);

  return {
    // Passes makePdf itself, not its result, so the file is not built before downloadPdf calls for
    // it.
    onDownload: () => downloadPdf(makePdf, name),
    // The link carries only the phone number and the summary, so the file is offered separately
    // and first. The chat opens once that step has settled, whether or not it worked.
    async onWhatsApp() {
      await offerFile('Send on WhatsApp');
      const opened = await openLink(whatsAppLink(draft.customer_phone, summary));
      if (!opened) showAlert('WhatsApp', 'Could not open WhatsApp.');
    },
    async onEmail() {
      await offerFile('Email as attachment');
      const subject = titled(draft.customer_name);
      await openMailApp(draft.customer_email, subject, summary);
    },
  };
}
