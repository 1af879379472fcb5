import { mediaUrl } from '@/config/media';

const OWN_MACHINE = /^https?:\/\/(localhost|127\.0\.0\.1)(?![\w.-])/i;

/** The address under which a phone can load a picture that a server names in its own way. */
export function imageUrl(uri: string | null | undefined) {
  if (typeof uri !== 'string' || uri.startsWith('//')) return uri;
  const serverOwn =
    uri.startsWith('/') || uri.includes('/local_image_bridge/') || OWN_MACHINE.test(uri);
  return serverOwn ? mediaUrl(uri) : uri;
}
