import { sameUser } from '@/context/session/session';
import { firstText } from '@/net/reading';
import { isFailure, isUnanswered, messageOf, type ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import { deleteFile } from '@/platform/files';
import { pickImage, requestPhotoPermission } from '@/platform/imagePicker';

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
 * Uploads a file and passes its URL to `save`. After a failure the user can try again with the same
 * file, which is deleted in the end. Resolves to whether it was saved.
 */
export async function saveMedia(
  uri: string,
  kind: MediaKind,
  save: (url: string) => Promise<ApiResult<never>>,
): Promise<boolean> {
  const { name, type } = uploadedFile(uri, kind);
  const isSameUser = sameUser();
  let url = '';

  async function attempt(): Promise<boolean> {
    const upload = url ? null : await api.upload(uri, name, type);
    if (upload?.success) url = firstText(upload, 'url');
    if (!isSameUser()) return false;
    const response: ApiResult<never> = url ? await save(url) : upload!;
    if (url && !isFailure(response)) return true;
    if (!isSameUser()) return false;
    const what = kind === 'audio' ? 'voice note' : 'photo';
    const outcome = url && isUnanswered(response) ? 'may not have been saved' : 'was not saved';
    const reason = messageOf(response, 'Upload failed');
    const buttons = { yes: 'Try again', no: 'Discard', mustChoose: true };
    return (await confirm(`The ${what} ${outcome}`, reason, buttons)) && attempt();
  }

  return attempt().finally(() => deleteFile(uri));
}
