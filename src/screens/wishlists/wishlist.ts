/** Named wishlists and their lines. Prices are in the store's base currency. */
import { productCode, productCodeBoth, readPiece, readPrice } from '@/net/piece';
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Fields,
  type Id,
} from '@/net/reading';

export interface WishlistItem {
  /**
   * The React key, made from the piece's id. The line's own id can change: an empty list shows the
   * saved pieces, and the server gives them line ids with the first change.
   */
  key: string;
  /** The line's own id. */
  id: Id;
  stock_id: Id;
  name: string;
  item_code: string;
  /** 0 when the piece has no price. */
  pricecode: number;
  thumbnail: string;
  qty: number;
  notes: string;
  voice_note: string;
  attachments: readonly unknown[];
  /** The raw record, with further fields of the piece. */
  fields: Fields;
}

/** Attachments come as an array, as JSON text or as one plain URL. */
export function parseAttach(value: unknown): readonly unknown[] {
  if (Array.isArray(value)) return value;
  const text = asText(value);
  if (!text) return [];
  try {
    const parsed: unknown = JSON.parse(text);
    if (Array.isArray(parsed)) return parsed;
    return parsed ? [parsed] : [];
  } catch {
    return [text];
  }
}

export function readLine(value: unknown): WishlistItem | null {
  const fields = asRecord(value);
  const id = asId(fields.id);
  const stock_id = asId(fields.stock_id);
  if (id === null || stock_id === null) return null;
  return {
    key: String(stock_id),
    id,
    stock_id,
    name: firstText(fields, 'name'),
    item_code: firstText(fields, 'item_code'),
    pricecode: readPrice(fields, 'pricecode') ?? 0,
    thumbnail: firstText(fields, 'thumbnail'),
    qty: asNumber(fields.qty) || 1,
    notes: asText(fields.notes),
    voice_note: firstText(fields, 'voice_note'),
    attachments: parseAttach(fields.attachments),
    fields,
  };
}

export function readLines(value: unknown): WishlistItem[] {
  const keys = new Set<string>();
  return asList(value, readLine).map((line) => {
    // A list can contain the same piece twice.
    const key = keys.has(line.key) ? `${line.key}-${line.id}` : line.key;
    keys.add(key);
    return { ...line, key };
  });
}

/** The saved pieces. A named list without lines of its own shows them too. */
export const readSavedLines = (entries: unknown): WishlistItem[] =>
  asList(entries, (value) => {
    const entry = asRecord(value);
    const stock_id = asId(firstFilled(entry, 'stock_id', 'id', 'product_id'));
    return readLine({
      ...entry,
      qty: 1,
      notes: '',
      voice_note: '',
      attachments: [],
      id: `saved-${stock_id}`,
      stock_id,
      name: firstText(entry, 'name', 'title'),
      item_code: firstText(entry, 'item_code', 'design'),
      pricecode: readPrice(entry, 'pricecode', 'price'),
      thumbnail: firstText(entry, 'thumbnail', 'image'),
    });
  });

export const totalQty = (lines: readonly WishlistItem[]) =>
  lines.reduce((sum, { qty }) => sum + qty, 0);

export const totalValue = (lines: readonly WishlistItem[]) =>
  lines.reduce((sum, { pricecode, qty }) => sum + pricecode * qty, 0);

export const itemLabel = ({ fields, stock_id }: WishlistItem) =>
  productCodeBoth(fields) || productCode(fields) || `#${stock_id}`;

export const itemName = (line: WishlistItem) => line.name || itemLabel(line);

const pieceOf = (line: WishlistItem) => ({
  id: line.stock_id,
  name: itemName(line),
  code: line.item_code,
  price: line.pricecode,
});

export const docItems = (lines: readonly WishlistItem[]) =>
  lines.map((line) => ({ ...pieceOf(line), qty: line.qty }));

export const toCartObj = (line: WishlistItem) => ({ ...pieceOf(line), image: line.thumbnail });

/** The line's piece for a card. It has no currency symbol, so that `money` converts its price. */
export const cardPiece = (line: WishlistItem) =>
  readPiece({
    ...line.fields,
    id: line.stock_id,
    design_code: itemLabel(line),
    name: itemLabel(line),
    price: line.pricecode > 0 ? line.pricecode : null,
    sale_price: null,
    item_currency_symbol: '',
  });

export const shareMessage = (listName: string, appName: string, url: string) =>
  `My "${listName}" wishlist on ${appName || 'our store'}${url && `: ${url}`}`;
