/** The documents that staff file against a piece: parsing, picking an image and uploading it. */
import { fromBase64 } from '@/lib/base64';
import { slashDate } from '@/lib/dates';
import { joined } from '@/lib/text';
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstText,
  type Fields,
  type Id,
} from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import { requestCameraPermission } from '@/platform/camera';
import { deleteFile } from '@/platform/files';
import { pickImage, takePhoto } from '@/platform/imagePicker';
import type { PickedImage } from '@/platform/mediaTypes';
import type { PermissionAlert } from '@/platform/permissionAlert';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import { Failure, unwrap } from '@/ui/data/unwrap';

export interface ItemCertificate {
  id: Id;
  title: string;
  /** Raw: pass it through `certificateUrl` before use. */
  url: string;
  mime: string;
  storage_type: string;
  created_at: string;
  uploaded_by: string;
  /** 0 when unknown. */
  size_bytes: number;
}

export function readItemCertificate(value: unknown): ItemCertificate | null {
  const record = asRecord(value);
  const id = asId(record.id);
  if (id === null) return null;
  return {
    id,
    title: asText(record.title),
    url: asText(record.url),
    mime: asText(record.mime),
    storage_type: asText(record.storage_type),
    created_at: asText(record.created_at),
    uploaded_by: asText(record.uploaded_by),
    size_bytes: asNumber(record.size_bytes),
  };
}

export const isImageCertificate = ({ mime, url }: ItemCertificate) =>
  /^image\//i.test(mime) || /\.(jpe?g|png|webp|gif)$/i.test(url);

/** "04/05/2026 · Ritu Kapoor · 12 KB", without the parts that are unknown. */
export function certificateCaption({ created_at, uploaded_by, size_bytes }: ItemCertificate) {
  const day = slashDate(created_at);
  const size = size_bytes ? `${Math.round(size_bytes / 1024)} KB` : '';
  return joined(day, uploaded_by, size);
}

/** Where the image comes from, or the image itself when its upload is retried. */
export type CertificateSource = 'camera' | 'library' | PickedImage;

/** Null if the user cancels or refuses the camera. The image's file is deleted, its data kept. */
async function pickCertificateImage(source: CertificateSource, refusal: PermissionAlert) {
  if (typeof source === 'object') return source;
  const options = { quality: 0.7, base64: true };
  if (source === 'camera' && !(await requestCameraPermission(refusal))) return null;
  const image = await (source === 'camera' ? takePhoto : pickImage)(options);
  if (image) void deleteFile(image.uri);
  return image;
}

/**
 * The piece's documents, never from the offline cache: staff would miss the newest and upload it
 * again.
 */
export async function currentItemCerts(ref: string) {
  const response = await api.itemCerts(ref);
  if (response._stale) throw new Failure('The list of certificates could not load.');
  return response;
}

const MAYBE_UPLOADED = unconfirmed('the certificate', 'saved', 'at the list of certificates');

/** Finds the image among the documents if its upload succeeded although the response was lost. */
async function findFiled(ref: string, { base64 }: PickedImage) {
  const filed = await unwrap(currentItemCerts(ref), ({ certificates }) =>
    asList(certificates, readItemCertificate),
  );
  const size = fromBase64(base64).length;
  return filed.find(({ size_bytes }) => size_bytes === size);
}

interface CertificateUpload {
  item: { id: Id; code: string; name: string };
  source: CertificateSource;
  /** The number of documents that the piece has; the next number is in the new one's title. */
  count: number;
  user: Fields | null;
  /** The alert for a refused camera permission. */
  refusal: PermissionAlert;
  /** Returns whether to upload the image. */
  accept: (image: PickedImage) => boolean;
  onProgress: (fraction: number) => void;
  /** Reloads the list, because an upload whose response was lost may be in it. */
  reload: () => unknown;
}

/**
 * Picks an image and uploads it for the piece. Null if nothing was sent, or if the response was
 * lost, which an alert reports. Parse the response's `certificate` with `readItemCertificate`.
 */
export async function uploadCertificate(
  upload: CertificateUpload,
): Promise<ApiResult<'certificate'> | null> {
  const { item, source, count, user, onProgress } = upload;
  const image = await pickCertificateImage(source, upload.refusal);
  if (!image || !upload.accept(image)) return null;
  onProgress(0);
  const ref = String(item.id);
  const certificate = source === image && (await findFiled(ref, image));
  if (certificate) return { success: true, certificate };
  const response = await api.addItemCert(
    {
      item_ref: ref,
      item_code: item.code,
      item_name: item.name,
      title: `Certificate ${count + 1}`,
      mime: image.mime,
      filename: image.name || `certificate-${item.id}.jpg`,
      data_url: `data:${image.mime};base64,${image.base64}`,
      uploaded_by: firstText(user, 'name', 'email'),
    },
    { onProgress },
  );
  if (!warnIfUnanswered(response, MAYBE_UPLOADED)) return response;
  void upload.reload();
  return null;
}
