import type { BrowserContext } from '@playwright/test';
import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';

import type { DeviceCall } from './fixtures';

interface Canvas {
  canvas: { toBuffer(type: 'image/png'): Buffer };
  context: CanvasRenderingContext2D;
}

/** The first page of a logged print job, as a printer with this resolution puts it on paper. */
export async function printedPage(context: BrowserContext, job: DeviceCall, dpi: number) {
  const { html, page: size } = job as unknown as PrintedHtml;
  const paper = await context.newPage();
  await paper.setContent(html);
  const inches = (points: number) => `${points / 72}in`;
  const [width, height] = [inches(size.width), inches(size.height)];
  const file = await paper.pdf({ width, height, printBackground: true });
  await paper.close();

  const pdf = await getDocument({ data: new Uint8Array(file), verbosity: 0 }).promise;
  const page = await pdf.getPage(1);
  const viewport = page.getViewport({ scale: dpi / 72 });
  const factory = pdf.canvasFactory as { create(width: number, height: number): Canvas };
  const { canvas, context: canvasContext } = factory.create(viewport.width, viewport.height);
  await page.render({ canvasContext, viewport }).promise;
  await pdf.destroy();
  return canvas.toBuffer('image/png');
}

interface PrintedHtml {
  html: string;
  /** In points. */
  page: { width: number; height: number };
}
