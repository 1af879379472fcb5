import { mediaUrl } from '@/config/media';
import { productCodeLong, readPrice, type PiecePrice } from '@/net/piece';
import { asId, asRecord, firstText, readUrls, type Fields, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { fixedNumber } from '@/theme/money';
import { failureOf } from '@/ui/data/unwrap';

import { getCompare } from './compareList';
import { NOT_LOADED } from '../detail/readDetail';

export interface CompareColumn extends PiecePrice {
  id: Id;
  /** `name`, else `title`; may be ''. */
  name: string;
  category: string;
  image: string;
  specs: [label: string, value: string][];
  /** In the store's base currency; null if the price is in another one. */
  cartPrice: number | null;
}

const weight = (value: unknown, unit: string) => (value ? fixedNumber(value) + unit : '');

/** `pricecode` is always in the store's base currency; `price` may have a currency of its own. */
const columnPrice = (piece: Fields): PiecePrice =>
  piece.pricecode == null
    ? {
        price: readPrice(piece, 'price'),
        item_currency_symbol: firstText(piece, 'item_currency_symbol'),
      }
    : { price: readPrice(piece, 'pricecode'), item_currency_symbol: '' };

export function readColumn(response: Fields, listedId: Id): CompareColumn {
  const piece = asRecord(response.product ?? response);
  const price = columnPrice(piece);
  const [image = firstText(piece, 'thumbnail', 'image')] = readUrls(
    response.images,
    'image_url',
    'url',
    'image',
  );
  return {
    id: asId(piece.id) ?? listedId,
    name: firstText(piece, 'name', 'title'),
    category: firstText(piece, 'category_name'),
    image: mediaUrl(image),
    ...price,
    cartPrice: price.item_currency_symbol ? null : price.price,
    specs: [
      ['Karat', firstText(piece, 'gold_karat')],
      ['Colour', firstText(piece, 'gold_color')],
      ['Gold wt', weight(piece.Goldwt, 'g')],
      ['Diamond', weight(piece.diamondwt, 'ct')],
      ['Code', productCodeLong(piece)],
    ],
  };
}

/** The cheapest priced column; the earlier one in a tie. None if their currencies differ. */
export function bestPriced(columns: readonly CompareColumn[]): CompareColumn | undefined {
  const [first, ...others] = columns
    .filter(({ price }) => price !== null)
    .sort((a, b) => Number(a.price) - Number(b.price));
  const currency = first?.item_currency_symbol;
  return others.every((other) => other.item_currency_symbol === currency) ? first : undefined;
}

/** The listed pieces that could be loaded, oldest first, and the first failure's message. */
export async function loadComparison() {
  const ids = await getCompare();
  const responses = await Promise.all(ids.map((id) => api.product(id)));
  const failures = responses.map((response) => failureOf(response, NOT_LOADED));
  return {
    columns: responses.flatMap((response, index) =>
      failures[index] === null ? readColumn(response, ids[index]!) : [],
    ),
    failure: failures.find((failure) => failure !== null) ?? null,
  };
}
