/*
 * Turns a logged print job into a PNG of its first page, so that a test can examine what would
 * come out on paper. The browser prints the job's HTML to a PDF, then the same tab loads pdf.js
 * and draws the page on a canvas.
 */
import type { BrowserContext } from '@playwright/test';

import type { DeviceCall } from './fixtures';

interface PrintedHtml {
  html: string;
  /** In points. */
  page: { width: number; height: number };
}

const LIBRARY = 'node_modules/pdfjs-dist/legacy/build';

/** The first page of a logged print job, rendered at a printer's resolution. */
export async function printedPage(context: BrowserContext, job: DeviceCall, dpi: number) {
  const { html, page: size } = job as unknown as PrintedHtml;
  const paper = await context.newPage();
  await paper.setContent(html);
  // A point is 1/72 inch, so 595 points become about 8.26in.
  const inches = (points: number) => `${points / 72}in`;
  const [width, height] = [inches(size.width), inches(size.height)];
  const file = await paper.pdf({ width, height, printBackground: true });

  await paper.setContent('');
  // The worker goes first: pdf.js then finds its handler on the global object and needs no worker
  // address.
  for (const name of ['pdf.worker.mjs', 'pdf.mjs']) {
    await paper.addScriptTag({ path: `${LIBRARY}/${name}`, type: 'module' });
  }
  await paper.waitForFunction('globalThis.pdfjsLib');
  const image = await paper.evaluate(drawFirstPage, { pdf: file.toString('base64'), dpi });
  await paper.close();
  return Buffer.from(image, 'base64');
}

/** Runs in the browser. */
async function drawFirstPage({ pdf, dpi }: { pdf: string; dpi: number }) {
  const { getDocument } = (globalThis as unknown as { pdfjsLib: typeof import('pdfjs-dist') })
    .pdfjsLib;
  const data = Uint8Array.from(atob(pdf), (byte) => byte.charCodeAt(0));
  const page = await (await getDocument({ data }).promise).getPage(1);
  // Scale 1 means 72 dpi. At 300 dpi, 595 points give 2479 pixels.
  const viewport = page.getViewport({ scale: dpi / 72 });
  const canvas = document.createElement('canvas');
  canvas.width = viewport.width;
  canvas.height = viewport.height;
  await page.render({ canvas, viewport }).promise;
  return canvas.toDataURL('image/png').split(',')[1]!;
}
