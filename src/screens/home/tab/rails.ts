/** What the piece rails show. A design appears in one rail only: the highest that has it. */
import {
  hasPhoto,
  pieceKey,
  readPiece,
  readShopPiece,
  uniquePieces,
  withPhotosFirst,
  type PieceRecord,
} from '@/net/piece';
import { asList, asRecord, firstFilled, firstText, isNo } from '@/net/reading';

type Pieces = readonly PieceRecord[];

export interface Suggestions {
  history: Pieces;
  newArrivals: Pieces;
}

/** The suggestion service names a piece's fields in its own ways. */
function readSuggestedPiece(value: unknown) {
  const entry = asRecord(value);
  const first = (...fields: string[]) => firstText(entry, ...fields);
  return readShopPiece({
    ...entry,
    // Not `design_id`: it would open another piece, which happens to have this id.
    id: firstFilled(entry, 'id', 'stock_id', 'item_id'),
    name: first(
      'name',
      'design_code',
      'design',
      'jewellery_name',
      'design_no',
      'item_code',
      'stock_code',
    ),
    thumbnail: first('thumbnail', 'image', 'image_url', 'photo', 'thumb'),
    category_name: first('category_name', 'category', 'category_nm'),
    gold_karat: first('gold_karat', 'karat', 'purity'),
    design_code: first('design_code', 'design', 'design_no'),
    gold_color: first('gold_color', 'color'),
  });
}

export function readSuggestions(response: unknown): Suggestions {
  const { based_on_history, new_arrivals } = asRecord(response);
  return {
    history: asList(based_on_history, readSuggestedPiece),
    newArrivals: asList(new_arrivals, readSuggestedPiece),
  };
}

export const readRecommended = (response: unknown) =>
  asList(asRecord(response).products, readShopPiece);

/** The portal's stock, which may hide the prices of all its pieces at once. */
export function readStock(response: unknown): Pieces {
  const { products, price_visible } = asRecord(response);
  const pieces = asList(products, readPiece);
  return isNo(price_visible) ? pieces.map((piece) => ({ ...piece, price: null })) : pieces;
}

/**
 * The portal's prices are already in the customer's currency and must not be converted. Until that
 * currency is known, pieces that don't name one show no price.
 */
export const inPortalCurrency = (pieces: Pieces | undefined, symbol: string) =>
  pieces?.map((piece) => {
    const item_currency_symbol = piece.item_currency_symbol || symbol;
    return { ...piece, item_currency_symbol, price: item_currency_symbol ? piece.price : null };
  });

interface RailSources extends Partial<Suggestions> {
  recommended?: Pieces;
  featured?: Pieces;
  newest?: Pieces;
}

const LATEST_COUNT = 12;

export function fillRails(sources: RailSources) {
  const without = (pieces: Pieces, above: Pieces) => uniquePieces(pieces, above.map(pieceKey));
  const { featured = [], newest = [] } = sources;
  const recommended = withPhotosFirst(sources.recommended ?? []);
  const history = withPhotosFirst(without(sources.history ?? [], recommended));
  const newArrivals = withPhotosFirst(
    without(sources.newArrivals ?? [], [...recommended, ...history]),
  );
  const candidates = [...featured.filter(hasPhoto), ...newest, ...featured];
  const latest = without(candidates, [...recommended, ...history, ...newArrivals]);
  return { recommended, history, newArrivals, latest: latest.slice(0, LATEST_COUNT) };
}
