/*
 * Turns a device draft into a PDF to share or print, and asks before one is deleted. Both exports
 * start from the same HTML, and both catch their errors and show an alert, so a button can call
 * them without awaiting.
 */
import { htmlToPdf, printPdf } from '@/documents/pdf';
import { saveOrShare } from '@/documents/saveOrShare';
import { errorText } from '@/lib/errors';
import { showAlert } from '@/platform/alerts';
import { confirm } from '@/platform/confirm';

import type { Brand } from '../common/useBrand';
import { buildProformaDraftHtml } from '../drafts/draftPage';
import type { ProformaDraft } from '../drafts/store';

export async function shareDraft(draft: ProformaDraft, brand: Brand) {
  try {
    // With no customer the name would be 'Draft ', which trim cuts to 'Draft'.
    const outcome = await saveOrShare(await htmlToPdf(buildProformaDraftHtml(draft, brand)), {
      name: `Draft ${draft.customer}`.trim(),
      dialogTitle: 'Share draft',
      preferShare: true,
    });
    // A failure can arrive in the outcome as well as by a throw, so both are reported.
    if (!outcome.ok) showAlert('Draft', outcome.message || 'Could not share the draft.');
  } catch (error) {
    showAlert('Draft', `Could not build the draft PDF: ${errorText(error)}`);
  }
}

export async function printDraft(draft: ProformaDraft, brand: Brand) {
  try {
    await printPdf(await htmlToPdf(buildProformaDraftHtml(draft, brand)));
  } catch (error) {
    // An error that mentions cancel is taken as the user closing the print dialog, which needs no
    // alert.
    if (!/cancel/i.test(String(error))) showAlert('Draft', 'Could not print the draft.');
  }
}

export const confirmDelete = ({ customer }: ProformaDraft, addition = '') =>
  confirm('Delete draft', `Remove the draft for ${customer || 'this customer'}?${addition}`, {
    yes: 'Delete',
    no: 'Keep',
    destructive: true,
  });
