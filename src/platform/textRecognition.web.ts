/** Tesseract, from our own origin. To simulate: `__device.answer('ocr', 'recognize', 'GW 3.20')`. */
import type { Worker } from 'tesseract.js';

import { recordCall, reply } from './device';

/** Below this percentage a line is noise: bars read as "IIIlIL", which looks like an item code. */
const MIN_CONFIDENCE = 50;

let worker: Promise<Worker> | undefined;

async function startWorker() {
  const { createWorker, OEM, PSM } = await import('tesseract.js');
  const folder = `${location.origin}/packaged/ocr`;
  const started = await new Promise<Worker>((resolve, reject) => {
    createWorker('eng', OEM.LSTM_ONLY, {
      workerPath: `${folder}/worker.js`,
      corePath: `${folder}/core.js`,
      langPath: folder,
      // A failed download of the language is reported only here.
      errorHandler: reject,
    }).then(resolve, reject);
  });
  await started.setParameters({ tessedit_pageseg_mode: PSM.SINGLE_BLOCK });
  return started;
}

export const ocrAvailable = (): boolean =>
  reply('ocr', 'available', typeof WebAssembly === 'object');

export async function recognizeText(uri: string): Promise<string> {
  const queued = recordCall<string | null>('ocr', 'recognize', {}, null);
  if (queued !== null) return queued;
  worker ??= startWorker().catch((error: unknown) => {
    worker = undefined;
    throw error;
  });
  const image = await (await fetch(uri)).blob();
  const { data } = await (await worker).recognize(image, {}, { blocks: true });
  const lines = (data.blocks ?? []).flatMap((block) => block.paragraphs).flatMap((p) => p.lines);
  return lines.map((line) => (line.confidence < MIN_CONFIDENCE ? '' : line.text)).join('');
}
