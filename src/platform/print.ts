import type { PdfFile, PdfOptions, PrintJob } from './types';

const NO_MARGINS = { top: 0, right: 0, bottom: 0, left: 0 };

/** Renders HTML to a PDF file in the cache directory. */
export async function printToFile(html: string, options: PdfOptions = {}): Promise<PdfFile> {
  const { page, base64 = false } = options;
  const { printToFileAsync } = await import('expo-print');
  return printToFileAsync({
    html,
    base64,
    // By default, the text grows with the phone's font size.
    textZoom: 100,
    ...(page && { ...page, margins: NO_MARGINS }),
  });
}

/** Opens the system print dialog for an HTML page or a PDF file. */
export async function openPrintDialog(job: PrintJob): Promise<void> {
  const { printAsync } = await import('expo-print');
  if ('uri' in job) return printAsync({ uri: job.uri });
  // Given HTML, the dialog ignores the page's size.
  const { uri } = await printToFile(job.html, { page: job.page });
  const isWide = job.page.width > job.page.height;
  await printAsync({ uri, orientation: isWide ? 'landscape' : 'portrait' });
}
