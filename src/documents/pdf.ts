import { withDeadline } from '@/net/deadline';
import { openPrintDialog, printToFile } from '@/platform/print';
import type { PageSize, PdfOptions } from '@/platform/types';

import type { Html } from './html';

export const PDF_MIME = 'application/pdf';

/** Printed without margins, so a document insets its own body. */
const A4: PageSize = { width: 595, height: 842 };
const PDF_TIMEOUT_MS = 90_000;

export interface PdfDataUrl {
  data_url: string;
  mime: typeof PDF_MIME;
  ext: 'pdf';
}

/** Returns the file's URI. The timeout is for images in a server's page that never load. */
async function printInTime(page: Html | string, options?: PdfOptions): Promise<string> {
  try {
    const print = () => printToFile(String(page), options);
    return (await withDeadline(print, PDF_TIMEOUT_MS)).uri;
  } catch (error) {
    const isTimeout = error instanceof Error && error.name === 'TimeoutError';
    throw isTimeout ? new Error('Building the PDF timed out. Try it without images.') : error;
  }
}

/** Renders a page to an A4 PDF; returns the file's URI. */
export const htmlToPdf = (page: Html | string) => printInTime(page, { page: A4 });

export async function htmlToPdfBase64(page: Html | string): Promise<PdfDataUrl | null> {
  const { base64 } = await printToFile(String(page), { page: A4, base64: true });
  if (!base64) return null;
  return { data_url: `data:${PDF_MIME};base64,${base64}`, mime: PDF_MIME, ext: 'pdf' };
}

/** Renders a page with the print service's own page size and margins; returns the file's URI. */
export const htmlToDefaultPdf = (page: Html | string) => printInTime(page);

/** Opens the system print dialog for a page of this size. */
export const printHtml = (page: Html | string, size: PageSize): Promise<void> =>
  openPrintDialog({ html: String(page), page: size });

/** Opens the system print dialog for a PDF file. */
export const printPdf = (uri: string): Promise<void> => openPrintDialog({ uri });
