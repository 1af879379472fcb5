/** Photos that a form holds in memory until it is sent. */
import { wl } from '@/net/portal';
import { asText } from '@/net/reading';
import { messageOf } from '@/net/result';
import type { PickedImage } from '@/platform/mediaTypes';
import { Failure } from '@/ui/data/unwrap';

export interface PortalPhoto {
  name: string;
  mime: string;
  uri: string;
  /** Without a "data:" header. */
  base64: string;
}

export const MAX_PHOTOS = 6;
const MAX_BYTES = 8 * 1024 * 1024;
const IMAGE_TYPE = /^image\/(jpeg|png|webp|gif|heic|heif)$/i;
const UPLOAD_TIMEOUT_MS = 60_000;

export function toPortalPhoto({ name, mime, uri, base64 }: PickedImage, index: number) {
  const inline = base64 ? null : /^data:([^;,]+);base64,(.*)$/s.exec(uri);
  return {
    name: name || `photo-${Date.now()}-${index}.jpg`,
    mime: inline?.[1] ?? mime,
    uri,
    base64: inline?.[2] ?? base64,
  };
}

/** Throws a message for the first rule that the list breaks. */
export function validatePhotos(photos: readonly PortalPhoto[] = []): void {
  if (photos.length > MAX_PHOTOS) throw new Failure('Choose up to 6 photos.');
  for (const { mime, base64 } of photos) {
    if (!IMAGE_TYPE.test(mime) || !base64) {
      throw new Failure('Choose a supported image with readable photo data.');
    }
    if (base64.length * 0.75 > MAX_BYTES) throw new Failure('Each photo must be 8 MB or smaller.');
  }
}

/** Uploads one after the other and returns their URLs; throws at the first failure. */
export async function uploadPhotos(
  photos: readonly PortalPhoto[],
  onProgress?: (current: number, total: number) => void,
): Promise<string[]> {
  validatePhotos(photos);
  const urls: string[] = [];
  for (const { name, mime, base64 } of photos) {
    onProgress?.(urls.length + 1, photos.length);
    const response = await wl<'url'>('upload', {
      method: 'POST',
      body: { dataUrl: `data:${mime};base64,${base64}`, filename: name, mime },
      timeout: UPLOAD_TIMEOUT_MS,
    });
    const url = response.success === true && asText(response.url);
    if (!url) throw new Failure(messageOf(response, `Could not upload ${name}.`));
    urls.push(url);
  }
  return urls;
}
