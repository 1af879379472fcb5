/** What the shop answers about one piece. */
import { asId, asList, asRecord, asText, type Fields, type Id } from '@/net/reading';
import { messageOf, type ApiResult } from '@/net/result';
import { Failure } from '@/ui/data/unwrap';

export interface ProductDetail {
  /** The piece as it was sent. */
  product: Fields & { id: Id };
  /** Addresses as sent. */
  images: string[];
  videos: string[];
  stone: StoneRow[];
  related: Fields[];
}

/** One kind of stone in the piece, as it was sent. */
export type StoneRow = Fields;

export const NOT_LOADED = 'This piece could not be loaded.';

const addresses = (value: unknown, ...fields: string[]) =>
  asList(value, (entry) => {
    const record = asRecord(entry);
    return [entry, ...fields.map((field) => record[field])]
      .map((each) => asText(each))
      .find(Boolean);
  });

type Answer = ApiResult<'product' | 'images' | 'videos' | 'stone' | 'related'>;

/** An answer about another piece than the one that was asked for is none. */
export function readDetail(answer: Answer, wanted: Id): ProductDetail {
  const product = asRecord(answer.product);
  const id = asId(product.id);
  if (id === null || String(id) !== String(wanted)) {
    throw new Failure(messageOf(answer, NOT_LOADED), answer);
  }
  return {
    product: { ...product, id },
    images: addresses(answer.images, 'image_url', 'url'),
    videos: addresses(answer.videos, 'url', 'video_url'),
    stone: asList(answer.stone, asRecord),
    related: asList(answer.related, asRecord),
  };
}
