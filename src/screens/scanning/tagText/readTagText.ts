/** Reads the printed text on a photo of a tag. */
import { errorText } from '@/lib/errors';
import type { Point, Size } from '@/platform/barcodeTypes';
import { deleteFile } from '@/platform/files';
import { editImage } from '@/platform/imageEditor';
import type { ImageFile } from '@/platform/mediaTypes';
import { ocrAvailable, recognizeText } from '@/platform/textRecognition';

import { parseTagText, type TagText } from './parseTagText';

export type Rect = Point & Size;
type Attempt = 'cropped' | 'full frame' | 'rotated 90°';

export interface PrintedTag extends Partial<TagText> {
  /** How the recognition went. */
  _ocr: { how?: Attempt; cropErr?: string; chars?: number; photo?: string; error?: string };
}

/** Maps a span of the view to the photo, whose middle `visible` share the view shows. */
function spanInPhoto(start: number, end: number, viewLength: number, visible: number) {
  const fraction = (at: number) =>
    Math.min(1, Math.max(0, (1 - visible) / 2 + (at / viewLength) * visible));
  return { start: fraction(start), length: fraction(end) - fraction(start) };
}

/** The part of the photo around the on-screen frame, with the lines above and below the barcode. */
export function __cropRect(photo: Size, frame?: Rect | null, view?: Size | null) {
  if (!frame || !view?.width || !view.height || !photo.width || !photo.height) return null;
  const ratio = view.width / view.height / (photo.width / photo.height);
  const { x, y, width, height } = frame;
  const across = spanInPhoto(x - width * 0.2, x + width * 1.2, view.width, Math.min(1, ratio));
  const down = spanInPhoto(y - height * 1.2, y + height * 2.2, view.height, Math.min(1, 1 / ratio));
  const originX = Math.round(across.start * photo.width);
  const originY = Math.round(down.start * photo.height);
  const crop = {
    originX,
    originY,
    // Rounding both up could end a pixel outside the photo, which Android refuses.
    width: Math.min(Math.round(across.length * photo.width), photo.width - originX),
    height: Math.min(Math.round(down.length * photo.height), photo.height - originY),
  };
  return crop.width < 40 || crop.height < 20 ? null : crop;
}

async function cropToFrame(photo: ImageFile, frame?: Rect | null, view?: Size | null) {
  const crop = __cropRect(photo, frame, view);
  if (!crop) return { cropErr: 'no rect' };
  try {
    return { uri: (await editImage(photo.uri, { crop })).uri, cropErr: '' };
  } catch (error) {
    return { cropErr: errorText(error, 'crop failed') };
  }
}

async function recognize(uri: string, details: PrintedTag['_ocr']): Promise<PrintedTag> {
  try {
    const text = await recognizeText(uri);
    const _ocr = { ...details, chars: text.length };
    return text.trim() ? { ...parseTagText(text), _ocr } : { _ocr };
  } catch (error) {
    return { _ocr: { ...details, chars: 0, error: errorText(error, 'recognition failed') } };
  }
}

/** Tries the area around the frame, the whole photo, then the photo turned. Never rejects. */
export async function readTagText(
  photo: ImageFile | null,
  frame?: Rect | null,
  view?: Size | null,
): Promise<PrintedTag> {
  if (!ocrAvailable()) return { _ocr: { error: 'module not linked' } };
  if (!photo?.uri) return { _ocr: { error: 'no photo' } };

  const { uri: cropped, cropErr } = await cropToFrame(photo, frame, view);
  const attempts: [Attempt, () => Promise<string | undefined>][] = [
    ['cropped', async () => cropped],
    ['full frame', async () => photo.uri],
    ['rotated 90°', async () => (await editImage(photo.uri, { rotate: 90 })).uri],
  ];
  let best: PrintedTag | undefined;
  for (const [how, image] of attempts) {
    const uri = await image().catch(() => undefined);
    if (!uri) continue;
    const tag = await recognize(uri, { how, cropErr, photo: `${photo.width}x${photo.height}` });
    if (uri !== photo.uri) void deleteFile(uri);
    if (tag.gw || tag.itemCode || tag.matricola || tag.amount) return tag;
    if (!best || (tag._ocr.chars ?? 0) > (best._ocr.chars ?? 0)) best = tag;
  }
  if (best?._ocr.chars || best?._ocr.error) return best;
  return { _ocr: { ...best?._ocr, error: 'no text found' } };
}
