/*
 * Passes a PDF to the save-or-share step and a mail draft to the device's mail app, and alerts the
 * user when either doesn't work out.
 */
import { PDF_MIME } from '@/documents/pdf';
import { saveOrShare } from '@/documents/saveOrShare';
import { errorText } from '@/lib/errors';
import { mailtoLink } from '@/lib/links';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';

export const alertPdfFailure = (title: string, error: unknown) =>
  showAlert(title, `Could not create the PDF: ${errorText(error)}`);

/** Opens the PDF in the device's viewer, else offers it on the share sheet. */
export async function downloadPdf(makePdf: () => Promise<string>, name: string) {
  // `makePdf` is called inside the try, so a PDF that can't be built ends in the same alert as a
  // save that throws.
  try {
    const options = { name, dialogTitle: name, mimeType: PDF_MIME };
    const outcome = await saveOrShare(await makePdf(), options);
    if (!outcome.ok) showAlert('PDF', outcome.message || 'The file could not be saved.');
  } catch (error) {
    alertPdfFailure('PDF', error);
  }
}

export async function openMailApp(to: string, subject: string, body: string) {
  if (!(await openLink(mailtoLink(to, subject, body)))) showAlert('Email', 'No email app found.');
}
