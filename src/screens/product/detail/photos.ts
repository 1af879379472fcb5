/** The photos of a piece from both servers, each once. */
import { mediaUrl } from '@/config/media';
import { bizImg } from '@/net/portal';
import { asList, asRecord, asText, type Fields } from '@/net/reading';

const FILE = /[^/=?&]+\.(?:jpe?g|png|webp|gif)(?=[?&#]|$)/i;

/** The same photo lies on several hosts, in several sizes and in several codings: its file tells. */
export function photoKey(address: string): string {
  let plain = address;
  for (let round = 0; round < 3; round++) {
    try {
      const decoded = decodeURIComponent(plain);
      if (decoded === plain) break;
      plain = decoded;
    } catch {
      break;
    }
  }
  return (FILE.exec(plain)?.[0] ?? plain).trim().toLowerCase();
}

/** What the portal's record about the piece shows. */
export const portalImages = (item: Fields | undefined): string[] =>
  [...asList(item?.images), item?.thumbnail].flatMap((entry) => {
    const { url, image_url } = asRecord(entry);
    return asText(entry) || asText(url) || asText(image_url) || [];
  });

/** Loadable addresses: the shop's photos in their order, then what only the portal has. */
export function allPhotos(shop: readonly string[], portal: readonly string[]): string[] {
  const photos = new Map<string, string>();
  const found = [
    ...shop.map((address) => mediaUrl(address)),
    ...portal.map((address) => bizImg(address) || mediaUrl(address)),
  ];
  for (const address of found) {
    const key = photoKey(address);
    if (address && !photos.has(key)) photos.set(key, address);
  }
  return [...photos.values()];
}
