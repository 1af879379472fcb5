/** Helpers of the web shims that handle images and sound. */
import type { ImageEdits } from './mediaTypes';

export const blobToBase64 = (blob: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*?;base64,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });

export const readBlob = async (uri: string) => (await fetch(uri)).blob();

export async function decodeImage(blob: Blob): Promise<ImageBitmap> {
  try {
    return await createImageBitmap(blob);
  } catch {
    throw new Error('This file is not an image.');
  }
}

/**
 * Draws an image, turned clockwise about its centre, and encodes it. As on Android, what was
 * transparent is black in a JPEG.
 */
export function encodeImage(image: ImageBitmap, edits: Omit<ImageEdits, 'crop' | 'width'>) {
  const degrees: number = edits.rotate ?? 0;
  const [width, height] = degrees % 180 ? [image.height, image.width] : [image.width, image.height];
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('This browser cannot edit images.');
  context.translate(width / 2, height / 2);
  context.rotate((degrees * Math.PI) / 180);
  context.drawImage(image, -image.width / 2, -image.height / 2);
  const type = edits.png ? 'image/png' : 'image/jpeg';
  return { width, height, blob: canvas.convertToBlob({ type, quality: edits.quality ?? 1 }) };
}
