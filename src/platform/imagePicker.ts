import type { ImagePickerResult } from 'expo-image-picker';

import type { PickedImage, PickOptions } from './mediaTypes';

/** The system's photo picker needs no permission, and the app holds none for storage. */
export const requestPhotoPermission = async (): Promise<boolean> => true;

/** Opens the photo library for up to `limit` images; none when the user cancels. */
export async function pickImages(options: PickOptions & { limit: number }): Promise<PickedImage[]> {
  const { launchImageLibraryAsync } = await import('expo-image-picker');
  const { limit, quality, base64 } = options;
  const result = await launchImageLibraryAsync({
    mediaTypes: ['images'],
    quality,
    base64,
    allowsMultipleSelection: limit > 1,
    selectionLimit: limit,
  });
  // Older pickers ignore the limit.
  return imagesOf(result, options).slice(0, limit);
}

export const pickImage = async (options: PickOptions): Promise<PickedImage | null> =>
  (await pickImages({ ...options, limit: 1 }))[0] ?? null;

/** Opens the camera app; null when the user cancels. Call `requestCameraPermission` first. */
export async function takePhoto(options: PickOptions): Promise<PickedImage | null> {
  const { launchCameraAsync } = await import('expo-image-picker');
  const { quality, base64 } = options;
  const result = await launchCameraAsync({ mediaTypes: ['images'], quality, base64 });
  return imagesOf(result, options)[0] ?? null;
}

/**
 * Below full quality, the picker makes a JPEG of every image, except for a PNG's file, but reports
 * the original's name and type.
 */
function formatOf(name: string, mime: string, { quality, base64 }: PickOptions) {
  const isOriginal = quality === 1 || (mime === 'image/png' && !base64);
  if (isOriginal) return { name, mime: mime || 'image/jpeg' };
  return { name: name.replace(/\.(png|webp|gif|bmp|hei[cf]|avif)$/i, '.jpg'), mime: 'image/jpeg' };
}

const imagesOf = ({ assets }: ImagePickerResult, options: PickOptions): PickedImage[] =>
  (assets ?? []).map(({ uri, width, height, fileName, mimeType, base64 }) => ({
    uri,
    width,
    height,
    base64: base64 ?? '',
    ...formatOf(fileName ?? '', mimeType ?? '', options),
  }));
