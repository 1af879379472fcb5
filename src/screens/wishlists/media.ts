import { firstText } from '@/net/reading';
import { api } from '@/net/storefront';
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
 * Resolves to the URL of the stored file; rejects with the server's message. The local file is
 * deleted, for nothing sends it again.
 */
export async function uploadUri(uri: string, kind: MediaKind): Promise<string> {
  const { name, type } = uploadedFile(uri, kind);
  const response = await api.upload(uri, name, type).finally(() => deleteFile(uri));
  const url = response.success ? firstText(response, 'url') : '';
  if (!url) throw new Error(firstText(response, 'message') || 'Upload failed');
  return url;
}
