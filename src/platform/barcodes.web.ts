/*
 * Reads the barcodes in an image file, unless the simulated device has an answer queued.
 */
import type { Barcode } from './barcodeTypes';
import { detectBarcodes } from './browser/barcodeScan';
import { recordCall } from './device';

export async function readBarcodes(uri: string, types: readonly string[]): Promise<Barcode[]> {
  const queued = recordCall<Barcode[] | null>('barcodes', 'read', { types }, null);
  // Only null leads to a real scan; a queued empty list is truthy and is returned as it is.
  if (queued) return queued;
  const image = await createImageBitmap(await (await fetch(uri)).blob());
  const found = await detectBarcodes(image, types).finally(() => image.close());
  return found.map(({ data, type }) => ({ data, type }));
}
