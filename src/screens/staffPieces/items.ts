/** The pieces that the counter works with, from the outside register or from the storefront. */
import { shopCurrency } from '@/context/config/configuration';
import { readPrice } from '@/net/piece';
import { asId, asNumber, asRecord, asText, firstText, type Fields, type Id } from '@/net/reading';
import { currencySign } from '@/theme/currencySymbols';

import { r100 } from './pricing';

/** A piece of the register, under the register's own field names. Missing texts are "". */
export interface RegisterPiece {
  /** `riga.oggetto_id`, else the row's `id`; compare it as text. */
  id: Id | null;
  /** The template of a document line, passed back to the register unchanged. */
  riga: Fields | null;
  /** The tag's serial, in hexadecimal. */
  matricola: string;
  codice_modello: string;
  descrizione: string;
  /** Grams, as sent: a weight of "0" isn't a missing one. */
  peso: string;
  foto_url: string;
  /** Euro, not yet rounded. */
  prezzo_vendita: number;
  materiali: string;
  materiali_str: string;
  categoria: string;
  ubicazione: string;
  barcode: string;
}

const recordOrNull = (value: unknown) => (asRecord(value) === value ? (value as Fields) : null);

export function readRegisterPiece(value: unknown): RegisterPiece {
  const row = asRecord(value);
  const riga = recordOrNull(row.riga);
  return {
    id: asId(riga?.oggetto_id) ?? asId(row.id),
    riga,
    matricola: firstText(row, 'matricola'),
    codice_modello: firstText(row, 'codice_modello'),
    descrizione: firstText(row, 'descrizione', 'description', 'name'),
    peso: firstText(row, 'peso'),
    foto_url: firstText(row, 'foto_url', 'foto') || firstText(riga, 'thumbnail'),
    prezzo_vendita: asNumber(row.prezzo_vendita),
    materiali: firstText(row, 'materiali'),
    materiali_str: firstText(row, 'materiali_str'),
    categoria: firstText(row, 'categoria'),
    ubicazione: firstText(row, 'ubicazione'),
    barcode: firstText(row, 'barcode'),
  };
}

/** The piece's fields in a scan's response: under `data`, under `oggetto` or at the top level. */
export const scannedFields = (response: Fields): Fields =>
  recordOrNull(response.data) ?? recordOrNull(response.oggetto) ?? response;

/** What the counter lists, selects, prices and hands on. Missing values are "" and 0. */
export interface ExhibitionItem {
  id: Id;
  name: string;
  item_code: string;
  design: string;
  price: number;
  /** The currency sign of `price`. */
  currency: string;
  thumbnail: string;
  gross_wt: number;
  net_wt: number;
  diamond_wt: number;
  gold_karat: string;
  certificate_no: string;
  materials: string;
  /** Register pieces only. */
  riga: Fields | null;
  /** These come with storefront pieces only. */
  rate_per_gm?: number;
  stock_id?: Id | null;
  stock_code?: string;
  design_no?: string;
  jewellery_name?: string;
}

/** Null for a piece without an identity. The price is rounded up to the hundred. */
export function registerItem(piece: RegisterPiece): ExhibitionItem | null {
  if (piece.id === null) return null;
  return {
    id: asNumber(piece.id, piece.id),
    name: piece.descrizione || 'Jewellery',
    item_code: piece.codice_modello,
    design: piece.matricola,
    price: r100(piece.prezzo_vendita),
    currency: '€',
    thumbnail: piece.foto_url,
    gross_wt: asNumber(piece.peso),
    net_wt: 0,
    diamond_wt: 0,
    gold_karat: '',
    certificate_no: '',
    materials: piece.materiali,
    riga: piece.riga,
  };
}

/** Like `registerItem`, for a scanned piece, which gets no materials. */
export const scannedItem = (piece: RegisterPiece) => registerItem({ ...piece, materiali: '' });

/** One of the storefront's `items`, with its price as sent; null without an id. */
export function readExhibitionItem(value: unknown): ExhibitionItem | null {
  const row = asRecord(value);
  const id = asId(row.id);
  if (id === null) return null;
  return {
    id,
    name: firstText(row, 'name', 'title'),
    item_code: firstText(row, 'item_code'),
    design: firstText(row, 'design'),
    price: readPrice(row, 'price', 'pricecode') ?? 0,
    currency: asText(row.currency) || currencySign(shopCurrency()).trim(),
    thumbnail: asText(row.thumbnail),
    gross_wt: asNumber(row.gross_wt),
    net_wt: asNumber(row.net_wt),
    diamond_wt: asNumber(row.diamond_wt),
    gold_karat: asText(row.gold_karat),
    certificate_no: asText(row.certificate_no),
    materials: asText(row.materials),
    riga: recordOrNull(row.riga),
    rate_per_gm: asNumber(row.rate_per_gm),
    stock_id: asId(row.stock_id),
    stock_code: asText(row.stock_code),
    design_no: asText(row.design_no),
    jewellery_name: asText(row.jewellery_name),
  };
}

/** What the selection keeps of a piece. */
export function selectionRecord(item: ExhibitionItem): ExhibitionItem {
  return {
    ...item,
    rate_per_gm: undefined,
    item_code: item.item_code || item.design,
    price: r100(item.price),
  };
}
