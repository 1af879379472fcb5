/** Images as data URIs, so that printing needs no network. Every failure gives ''. */
import { BUNDLED_BRAND_LOGO } from '@/config/brandLogo';
import { fromBase64, toBase64 } from '@/lib/base64';
import { withDeadline } from '@/net/deadline';
import { assetFile, deleteFile, readBase64, readBody, writeTemporary } from '@/platform/files';
import { editImage } from '@/platform/imageEditor';

import { canBeTransparent } from './transparency';

const FETCH_TIMEOUT_MS = 12_000;
/** A thumbnail's original may be a large photo, and one of many that load at once. */
const THUMB_TIMEOUT_MS = 60_000;
const MAX_IMAGE_BYTES = 4 * 1024 * 1024;
const MAX_FALLBACK_LENGTH = 420 * 1024;
const THUMB_QUALITY = 0.6;
const PLAIN_TYPE = /^[\w.+-]+\/[\w.+-]+$/;

const isDataUri = (address: string) => /^data:/i.test(address);

const fetchImage = (address: string, timeoutMs: number) =>
  withDeadline(async (signal) => {
    const response = await fetch(address, { signal, credentials: 'omit' });
    if (!response.ok) throw new Error(`HTTP ${response.status}`);
    const type = response.headers.get('content-type')?.split(';')[0]?.trim() ?? '';
    return {
      type: PLAIN_TYPE.test(type) ? type : 'image/jpeg',
      bytes: await readBody(response),
    };
  }, timeoutMs);

export async function toDataUri(address: string | null | undefined): Promise<string> {
  if (!address || isDataUri(address)) return address ?? '';
  const image = await fetchImage(address, FETCH_TIMEOUT_MS).catch(() => null);
  if (!image || image.bytes.length > MAX_IMAGE_BYTES) return '';
  return `data:${image.type};base64,${toBase64(image.bytes)}`;
}

async function resized(uri: string, width: number, png: boolean) {
  const thumb = await editImage(uri, { width, quality: THUMB_QUALITY, png });
  const base64 = await readBase64(thumb.uri).finally(() => deleteFile(thumb.uri));
  return base64 && `data:image/${png ? 'png' : 'jpeg'};base64,${base64}`;
}

let thumbCount = 0;

async function thumbnailOf(address: string, width: number) {
  if (/^file:/i.test(address)) {
    const start = fromBase64((await readBase64(address)).slice(0, 40));
    return resized(address, width, canBeTransparent(start));
  }
  // Not named after the URL: two may have the same file name, and one may hold a token.
  const name = `thumb-${++thumbCount}.img`;
  const { bytes } = await fetchImage(address, THUMB_TIMEOUT_MS);
  const original = await writeTemporary(name, bytes);
  return resized(original, width, canBeTransparent(bytes)).finally(() => deleteFile(original));
}

/** A JPEG of this width, or a PNG if it can be transparent; failing that, the whole image if it is small. */
export async function toThumbDataUri(
  address: string | null | undefined,
  width = 240,
): Promise<string> {
  if (!address || isDataUri(address)) return address ?? '';
  const thumbnail = await thumbnailOf(address, width).catch(() => '');
  if (thumbnail) return thumbnail;
  const whole = await toDataUri(address);
  return whole.length <= MAX_FALLBACK_LENGTH ? whole : '';
}

async function readLogo() {
  const base64 = BUNDLED_BRAND_LOGO && (await readBase64(await assetFile(BUNDLED_BRAND_LOGO)));
  return base64 ? `data:image/png;base64,${base64}` : '';
}

let logo: string | undefined;

/** The edition's bundled logo. It is read once; a call during that read gets ''. */
export async function brandLogoDataUri(): Promise<string> {
  if (logo === undefined) {
    logo = '';
    logo = await readLogo().catch(() => '');
  }
  return logo;
}
