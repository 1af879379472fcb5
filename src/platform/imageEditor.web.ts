/*
 * Crops and then scales by way of bitmaps, and hands the result to `encodeImage` with the edits.
 */
import { decodeImage, readBlob, encodeImage } from './blobs.web';
import { recordCall } from './device';
import type { ImageEdits, ImageFile } from './mediaTypes';

export async function editImage(uri: string, edits: ImageEdits): Promise<ImageFile> {
  recordCall('imageEditor', 'edit', edits, undefined);
  const { crop } = edits;
  const whole = await decodeImage(await readBlob(uri));
  const cropped = crop
    ? await createImageBitmap(whole, crop.originX, crop.originY, crop.width, crop.height)
    : whole;
  // Without a height the proportions stay: 4000 by 3000 at width 800 gives 800 by 600.
  const image = edits.width
    ? await createImageBitmap(cropped, { resizeWidth: edits.width, resizeQuality: 'high' })
    : cropped;
  const { width, height, blob } = encodeImage(image, edits);
  // Skipped steps repeat a bitmap here; closing it twice is harmless.
  for (const bitmap of [whole, cropped, image]) bitmap.close();
  return { uri: URL.createObjectURL(await blob), width, height };
}
