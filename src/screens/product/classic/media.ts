/** Joins a piece's own images with its protected gallery. */
import { mediaUrl } from '@/config/media';
import { asList, asNumber, asRecord, firstText, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';

import { photoKey } from '../detail/photos';

/** Raw URLs, in display order. */
export interface GalleryMedia {
  images: string[];
  videos: { url: string; is360: boolean }[];
}

const inSequence = (entries: unknown) =>
  asList(entries, asRecord)
    .sort((a, b) => asNumber(a.sequence_no) - asNumber(b.sequence_no))
    .map((entry) => firstText(entry, 'url'))
    .filter(Boolean);

export const readGallery = ({ images, videos, videos_360 }: Fields): GalleryMedia => ({
  images: inSequence(images),
  videos: [
    ...inSequence(videos).map((url) => ({ url, is360: false })),
    ...inSequence(videos_360).map((url) => ({ url, is360: true })),
  ],
});

interface PieceImage {
  /** May carry the user's token: for display only. */
  url: string;
  /** Safe to pass on, as to the chat. */
  publicUrl: string;
}

const DOCUMENT = /\.(pdf|docx?)([?#]|$)/i;

/** Own images first, without documents, repeats and the URLs that failed to load. */
export function imageList(
  own: readonly string[],
  gallery: readonly string[],
  failed: readonly string[],
): PieceImage[] {
  const candidates = [
    ...own.map((raw) => mediaUrl(raw.trim())).map((url) => ({ url, publicUrl: url })),
    ...gallery.map((raw) => ({ url: api.galleryAssetUrl(raw), publicUrl: mediaUrl(raw) })),
  ];
  const images = new Map<string, PieceImage>();
  for (const image of candidates) {
    const key = photoKey(image.url);
    const isShown = image.url && !failed.includes(image.url) && !DOCUMENT.test(image.url);
    if (isShown && !images.has(key)) images.set(key, image);
  }
  return [...images.values()];
}
