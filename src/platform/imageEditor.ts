/*
 * Queues the edits on a context, renders them once and saves the result.
 */
import type { ImageEdits, ImageFile } from './mediaTypes';

/** Saves an edited copy of an image in the cache directory. */
export async function editImage(
  uri: string,
  { crop, width, rotate, quality = 1, png }: ImageEdits,
): Promise<ImageFile> {
  const { ImageManipulator, SaveFormat } = await import('expo-image-manipulator');
  const context = ImageManipulator.manipulate(uri);
  try {
    if (crop) context.crop(crop);
    // Set before the rotation: a width of 800 turned by 90 degrees ends as the height.
    if (width) context.resize({ width });
    if (rotate) context.rotate(rotate);
    const image = await context.renderAsync();
    // Awaited so that the context is released only after saving.
    return await image
      .saveAsync({ format: png ? SaveFormat.PNG : SaveFormat.JPEG, compress: quality })
      .finally(() => image.release());
  } finally {
    context.release();
  }
}
