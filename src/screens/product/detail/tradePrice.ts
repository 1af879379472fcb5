/** The customer's own price for a piece, as the portal tells it. */
import { asList, asNumber, asRecord, asText, type Fields, type Id } from '@/net/reading';
import { groupNumber } from '@/theme/money';

export interface TradePrice {
  price: number;
  /** The currency's symbol. */
  sym: string;
}

/** A price is shown only when the server says so in so many words. */
export const pricePermission = (flag: unknown) =>
  flag === true || flag === 1 || flag === '1' || flag === 'true';

/** The record about this piece among the portal's stock. */
export const stockItem = (products: unknown, id: Id) =>
  asList(products, asRecord).find(
    (item) => (asText(item.id) || asText(item.stock_id)) === String(id),
  );

/** Null: the price is on request. `symbol` is that of the customer's account. */
export function resolveTradePrice(answer: Fields, id: Id, symbol = '$'): TradePrice | null {
  const item = answer.success === true ? stockItem(answer.products, id) : undefined;
  if (!item) return null;
  const own = item.price_visible;
  const isPermitted =
    (own == null || pricePermission(own)) && pricePermission(answer.price_visible ?? own);
  const price = asNumber(item.price);
  if (!isPermitted || price <= 0) return null;
  return { price, sym: asText(item.item_currency_symbol) || symbol || '$' };
}

const amount = (price: number) => groupNumber(price, { decimals: 2, fixed: true });

/** "USD 12,400.00" or "€1,250.00". */
export const tradePriceText = ({ price, sym }: TradePrice) =>
  (sym === '$' ? 'USD ' : sym) + amount(price);

/** "EUR 1,075.50" under a piece that goes with this one; '' when the price is on request. */
export function railPriceText(item: Fields): string {
  const price = asNumber(item.price);
  if (!pricePermission(item.price_visible) || price <= 0) return '';
  const named = asText(item.item_currency_code).trim() || asText(item.item_currency_symbol).trim();
  return `${named && named !== '$' ? named : 'USD'} ${amount(price)}`;
}
