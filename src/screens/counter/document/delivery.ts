/** Hands an exhibition document on as a PDF, or as text where no file can be shared. */
import { downloadPdf, openMailApp } from '@/documents/deliver';
import { openMailComposer } from '@/documents/mail/bus';
import { htmlToDefaultPdf, PDF_MIME } from '@/documents/pdf';
import { saveOrShare } from '@/documents/saveOrShare';
import { whatsAppLink } from '@/lib/links';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';

import { docSummaryText, type DocCompany, type ExhibitionDocument } from './document';
import { buildDocHtml } from './page';

export function deliveryOf(doc: ExhibitionDocument, company: DocCompany) {
  const { doc_number, type_label, customer_phone, customer_email: to } = doc;
  const name = doc_number || 'Document';
  // Nothing is built until an action calls it, and each call builds the page anew.
  const makePdf = () => htmlToDefaultPdf(buildDocHtml(doc, company));
  const share = async (uri: string | null, dialogTitle: string) =>
    (await saveOrShare(uri, { name, dialogTitle, preferShare: true })).ok;

  return {
    onDownload: () => downloadPdf(makePdf, name),

    async onWhatsApp() {
      // A PDF that fails becomes null and does not end the action. When sharing does not succeed,
      // the summary goes out as a WhatsApp link, and the alert comes only if that fails too.
      if (await share(await makePdf().catch(() => null), 'Send on WhatsApp')) return;
      if (await openLink(whatsAppLink(customer_phone, docSummaryText(doc, company)))) return;
      showAlert('WhatsApp', 'Could not open WhatsApp.');
    },

    async onEmail() {
      const subject = `${`${type_label || 'Document'} ${doc_number}`.trim()} — ${company.name}`;
      // Mail would show the bold marks as they are: "*Halcyra Vetrano* — Quotation" becomes
      // "Halcyra Vetrano — Quotation".
      const body = docSummaryText(doc, company).replaceAll('*', '');
      const uri = await makePdf().catch(() => null);
      const ai = {
        what: `sending the customer ${type_label || 'a document'} ${doc_number}`.trim(),
        details: `From ${company.name}`,
      };
      // With a PDF, the app's own composer is tried first and the share dialog second. The mail
      // app is the last resort and gets the text without the file.
      if (uri) {
        const attachments = [{ name, mime: PDF_MIME, uri }];
        if (openMailComposer({ to, subject, body, attachments, ai })) return;
        if (await share(uri, 'Email as attachment')) return;
      }
      await openMailApp(to, subject, body);
    },
  };
}
