/** Parses the shop's product response. */
import { asId, asList, asRecord, readUrls, type Fields, type Id } from '@/net/reading';
import { messageOf, type ApiResult } from '@/net/result';
import { Failure } from '@/ui/data/unwrap';

export interface ProductDetail {
  /** The raw record. */
  product: Fields & { id: Id };
  /** Raw URLs. */
  images: string[];
  videos: string[];
  stone: StoneRow[];
  related: Fields[];
}

/** One kind of stone in the piece, as the server sends it. */
export type StoneRow = Fields;

export const NOT_LOADED = 'This piece could not be loaded.';

type ProductResponse = ApiResult<'product' | 'images' | 'videos' | 'stone' | 'related'>;

/** Throws when the response is for a different piece. */
export function readDetail(response: ProductResponse, requestedId: Id): ProductDetail {
  const product = asRecord(response.product);
  const id = asId(product.id);
  if (id === null || String(id) !== String(requestedId)) {
    throw new Failure(messageOf(response, NOT_LOADED), response);
  }
  return {
    product: { ...product, id },
    images: readUrls(response.images, 'image_url', 'url', 'image'),
    videos: readUrls(response.videos, 'url', 'video_url'),
    stone: asList(response.stone, asRecord),
    related: asList(response.related, asRecord),
  };
}
