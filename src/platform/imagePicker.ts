import type { ImagePickerAsset, ImagePickerResult } from 'expo-image-picker';

import { jpegName } from './fileNames';
import { readBase64 } from './files';
import type { PickedImage, PickOptions } from './mediaTypes';
import type { PermissionAlert } from './permissionAlert';

/** The system's photo picker needs no permission, and the app holds none for storage. */
export const requestPhotoPermission = async (_alert?: PermissionAlert): Promise<boolean> => true;

/** Opens the photo library; none when the user cancels. Older pickers ignore the limit. */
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
  return imagesOf(result, options);
}

export const pickImage = async (options: PickOptions): Promise<PickedImage | null> =>
  (await pickImages({ ...options, limit: 1 }))[0] ?? null;

/** Opens the camera app; null when the user cancels. Call `requestCameraPermission` first. */
export async function takePhoto(options: PickOptions): Promise<PickedImage | null> {
  const { launchCameraAsync } = await import('expo-image-picker');
  const { quality, base64 } = options;
  const result = await launchCameraAsync({ mediaTypes: ['images'], quality, base64 });
  return (await imagesOf(result, options))[0] ?? null;
}

/**
 * Below full quality, the picker makes a JPEG of every image but reports the original's name and
 * type. Only a PNG's file stays as it is; a JPEG of it would be black where it is transparent.
 */
async function readAsset(asset: ImagePickerAsset, { quality, base64 }: PickOptions) {
  const { uri, width, height, fileName, mimeType } = asset;
  const name = fileName ?? '';
  const isPng = mimeType === 'image/png';
  const format =
    quality === 1 || isPng
      ? { name, mime: mimeType || 'image/jpeg' }
      : { name: jpegName(name), mime: 'image/jpeg' };
  const data = base64 && isPng ? await readBase64(uri) : (asset.base64 ?? '');
  return { uri, width, height, base64: data, ...format };
}

const imagesOf = ({ assets }: ImagePickerResult, options: PickOptions): Promise<PickedImage[]> =>
  Promise.all((assets ?? []).map((asset) => readAsset(asset, options)));
