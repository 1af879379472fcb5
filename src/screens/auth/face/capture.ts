import { deleteFile, readBase64 } from '@/platform/files';
import { editImage } from '@/platform/imageEditor';
import type { CameraHandle, CameraPicture } from '@/ui/media/cameraProps';

/** Enough to recognise a face, and small enough for the key-value store. */
const SHORT_SIDE = 480;

const jpegUri = (base64: string) => `data:image/jpeg;base64,${base64}`;

async function shrink({ uri, width, height }: CameraPicture): Promise<string> {
  const shortSide = Math.min(width, height);
  const smallWidth = shortSide > 0 ? width * Math.min(1, SHORT_SIDE / shortSide) : SHORT_SIDE;
  const small = await editImage(uri, { width: Math.round(smallWidth), quality: 0.8 });
  return readBase64(small.uri).finally(() => deleteFile(small.uri));
}

/** A JPEG data URI, else the picture's file URI; empty when no picture could be taken. */
export async function captureFace(camera: CameraHandle | null): Promise<string> {
  const picture = await camera
    ?.takePicture({ quality: 0.5, base64: true, skipProcessing: true })
    .catch(() => null);
  if (!picture) return '';
  const base64 = await shrink(picture).catch(() => picture.base64);
  if (!base64) return picture.uri;
  if (!picture.uri.startsWith('data:')) void deleteFile(picture.uri);
  return jpegUri(base64);
}
