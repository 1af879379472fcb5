import { mediaUrl } from '@/config/media';

const LOCALHOST = /^https?:\/\/(localhost|127\.0\.0\.1)(?![\w.-])/i;

/** Resolves a server-relative or localhost image URL to one that the device can reach. */
export function imageUrl(uri: string | null | undefined) {
  if (typeof uri !== 'string' || uri.startsWith('//')) return uri;
  const isServerLocal =
    uri.startsWith('/') || uri.includes('/local_image_bridge/') || LOCALHOST.test(uri);
  return isServerLocal ? mediaUrl(uri) : uri;
}
