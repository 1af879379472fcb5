/** The pieces of the shop and of the trade portal. */
import { joinPresent } from '@/lib/text';

import { bizImg } from './portal';
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  isNo,
  readUrls,
  type Fields,
  type Id,
} from './reading';

/**
 * A parsed piece. Extend it as an interface too: a type would be assignable to `Fields`, and could
 * be taken for a server's record.
 */
export interface PieceRecord {
  /** The stock id, as the server gave it. */
  readonly id: Id;
  readonly design_code: string;
  readonly item_code: string;
  /** The outside register's piece number and model code. */
  readonly matricola: string;
  readonly codice_modello: string;
  /** The piece's number or a display name; `pieceNumber` tells them apart. */
  readonly name: string;
  readonly title: string;
  readonly category_name: string;
  readonly sub_category_name: string;
  readonly gold_karat: string;
  /** Holds the codes WG, YG, PG or RG, and PT. */
  readonly gold_color: string;
  readonly grossWt: number;
  readonly diamondwt: number;
  readonly stonewt: number;
  /** What the piece costs, reduced where it is; null when that is on request or hidden. */
  readonly price: number | null;
  /** Empty for the customer's own currency at the portal, and for the base currency in the shop. */
  readonly item_currency_symbol: string;
  /** URLs as the server sent them; `pieceImages` resolves them. */
  readonly images: readonly string[];
  readonly thumbnail: string;
  readonly videos: readonly unknown[];
  readonly videos_360: readonly unknown[];
  /** Held for another client. */
  readonly on_hold: boolean;
  /** How many pieces in stock are of this design, and which of them this one is. */
  readonly design_pieces: number;
  readonly design_index: number;
  /** The record represents all pieces of its design. */
  readonly design_collapsed: boolean;
}

/**
 * What a piece costs: the first of these prices that was sent, or the reduced one. Null without a
 * price, for 0, and where the server hides it.
 */
export function readPrice(record: Fields, ...fields: string[]): number | null {
  const field = fields.find((name) => firstFilled(record, name) !== undefined) ?? '';
  const price = isNo(record.price_visible) ? 0 : asNumber(record[field]);
  if (price <= 0) return null;
  // A currency of the piece's own is that of `price` and of the reduced one, but of no other.
  const isSameCurrency = field === 'price' || !firstText(record, 'item_currency_symbol');
  return (isSameCurrency && asNumber(record.sale_price)) || price;
}

export type PiecePrice = Pick<PieceRecord, 'price' | 'item_currency_symbol'>;

/** The shop's price. If its field isn't named `price`, it is in the store's base currency. */
export function readShopPrice(piece: Fields): PiecePrice {
  const isBase = firstFilled(piece, 'price') === undefined;
  return {
    price: readPrice(piece, 'price', 'pricecode', 'regular_price'),
    item_currency_symbol: isBase ? '' : firstText(piece, 'item_currency_symbol'),
  };
}

/** True also for an id or a date, which some servers send instead of a flag. */
const isSet = (value: unknown) => value != null && value !== '' && !isNo(value);

/** A piece of the shop, whose price may have another name than the portal's. */
export function readShopPiece(value: unknown): PieceRecord | null {
  const piece = asRecord(value);
  return readPiece({ ...piece, ...readShopPrice(piece), sale_price: null });
}

/** Returns null for a record without an id, which could not be opened. */
export function readPiece(value: unknown): PieceRecord | null {
  const piece = asRecord(value);
  const id = asId(firstFilled(piece, 'id', 'stock_id'));
  if (id === null) return null;
  return {
    id,
    design_code: firstText(piece, 'design_code', 'design'),
    item_code: firstText(piece, 'item_code'),
    matricola: firstText(piece, 'matricola'),
    codice_modello: firstText(piece, 'codice_modello'),
    name: firstText(piece, 'name'),
    title: firstText(piece, 'title'),
    category_name: firstText(piece, 'category_name', 'category'),
    sub_category_name: firstText(piece, 'sub_category_name', 'subcategory_name'),
    gold_karat: firstText(piece, 'gold_karat'),
    gold_color: firstText(piece, 'gold_color'),
    grossWt: asNumber(piece.grossWt),
    diamondwt: asNumber(piece.diamondwt),
    stonewt: asNumber(piece.stonewt),
    price: readPrice(piece, 'price'),
    item_currency_symbol: firstText(piece, 'item_currency_symbol'),
    images: readUrls(piece.images, 'url', 'image', 'image_url'),
    thumbnail: firstText(piece, 'thumbnail', 'image'),
    videos: asList(piece.videos),
    videos_360: asList(piece.videos_360),
    on_hold: isSet(piece.on_hold),
    design_pieces: asNumber(piece.design_pieces),
    design_index: asNumber(piece.design_index),
    design_collapsed: isSet(piece.design_collapsed),
  };
}

const imageSources = ({ images, thumbnail }: PieceRecord) => (images.length ? images : [thumbnail]);

/** The resolved URLs of a piece's photos, the main one first. */
export const pieceImages = (piece: PieceRecord): string[] =>
  imageSources(piece).flatMap((source) => bizImg(source) ?? []);

export const hasPhoto = (piece: PieceRecord) =>
  imageSources(piece).some((source) => bizImg(source));

/** Identifies the design: the same for all its pieces. */
export const pieceKey = ({ design_code, name, id }: PieceRecord) =>
  (design_code || name || String(id)).toUpperCase();

/** The piece's number, a single word with a digit; '' for a display name or the design's code. */
export const pieceNumber = (name: string, designCode: string) =>
  name !== designCode && /^\S*\d\S*$/.test(name) ? name : '';

/** "ROSE-GOLD rings" becomes "Rose-Gold Rings", and "MEN'S RINGS" "Men's Rings". */
export const titleCase = (text: string) =>
  text
    .toLowerCase()
    .replace(/(?<![\p{L}\p{N}_]['’]?)[\p{L}\p{N}]/gu, (letter) => letter.toUpperCase());

/** What a piece is called on cards and in requests, such as "Diamond Ring". */
export function pieceTitle({ category_name, diamondwt, stonewt }: PieceRecord): string {
  const category = titleCase(category_name || 'Piece');
  const stone = diamondwt > 0 ? 'Diamond ' : stonewt > 0 ? 'Gemstone ' : '';
  return stone + category.replace(/s$/, '');
}

const METALS: Record<string, string> = {
  WG: 'White',
  YG: 'Yellow',
  PG: 'Rose',
  RG: 'Rose',
  PT: 'Platinum',
};

/** The metal codes of a colour text, in their order: "yg/wg" gives YG and WG. */
export const metalParts = (colour: unknown): string[] =>
  asText(colour)
    .toUpperCase()
    .match(/WG|YG|PG|RG|PT/g) ?? [];

/** "18K" and "YG/WG" give "18K Yellow & White Gold". */
export function metalName(karat: unknown, colour: unknown): string {
  const names = [...new Set(metalParts(colour).map((code) => METALS[code] ?? code))];
  const purity = asText(karat).trim();
  if (!names.length) return joinPresent(' ', purity, asText(colour).trim());
  const golds = names.filter((name) => name !== 'Platinum');
  if (!golds.length) return 'Platinum';
  const platinum = golds.length < names.length ? '& Platinum' : '';
  return joinPresent(' ', purity, `${golds.join(' & ')} Gold`, platinum);
}

/** One piece of each design, skipping the designs in `excludedKeys`. */
export function uniquePieces(
  pieces: readonly PieceRecord[],
  excludedKeys: Iterable<string> = [],
): PieceRecord[] {
  const seen = new Set(excludedKeys);
  return pieces.filter((piece) => {
    const key = pieceKey(piece);
    return !seen.has(key) && seen.add(key);
  });
}

/** One piece of each design; those without a photo only where too few have one. */
export function withPhotosFirst(pieces: readonly PieceRecord[], minCount = 4): PieceRecord[] {
  const unique = uniquePieces(pieces);
  const withPhoto = unique.filter(hasPhoto);
  return withPhoto.length >= minCount
    ? withPhoto
    : [...withPhoto, ...unique.filter((piece) => !hasPhoto(piece))];
}

/** The fields that name a piece, parsed or not. */
type PieceCodes = {
  design_code?: unknown;
  design?: unknown;
  matricola?: unknown;
  item_code?: unknown;
  codice_modello?: unknown;
  name?: unknown;
};

export const productCode = (piece: PieceCodes) =>
  firstText(piece, 'design_code', 'design', 'item_code', 'name');

/** Design and item code: "D1  ·  I9". */
export function productCodeBoth(piece: PieceCodes, separator = '  ·  '): string {
  const design = firstText(piece, 'design_code', 'design', 'matricola');
  const item = firstText(piece, 'item_code', 'codice_modello');
  const codes = new Set([design, item].filter(Boolean));
  return [...codes].join(separator) || firstText(piece, 'name');
}

/** "D1 (I9)". */
export function productCodeLong(piece: PieceCodes): string {
  const design = firstText(piece, 'design_code', 'design');
  const item = firstText(piece, 'item_code');
  if (design && item && design !== item) return `${design} (${item})`;
  return design || item || firstText(piece, 'name');
}
