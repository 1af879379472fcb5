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
  return imagesOf(result).slice(0, limit);
}

export const pickImage = async (options: PickOptions): Promise<PickedImage | null> =>
  (await pickImages({ ...options, limit: 1 }))[0] ?? null;

/** Opens the camera app; null when the user cancels. Call `requestCameraPermission` first. */
export async function takePhoto({ quality, base64 }: PickOptions): Promise<PickedImage | null> {
  const { launchCameraAsync } = await import('expo-image-picker');
  return imagesOf(await launchCameraAsync({ mediaTypes: ['images'], quality, base64 }))[0] ?? null;
}

const imagesOf = ({ assets }: ImagePickerResult): PickedImage[] =>
  (assets ?? []).map(({ uri, width, height, fileName, mimeType, base64 }) => ({
    uri,
    width,
    height,
    name: fileName ?? '',
    mime: mimeType || 'image/jpeg',
    base64: base64 ?? '',
  }));
