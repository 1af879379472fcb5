/** Derives display values from a piece's raw records. */
import { metalName, metalParts, pieceNumber, titleCase } from '@/net/piece';
import { asNumber, asText, firstText, type Fields } from '@/net/reading';

import type { ProductDetail, StoneRow } from './readDetail';
import { pieceCerts, meaningfulText, type PieceCertSummary } from '../certificates/certs';

interface Stones {
  /** 0 when unknown. */
  count: number;
  carats: number;
  isLabGrown: boolean;
}

export interface PieceFacts {
  code: string;
  /** The stock number of this individual piece, or ''. */
  number: string;
  title: string;
  category: string;
  /** Whether its size is a ring size. */
  isRing: boolean;
  karat: string;
  metal: string;
  /** "Yellow & White Gold", or "Platinum". */
  colour: string;
  isPlatinumOnly: boolean;
  diamonds: Stones;
  gems: Stones & { name: string };
  /** Grams. */
  gross: number;
  net: number;
  size: string;
  certs: PieceCertSummary;
  /** One number or several, as the server sends them. */
  certificateNo: string;
}

export const isDiamond = (row: StoneRow) => /diamond/i.test(asText(row.stock_type));
const LAB_GROWN = /\b(lab|cvd|hpht|lgd|created|synthetic|man[\s-]?made)\b|grown/i;
/** A gemstone's name is in `clarity_name`. */
const stoneText = (row: StoneRow) =>
  `${asText(row.stock_type)} ${asText(row.clarity_name)}`.replaceAll('_', ' ');
export const isLabGrown = (row: StoneRow) => LAB_GROWN.test(stoneText(row));

/** Matches rows such as "CVD" and "Lab grown", which name no stone and mean diamonds. */
const ORIGIN_ONLY = /\b(cvd|hpht|lgd)\b|^\W*((lab|grown|created|synthetic|man|made|stones?)\W*)+$/i;
export function hasGrownDiamonds(rows: readonly StoneRow[]): boolean {
  const diamonds = rows.filter(isDiamond);
  if (diamonds.length) return diamonds.some(isLabGrown);
  return rows.some((row) => isLabGrown(row) && ORIGIN_ONLY.test(stoneText(row)));
}

export const sum = (rows: readonly StoneRow[], field: string) =>
  rows.reduce((total, row) => total + asNumber(row[field]), 0);
export const firstNumber = (fields: Fields, ...names: string[]) =>
  names.map((name) => asNumber(fields[name])).find(Boolean) ?? 0;

/** "18K" and "WG/RG/PG" give "18K White & Rose Gold". */
export const metalFull = metalName;

/** False for earrings. */
const isRingCategory = (category: string) => /(?<!ear?|\bear[\s_-]+)ring/i.test(category);

export function pieceFacts({ product, stone }: ProductDetail): PieceFacts {
  const code = firstText(product, 'design_code', 'item_code') || `#${product.id}`;
  const name = firstText(product, 'name');
  const category = firstText(product, 'category_name');
  const karat = firstText(product, 'gold_karat');
  const codes = metalParts(product.gold_color);
  const metal = metalFull(karat, product.gold_color);
  const isPlatinumOnly = codes.length > 0 && codes.every((part) => part === 'PT');

  const diamondRows = stone.filter(isDiamond);
  const gemRows = stone.filter((row) => !isDiamond(row));
  const diamonds = {
    count: firstNumber(product, 'diamondpcs') || sum(diamondRows, 'total_pcs'),
    carats: firstNumber(product, 'diamondwt') || sum(diamondRows, 'total_qty'),
    isLabGrown: hasGrownDiamonds(stone),
  };
  const gemCarats = firstNumber(product, 'stonewt') || sum(gemRows, 'total_qty');
  const gemName = firstText(gemRows[0] ?? {}, 'clarity_name', 'stock_type');
  const gems = {
    count: sum(gemRows, 'total_pcs'),
    carats: gemCarats,
    // Taken from the first row, like the name.
    isLabGrown: isLabGrown(gemRows[0] ?? {}),
    name: titleCase(gemName || (gemCarats ? 'Gemstone' : '')),
  };
  const mainStone = diamonds.count || diamonds.carats ? 'Diamond' : gems.name;

  const title =
    firstText(product, 'ai_title') ||
    [metal, mainStone, titleCase(category)].filter(Boolean).join(' ');

  return {
    code,
    number: pieceNumber(name, code),
    title,
    category: titleCase(category),
    isRing: isRingCategory(category),
    karat,
    metal,
    colour: isPlatinumOnly ? metal : metalFull('', codes.filter((part) => part !== 'PT').join()),
    isPlatinumOnly,
    diamonds,
    gems,
    gross: firstNumber(product, 'grossWt', 'goldwt'),
    net: firstNumber(product, 'Goldwt', 'netwt', 'goldwt'),
    size: firstText(product, 'product_size').replace(/^#/, ''),
    certs: pieceCerts(product, stone),
    certificateNo: meaningfulText(product.certificate_no),
  };
}
