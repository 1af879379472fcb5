/** Prints, shares and sends a register document. */
import { mediaUrl } from '@/config/media';
import { alertPdfFailure, downloadPdf, openMailApp } from '@/documents/deliver';
import { toThumbDataUri } from '@/documents/images';
import { htmlToPdf, htmlToPdfBase64 } from '@/documents/pdf';
import { saveOrShare } from '@/documents/saveOrShare';
import { whatsAppLink } from '@/lib/links';
import { createStore } from '@/lib/store';
import { asId, asRecord, asText, firstFilled, firstText, type Id } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { isLost, requestAll } from '@/net/storefront/requestAll';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';

import {
  documentName,
  hvInvoiceSummary,
  type ExtrasByItem,
  type RegisterDocument,
  type RegisterLineExtras,
} from './document';
import { buildHvInvoiceHtml } from './invoicePage';

const LOGO_WIDTH = 420;

/** Caches the result of `compute`, unless `keep` rejects it. Concurrent callers share one run. */
function remembered<T>(compute: () => Promise<T>, keep: (value: T) => boolean = () => true) {
  // Holds the promise and not its value, which is what lets a second caller join a run that is
  // still going on.
  let result: Promise<T> | undefined;
  const forget = () => void (result = undefined);
  return () => {
    if (result) return result;
    result = compute();
    // Runs beside the returned promise: a rejected value or an error clears the cache for the next
    // call, while the callers of this run still receive that value or error.
    result.then((value) => keep(value) || forget(), forget);
    return result;
  };
}

/**
 * The item may come under `data` or `product`. The address is resolved first because the thumbnail
 * is made from it, and both are kept so that the address can stand in for a missing thumbnail.
 */
async function extrasOf(response: ApiResult): Promise<RegisterLineExtras> {
  const item = asRecord(firstFilled(response, 'data', 'product'));
  const foto_url = mediaUrl(asText(item.foto_url));
  return {
    foto_url,
    foto_data: await toThumbDataUri(foto_url),
    barcode: asText(item.barcode),
    materiali_str: firstText(item, 'materiali_str', 'materiali'),
  };
}

/** Leaves out items whose request got no response. One that the register refuses has no extras. */
async function itemExtras(ids: string[]): Promise<ExtrasByItem> {
  const responses = await requestAll(ids, api.hvProduct);
  // Responses are matched to ids by position. A lost one yields an empty list, which flat()
  // removes: for ids 4 and 5 with 4 lost, [[], [['5', x]]] becomes [['5', x]].
  const entries = ids.map(async (id, index) => {
    const response = responses[index]!;
    return isLost(response) ? [] : [[id, await extrasOf(response)]];
  });
  return Object.fromEntries((await Promise.all(entries)).flat());
}

/**
 * Only the 'goldlab' source leads to a customer here; for the others no request is made and the
 * contact has no phone or email.
 */
async function customerContact(id: Id, source: unknown) {
  const proforma = source === 'goldlab' ? await api.hvGoldlabProforma(id) : {};
  const customerId = asId(proforma.cliente_id) ?? asId(asRecord(proforma.cliente).id);
  const customer = customerId === null ? {} : await api.hvCliente(customerId);
  return { phone: firstText(customer, 'telefono', 'phone'), email: firstText(customer, 'email') };
}

export interface DeliverySubject {
  doc: RegisterDocument;
  id: Id;
  source: unknown;
  logo: string;
}

/** Create one per visit of the screen: it caches the photos, the logo and the share link. */
export function createDelivery({ doc, id, source, logo }: DeliverySubject) {
  const name = documentName(doc);
  const extras = createStore<ExtrasByItem>({});

  // Two lines with the same item cause one request, and lines without an id cause none.
  const ids = [...new Set(doc.lines.map((line) => line.oggetto_id).filter(Boolean))];
  // Reads the store at the time of the call, so a repeated run asks just for the items that have
  // not arrived yet.
  const missing = () => ids.filter((item) => !extras.get()[item]);
  const isComplete = () => !missing().length;
  const lineExtras = remembered(async () => {
    extras.patch(await itemExtras(missing()));
    return extras.get();
  }, isComplete);
  const pdfLogo = remembered(
    async () => (await toThumbDataUri(mediaUrl(logo), LOGO_WIDTH)) || logo,
  );
  // The spread passes extras and logo in the parameter order of buildHvInvoiceHtml. Items still
  // missing do not hold up the page; it is printed without their extras.
  const page = async () =>
    buildHvInvoiceHtml(doc, ...(await Promise.all([lineExtras(), pdfLogo()])));
  const makePdf = async () => htmlToPdf(await page());

  // Resolves to '' when no PDF could be made or the upload was refused, and rejects when a step
  // throws. A link is reused only if it is not empty and the extras were complete, so a PDF
  // lacking some photos is uploaded anew next time.
  const documentLink = remembered(
    async () => {
      const pdf = await htmlToPdfBase64(await page());
      if (!pdf) return '';
      // Each run of characters outside letters, digits, underscore, dot and hyphen becomes one
      // hyphen: "12/2026" gives "12-2026".
      const number = String(doc.meta.number_full || id).replace(/[^\w.-]+/g, '-');
      const response = await api.shareDocUpload({
        filename: `proforma-${number}.${pdf.ext}`,
        mime: pdf.mime,
        data_url: pdf.data_url,
        context: `proforma:${id}`,
      });
      return response.success ? mediaUrl(asText(response.url)) : '';
    },
    (link) => link !== '' && isComplete(),
  );

  async function sendFile(title: string) {
    try {
      const options = { name, dialogTitle: name, preferShare: true };
      return (await saveOrShare(await makePdf(), options)).ok;
    } catch (error) {
      alertPdfFailure(title, error);
      return false;
    }
  }

  /** Opens the share sheet for the file. If that fails, returns the message to send instead. */
  async function sendFileOrMessage(title: string) {
    if (await sendFile(title)) return null;
    // The link and the contact do not depend on each other, so they are fetched together. A thrown
    // link error is turned into null, to tell it apart from the empty link.
    const [link, contact] = await Promise.all([
      documentLink().catch(() => null),
      customerContact(id, source),
    ]);
    // null ends the sending here, whereas '' goes on with the summary alone.
    if (link === null) return null;
    return { ...contact, link, text: hvInvoiceSummary(doc) + (link && `\n\n${link}`) };
  }

  async function onWhatsApp() {
    const message = await sendFileOrMessage('WhatsApp');
    if (!message) return;
    if (!message.link) {
      showAlert('WhatsApp', 'Could not upload the PDF — sending the summary without the link.');
    }
    await openLink(whatsAppLink(message.phone, message.text));
  }

  async function onEmail() {
    const message = await sendFileOrMessage('Email');
    if (message) await openMailApp(message.email, name, message.text);
  }

  // Hands over the function and not a finished PDF, so the pages are built when the download is
  // asked for.
  const onDownload = () => downloadPdf(makePdf, name);
  return { extras, lineExtras, handlers: { onWhatsApp, onEmail, onDownload } };
}
