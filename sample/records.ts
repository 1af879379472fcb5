import { CURRENCIES, firmOf } from './data/config';
import type { Customer } from './data/people';
import { allPieces, idIn, siblingsOf, type Piece } from './data/pieces';
import { holdOn, isHolder } from './holds';
import type { ShopState } from './state';

export function exchange(amount: number, to: string, from = 'USD') {
  const rate = (name: string) => CURRENCIES.find((one) => one.name === name)?.exchange_rate ?? 1;
  return (amount * rate(from)) / rate(to);
}

/** The currency of a customer's trade prices and book. */
export const currencyOf = ({ trade }: Customer, ccode?: string) =>
  trade?.currency ?? firmOf(ccode).currency;

/** What a customer pays for a piece, in the customer's own currency. */
export function tradePrice({ price }: Piece, customer: Customer | undefined, ccode?: string) {
  if (price === null || !customer || customer.prices === false) return null;
  const own = price * (customer.trade?.priceLevel ?? 1);
  return Math.round(exchange(own, currencyOf(customer, ccode), firmOf(ccode).currency));
}
/** The price in the firm's base currency: the customer's own, else the list price. */
export const shopPrice = ({ price }: Piece, customer?: Customer) =>
  price === null ? null : Math.round(price * (customer?.trade?.priceLevel ?? 1));

export const symbolOf = (code: string) =>
  CURRENCIES.find(({ name }) => name === code)?.symbol ?? code;
export const accountSymbol = (customer: Customer, ccode?: string) =>
  symbolOf(currencyOf(customer, ccode));

/** The URL of one of a piece's photos; the first is its main one. */
export const photo = ({ id }: Piece, index: number, width: number) =>
  `/media/pieces/${id}-${index + 1}.jpg?w=${width}`;
export const photos = (piece: Piece, width: number) =>
  Array.from({ length: piece.photos }, (_, index) => photo(piece, index, width));
export const video = ({ id }: Piece) => `/media/videos/${id}.webm`;

/** The fields of a piece that all servers send, without its price. */
export function pieceRecord(piece: Piece, width = 480) {
  const { design, diamonds, gems } = piece;
  const videos = piece.video ? [video(piece)] : [];
  return {
    id: piece.id,
    stock_id: piece.id,
    design_code: design.code,
    item_code: design.code,
    name: piece.number,
    category_id: idIn('categories', design.category),
    category_name: design.category,
    sub_category_name: design.sub,
    collection_name: design.collection,
    tags: design.tags,
    gold_karat: piece.karat,
    gold_color: piece.colour,
    grossWt: piece.gross.toFixed(2),
    netwt: piece.net.toFixed(2),
    diamondwt: diamonds.carats,
    diamondpcs: diamonds.count,
    stonewt: gems.carats,
    product_size: piece.size,
    year: piece.year,
    images: photos(piece, width),
    thumbnail: piece.photos ? photo(piece, 0, width) : '',
    videos: videos,
    videos_360: piece.photos === 12 ? videos : [],
  };
}

/** The piece as the business portal sends it to one customer. */
export function stockRecord(shop: ShopState, piece: Piece, customer: Customer, ccode?: string) {
  const siblings = siblingsOf(piece);
  const currency = currencyOf(customer, ccode);
  const price = tradePrice(piece, customer, ccode);
  const held = holdOn(shop, piece.id);
  return {
    ...pieceRecord(piece),
    price,
    price_visible: customer.prices !== false,
    item_currency_symbol: symbolOf(currency),
    item_currency_code: currency,
    on_hold: piece.reserved || (!!held && !isHolder(shop, customer, held)),
    design_pieces: siblings.length,
    design_index: siblings.indexOf(piece) + 1,
  };
}

/** The piece with its title and the customer's price, as the shop's lists send it. */
export const shopRecord = (customer?: Customer) => (piece: Piece) => ({
  ...pieceRecord(piece),
  name: piece.design.title,
  price: shopPrice(piece, customer),
});

/** All pieces that have not been sold since the shop started. */
export const inStock = (shop: ShopState) => allPieces().filter(({ id }) => !shop.sold.has(id));
