/**
 * A jewellery piece as the shop and the trade portal send it. The functions take either server's
 * record as it came, or the one that `readPiece` made of it.
 */
import { joinPresent } from '@/lib/text';

import { bizImg } from './portal';
import {
  asFlag,
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstText,
  type Fields,
  type Id,
} from './reading';

// A type rather than an interface, so that it is assignable to `Fields`.
export type PieceRecord = {
  /** The stock id, as the server gave it. */
  readonly id: Id;
  readonly design_code: string;
  readonly design: string;
  readonly item_code: string;
  /** From the portal the piece's stock number, from the shop its display name. */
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
  /** Null when the server sends no price. */
  readonly price: number | null;
  /** 0 when the piece isn't reduced. */
  readonly sale_price: number;
  readonly price_visible: boolean;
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
};

type RawPiece = Fields | null | undefined;

/** Returns null for a record without an id, which could not be opened. */
export function readPiece(value: unknown): PieceRecord | null {
  const piece = asRecord(value);
  const id = asId(piece.id);
  if (id === null) return null;
  return {
    id,
    design_code: firstText(piece, 'design_code'),
    design: firstText(piece, 'design'),
    item_code: firstText(piece, 'item_code'),
    name: firstText(piece, 'name'),
    title: firstText(piece, 'title'),
    category_name: firstText(piece, 'category_name', 'category'),
    sub_category_name: firstText(piece, 'sub_category_name', 'subcategory_name'),
    gold_karat: firstText(piece, 'gold_karat'),
    gold_color: firstText(piece, 'gold_color'),
    grossWt: asNumber(piece.grossWt),
    diamondwt: asNumber(piece.diamondwt),
    stonewt: asNumber(piece.stonewt),
    price: piece.price == null ? null : asNumber(piece.price),
    sale_price: asNumber(piece.sale_price),
    price_visible: piece.price_visible !== false,
    item_currency_symbol: firstText(piece, 'item_currency_symbol'),
    images: rawImages(piece),
    thumbnail: firstText(piece, 'thumbnail', 'image'),
    videos: asList(piece.videos),
    videos_360: asList(piece.videos_360),
    on_hold: asFlag(piece.on_hold),
    design_pieces: asNumber(piece.design_pieces),
    design_index: asNumber(piece.design_index),
    design_collapsed: asFlag(piece.design_collapsed),
  };
}

const rawImages = (piece: Fields) =>
  asList(piece.images, (entry) => {
    const { url, image } = asRecord(entry);
    return [entry, url, image].find((source) => source && typeof source === 'string');
  }) as string[];

function imageSources(piece: Fields) {
  const images = rawImages(piece);
  return images.length ? images : [firstText(piece, 'thumbnail', 'image')];
}

/** The resolved URLs of a piece's photos, the main one first. */
export const pieceImages = (piece: Fields): string[] =>
  imageSources(piece).flatMap((source) => bizImg(source) ?? []);

export const hasPhoto = (piece: Fields) => imageSources(piece).some((source) => bizImg(source));

/** The same for all pieces of one design. */
export const pieceKey = (piece: RawPiece) =>
  firstText(piece, 'design_code', 'design', 'name', 'id').toUpperCase();

/** "ROSE-GOLD rings" becomes "Rose-Gold Rings". */
export const titleCase = (text: string) =>
  text.toLowerCase().replace(/\b[a-z0-9]/g, (letter) => letter.toUpperCase());

/** What a piece is called on cards and in requests, such as "Diamond Ring". */
export function pieceTitle(piece: Fields): string {
  const category = titleCase(firstText(piece, 'category_name', 'category') || 'Piece');
  const stone =
    asNumber(piece.diamondwt) > 0 ? 'Diamond ' : asNumber(piece.stonewt) > 0 ? 'Gemstone ' : '';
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
export function uniquePieces<Piece extends Fields>(
  pieces: readonly Piece[] | null | undefined,
  excludedKeys: Iterable<string> = [],
): Piece[] {
  const seen = new Set(excludedKeys);
  return (pieces ?? []).filter((piece) => {
    const key = pieceKey(piece);
    const isNew = key !== '' && !seen.has(key);
    seen.add(key);
    return isNew;
  });
}

/** One piece of each design; those without a photo only where too few have one. */
export function withPhotosFirst<Piece extends Fields>(
  pieces: readonly Piece[] | null | undefined,
  minCount = 4,
): Piece[] {
  const unique = uniquePieces(Array.isArray(pieces) ? pieces : []);
  const withPhoto = unique.filter(hasPhoto);
  return withPhoto.length >= minCount
    ? withPhoto
    : [...withPhoto, ...unique.filter((piece) => !hasPhoto(piece))];
}

export const productCode = (piece: RawPiece) =>
  firstText(piece, 'design_code', 'design', 'item_code', 'name');

/** Design and item code: "D1  ·  I9". */
export function productCodeBoth(piece: RawPiece, separator = '  ·  '): string {
  const design = firstText(piece, 'design_code', 'design', 'matricola');
  const item = firstText(piece, 'item_code', 'codice_modello');
  const codes = new Set([design, item].filter(Boolean));
  return [...codes].join(separator) || firstText(piece, 'name');
}

/** "D1 (I9)". */
export function productCodeLong(piece: RawPiece): string {
  const design = firstText(piece, 'design_code', 'design');
  const item = firstText(piece, 'item_code');
  if (design && item && design !== item) return `${design} (${item})`;
  return design || item || firstText(piece, 'name');
}
