import { firstText } from '@/net/reading';
import { isFailure, isUnanswered, messageOf, type ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { deleteFile } from '@/platform/files';
import { pickImage, requestPhotoPermission } from '@/platform/imagePicker';
import { untilSent } from '@/ui/data/untilSent';

type MediaKind = 'image' | 'audio';

/** Resolves to null when the user cancels. */
export async function pickPhoto() {
  if (!(await requestPhotoPermission())) throw new Error('Gallery permission denied');
  return pickImage({ quality: 0.7 });
}

export function uploadedFile(uri: string, kind: MediaKind) {
  const name = (uri.slice(uri.lastIndexOf('/') + 1) || `${kind}_file`).replace(/\?.*/, '');
  const imageType = /\.png$/i.test(name) ? 'image/png' : 'image/jpeg';
  return { name, type: kind === 'audio' ? 'audio/m4a' : imageType };
}

/**
 * Uploads a file and passes its URL to `save`. After a failure, the user can retry with the same
 * file; it is deleted when this ends. Resolves to whether the file was saved.
 */
export async function saveMedia(
  uri: string,
  kind: MediaKind,
  save: (url: string) => Promise<ApiResult<never>>,
): Promise<boolean> {
  const { name, type } = uploadedFile(uri, kind);
  let url = '';

  return untilSent(async () => {
    const upload = url ? null : await api.upload(uri, name, type);
    if (upload?.success) url = firstText(upload, 'url');
    const response: ApiResult<never> = url ? await save(url) : upload!;
    if (url && !isFailure(response)) return null;
    const what = kind === 'audio' ? 'voice note' : 'photo';
    const outcome = url && isUnanswered(response) ? 'may not have been saved' : 'was not saved';
    return { title: `The ${what} ${outcome}`, message: messageOf(response, 'Upload failed') };
  }).finally(() => deleteFile(uri));
}
