/**
 * A file input. Tests use Playwright's file chooser, or queue the files:
 * `__device.answer('imagePicker', 'library', [{ uri: 'data:image/png;base64,…', name: 'a.png' }])`.
 * The camera's action is "camera"; an empty list cancels.
 */
import { blobToBase64, decodeImage, readBlob, encodeImage } from './blobs.web';
import { recordCall } from './device';
import { jpegName } from './fileNames';
import type { PickedImage, PickOptions } from './mediaTypes';
import { alertPermissionDenied, type PermissionAlert } from './permissionAlert';

type Source = 'library' | 'camera';
type QueuedFile = { uri: string; name?: string };

/**
 * Granted unless a test answers false, which also shows the alert.
 */
export async function requestPhotoPermission(alert?: PermissionAlert): Promise<boolean> {
  const isGranted = recordCall('imagePicker', 'permission', {}, true);
  if (!isGranted) alertPermissionDenied('photos', false, alert);
  return isGranted;
}

/**
 * The limit only decides whether the input accepts several files, so the list can be longer than
 * `limit`.
 */
export const pickImages = (options: PickOptions & { limit: number }) => pick('library', options);

export const pickImage = async (options: PickOptions): Promise<PickedImage | null> =>
  (await pick('library', { ...options, limit: 1 }))[0] ?? null;

export const takePhoto = async (options: PickOptions): Promise<PickedImage | null> =>
  (await pick('camera', { ...options, limit: 1 }))[0] ?? null;

async function pick(source: Source, options: PickOptions & { limit: number }) {
  // Without a queued answer this is undefined and the real file input opens. An empty list is
  // still an answer: it gives no images and opens nothing.
  const queued = recordCall<QueuedFile[] | undefined>('imagePicker', source, options, undefined);
  const files = await (queued
    ? Promise.all(queued.map(readQueued))
    : chooseFiles(source, options.limit > 1));
  return Promise.all(files.map((file) => readImage(file, options)));
}

async function readQueued({ uri, name = '' }: QueuedFile) {
  const blob = await readBlob(uri);
  // The type comes from the blob, so that `readImage` can tell a queued PNG from other images.
  return new File([blob], name, { type: blob.type });
}

const chooseFiles = (source: Source, multiple: boolean) =>
  new Promise<File[]>((resolve) => {
    const input = document.createElement('input');
    Object.assign(input, { type: 'file', accept: 'image/*', multiple, hidden: true });
    // A phone's browser opens the rear camera for this; a desktop browser shows its usual file
    // dialog.
    if (source === 'camera') input.setAttribute('capture', 'environment');
    // One of the two events settles the promise. After a cancel the input holds no files, so the
    // list is empty and `pickImage` and `takePhoto` answer null.
    input.onchange = input.oncancel = () => {
      resolve(Array.from(input.files ?? []));
      input.remove();
    };
    document.body.append(input);
    input.click();
  });

/**
 * At quality 0.8, "ring.webp" is encoded again and named "ring.jpg", while "ring.png" keeps its
 * bytes and name. At quality 1 the chosen file is used as it is.
 */
async function readImage(file: File, { quality, base64 }: PickOptions): Promise<PickedImage> {
  const image = await decodeImage(file);
  // Read before `close`, which sets both to 0.
  const { width, height } = image;
  // As Android's picker does.
  const isReencoded = quality < 1 && file.type !== 'image/png';
  const blob = isReencoded ? await encodeImage(image, { quality }).blob : file;
  image.close();
  return {
    uri: URL.createObjectURL(blob),
    width,
    height,
    name: isReencoded ? jpegName(file.name) : file.name,
    mime: blob.type || 'image/jpeg',
    base64: base64 ? await blobToBase64(blob) : '',
  };
}
