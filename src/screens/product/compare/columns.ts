import { mediaUrl } from '@/config/media';
import { productCodeLong, readShopPrice, type PiecePrice } from '@/net/piece';
import { asId, asNumber, asRecord, firstText, readUrls, type Fields, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { failureOf } from '@/ui/data/unwrap';

import { getCompare } from './compareList';
import { NOT_LOADED } from '../detail/readDetail';
import { loadStock, PRICE_ERROR, resolveTradePrice } from '../detail/tradePrice';

export interface CompareColumn extends PiecePrice {
  id: Id;
  /** `name`, else `title`; may be ''. */
  name: string;
  category: string;
  image: string;
  specs: [label: string, value: string][];
  /** In the store's base currency; null if the shop has none in it. */
  cartPrice: number | null;
}

const weight = (value: unknown, unit: string) => (value ? asNumber(value).toFixed(2) + unit : '');

export function readColumn(response: Fields, listedId: Id): CompareColumn {
  const piece = asRecord(response.product ?? response);
  const shopPrice = readShopPrice(piece);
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
    ...shopPrice,
    cartPrice: shopPrice.item_currency_symbol ? null : shopPrice.price,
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

/** A listed piece, or why it didn't load. */
type Entry = { id: Id; column: CompareColumn } | { id: Id; failure: string };

/** The listed pieces, oldest first, with the prices that their own screens show. */
export async function loadComparison(hasTradePrices: boolean) {
  const ids = await getCompare();
  const [stock, ...responses] = await Promise.all([
    hasTradePrices && ids.length ? loadStock(ids) : null,
    ...ids.map((id) => api.product(id)),
  ]);
  const entries = responses.map((response, index): Entry => {
    const id = ids[index]!;
    const failure = failureOf(response, NOT_LOADED);
    if (failure !== null) return { id, failure };
    const column = readColumn(response, id);
    return { id, column: stock ? { ...column, ...tradePriceOf(stock, id) } : column };
  });
  return { entries, priceError: stock && failureOf(stock, PRICE_ERROR) };
}

function tradePriceOf(stock: Fields, id: Id): PiecePrice {
  const trade = resolveTradePrice(stock, id);
  return { price: trade?.price ?? null, item_currency_symbol: trade?.currency.symbol ?? '' };
}
