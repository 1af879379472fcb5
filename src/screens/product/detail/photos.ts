/** Merges a piece's photos from both servers. */
import { mediaUrl } from '@/config/media';
import { bizImg } from '@/net/portal';
import { asList, readUrls, type Fields } from '@/net/reading';

const FILE = /[^/=?&]+\.(?:jpe?g|png|webp|gif)(?=[?&#]|$)/i;

/** Identifies a photo by file name, since its URL varies by host, size, token and encoding. */
export function photoKey(url: string): string {
  let plain = url;
  for (let round = 0; round < 3; round++) {
    try {
      const decoded = decodeURIComponent(plain);
      if (decoded === plain) break;
      plain = decoded;
    } catch {
      break;
    }
  }
  return (FILE.exec(plain)?.[0] ?? plain.replace(/[?&]token=[^&]*/, '')).trim().toLowerCase();
}

export const portalImages = (item: Fields | undefined): string[] =>
  readUrls([...asList(item?.images), item?.thumbnail], 'url', 'image_url', 'image');

/** Deduplicated URLs: the shop's photos in order, then those only the portal has. */
export function allPhotos(shop: readonly string[], portal: readonly string[]): string[] {
  const photos = new Map<string, string>();
  const found = [
    ...shop.map((url) => mediaUrl(url)),
    ...portal.map((url) => bizImg(url) || mediaUrl(url)),
  ];
  for (const url of found) {
    const key = photoKey(url);
    if (url && !photos.has(key)) photos.set(key, url);
  }
  return [...photos.values()];
}
