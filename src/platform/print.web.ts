/*
 * Renders HTML to a PDF blob, and prints HTML or a PDF through a hidden iframe. Both record the
 * call first: a queued file replaces the rendering, and outside interactive mode no dialog opens.
 */
import { toBase64 } from '@/lib/base64';

import { readBlob, revokeLater } from './browser/blobs';
import { isInteractive, recordCall } from './device';
import type { PdfFile, PdfOptions, PrintJob } from './types';

/** Android's print service defaults to US Letter too. */
const DEFAULT_PAGE = { width: 612, height: 792 };

export async function printToFile(html: string, options: PdfOptions = {}): Promise<PdfFile> {
  const { page, base64 = false } = options;
  const queued = recordCall<PdfFile | null>('print', 'file', { html, ...page, base64 }, null);
  if (queued) return queued;
  const { renderPdf } = await import('./browser/renderPdf');
  const pdf = await renderPdf(html, page ?? DEFAULT_PAGE);
  const uri = URL.createObjectURL(pdf);
  return base64 ? { uri, base64: toBase64(new Uint8Array(await pdf.arrayBuffer())) } : { uri };
}

let printFrame: HTMLIFrameElement | undefined;

export async function openPrintDialog(job: PrintJob): Promise<void> {
  recordCall('print', 'dialog', job, undefined);
  if (!isInteractive()) return;
  // Browsers don't say reliably when printing ends, so a frame stays until the next job.
  printFrame?.remove();
  const frame = (printFrame = document.createElement('iframe'));
  frame.style.cssText = 'position:fixed;width:0;height:0;border:0;visibility:hidden';
  if ('uri' in job) {
    frame.src = URL.createObjectURL(
      new Blob([await readBlob(job.uri)], { type: 'application/pdf' }),
    );
    revokeLater(frame.src);
  } else {
    // `allow-same-origin` lets this page call the frame's print(), and `allow-modals` lets the
    // dialog open. Scripts in the HTML don't run, as `allow-scripts` is left out.
    frame.setAttribute('sandbox', 'allow-same-origin allow-modals');
    frame.srcdoc = job.html;
  }
  // The handler is set before the frame is attached, because attaching starts the load. Printing
  // any earlier could give a blank page.
  await new Promise((resolve) => {
    frame.onload = resolve;
    document.body.append(frame);
  });
  frame.contentWindow?.print();
}
