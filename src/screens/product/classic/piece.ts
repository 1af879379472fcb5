/** Parses the product response into what the classic screen shows. */
import {
  productCode,
  productCodeBoth,
  readShopPiece,
  readShopPrice,
  type PiecePrice,
  type PieceRecord,
} from '@/net/piece';
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  readUrls,
  type Fields,
  type Id,
} from '@/net/reading';
import { Failure } from '@/ui/data/unwrap';

import { hasGrownDiamonds, isDiamond, isLabGrown, sum } from '../detail/facts';
import { NOT_LOADED, type StoneRow } from '../detail/readDetail';

/** One metal in the piece, as the server sends it. */
export type MetalRow = Fields;

export interface ClassicPiece extends PiecePrice {
  /** The raw record. */
  product: Fields;
  id: Id;
  name: string;
  /** Design and item code. */
  code: string;
  /** Raw URLs. */
  images: string[];
  /**
   * Rows have gone through readStoneRow, so the functions below can rely on `stock_type` and
   * `total_qty` whichever register a row came from.
   */
  stones: StoneRow[];
  metal: MetalRow[];
  related: PieceRecord[];
  allowsConsultation: boolean;
}

/** Rows from the outside register have other field names. */
function readStoneRow(value: unknown): StoneRow {
  const row = asRecord(value);
  // One of the two fields is enough to pass a row on unchanged, even if it holds 0 or ''. Only a
  // row with neither is mapped: one with name 'Ruby' and carats 0.5 gets its `stock_type` from
  // `name` and its `total_qty` from `carats`, and keeps its other fields.
  if (row.stock_type != null || row.total_qty != null) return row;
  return {
    ...row,
    stock_type: firstText(row, 'name', 'code'),
    total_qty: firstFilled(row, 'carats', 'qty', 'weight'),
  };
}

export function readClassicPiece(response: Fields, routeId: Id): ClassicPiece {
  // A missing `success` fails like a false one. useClassicPiece relies on this: for an empty id it
  // supplies { success: false }, which ends here with NOT_LOADED.
  if (!response.success) throw new Failure(firstText(response, 'message') || NOT_LOADED, response);
  // Without a `product` key the response itself is the record. Images, stones, metal and related
  // pieces are read from the response in both cases.
  const product = asRecord(response.product ?? response);
  const images = readUrls(response.images, 'image_url', 'url', 'image');
  // The default replaces undefined only: a missing flag allows the consultation, while null, 0 or
  // false rules it out.
  const { ask_question = true } = asRecord(response.page_features);
  return {
    product,
    id: asId(product.id) ?? routeId,
    name: firstText(product, 'name', 'title'),
    code: productCodeBoth(product),
    ...readShopPrice(product),
    images: images.length ? images : [firstText(product, 'image', 'thumbnail')],
    stones: asList(response.stone, readStoneRow),
    metal: asList(response.metal, asRecord),
    related: asList(response.related, readShopPiece),
    allowsConsultation: Boolean(ask_question),
  };
}

/**
 * The record's own totals win over sums of the rows. Because of `||`, a total of 0 falls back too:
 * with `diamondpcs` 0 and diamond rows of 12 and 8 pieces, `diamondPieces` is 20. Diamond and gem
 * weights fall back independently of each other, and gem pieces come from the rows alone.
 */
export function stoneTotals({ product, stones }: ClassicPiece) {
  const diamonds = stones.filter(isDiamond);
  const gems = stones.filter((row) => !isDiamond(row));
  const diamondPieces = asNumber(product.diamondpcs) || sum(diamonds, 'total_pcs');
  return {
    diamonds,
    gems,
    diamondPieces,
    pieces: diamondPieces + sum(gems, 'total_pcs'),
    carats:
      (asNumber(product.diamondwt) || sum(diamonds, 'total_qty')) +
      (asNumber(product.stonewt) || sum(gems, 'total_qty')),
  };
}

/**
 * The title is the code, else the name. If `ai_title` merely repeats the title, the name takes its
 * place as subtitle. Without a description or a colour the tagline is ''.
 */
export function titleLines({ product }: ClassicPiece) {
  const name = firstText(product, 'name');
  const title = productCode(product) || name;
  const aiTitle = firstText(product, 'ai_title', 'name');
  const colour = firstText(product, 'gold_color').toLowerCase();
  return {
    title,
    subtitle: aiTitle === title ? name : aiTitle,
    tagline:
      firstText(product, 'ai_short_description') || (colour && `Timeless elegance in ${colour}`),
  };
}

function gemChip(row: StoneRow): string {
  const name = firstText(row, 'stock_type') || 'Gemstone';
  if (!isLabGrown(row)) return `Natural ${name}`;
  // The name is tested on its own, so that one which already says it is lab-grown doesn't get the
  // prefix twice.
  return isLabGrown({ stock_type: name }) ? name : `Lab-grown ${name}`;
}

/**
 * Only the first gem gets a chip, and one origin is stated for all diamonds together. Parts
 * without a value become '' and are filtered out.
 */
export function chips(piece: ClassicPiece): string[] {
  const { gems, diamondPieces } = stoneTotals(piece);
  const karat = firstText(piece.product, 'gold_karat');
  const origin = hasGrownDiamonds(piece.stones) ? 'Lab-grown' : 'Natural';
  return [
    karat && `${karat} Gold`,
    firstText(piece.product, 'gold_color'),
    gems[0] ? gemChip(gems[0]) : '',
    diamondPieces > 0 ? `${origin} Diamonds` : '',
  ].filter(Boolean);
}

/** Null if the server sends no stock. */
export const isInStock = ({ product: { stock } }: ClassicPiece) =>
  stock == null ? null : asNumber(stock) > 0;

export interface ReviewSummary {
  summary: string;
  sentiment: string;
  count: number;
  avg: string;
}

/**
 * An empty `summary` makes useClassicPiece report no reviews at all, whatever the count.
 */
export const readReviewSummary = (response: Fields): ReviewSummary => ({
  summary: firstText(response, 'summary'),
  sentiment: firstText(response, 'sentiment').toLowerCase(),
  count: asNumber(response.count),
  avg: asText(response.avg, '0'),
});
