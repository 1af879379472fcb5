/** The customer's trade price, from the portal's stock response. */
import { joinPresent } from '@/lib/text';
import { readPrice } from '@/net/piece';
import { asList, asRecord, asText, firstFilled, type Fields, type Id } from '@/net/reading';
import { groupNumber } from '@/theme/money';

export interface TradePrice {
  price: number;
  /** The currency's symbol; empty if it isn't known. */
  sym: string;
}

/** A price is shown only when the server explicitly allows it. */
export const pricePermission = (flag: unknown) =>
  flag === true || flag === 1 || flag === '1' || flag === 'true';

export const stockItem = (products: unknown, id: Id) =>
  asList(products, asRecord).find(
    (item) => (asText(item.id) || asText(item.stock_id)) === String(id),
  );

/** Returns null when the price is on request. `symbol` is the account's currency symbol. */
export function resolveTradePrice(response: Fields, id: Id, symbol: string): TradePrice | null {
  const item = response.success === true ? stockItem(response.products, id) : undefined;
  if (!item) return null;
  const flags = [response, item]
    .map((record) => firstFilled(record, 'price_visible'))
    .filter((flag) => flag !== undefined);
  const price = readPrice(item, 'price');
  if (!flags.length || !flags.every(pricePermission) || price === null) return null;
  return { price, sym: asText(item.item_currency_symbol) || symbol };
}

const amount = (price: number) => groupNumber(price, { decimals: 2, fixed: true });

/** "USD 12,400.00" or "€1,250.00". */
export const tradePriceText = ({ price, sym }: TradePrice) =>
  (sym === '$' ? 'USD ' : sym) + amount(price);

/** "EUR 1,075.50" on a rail card; '' when the price is on request. */
export function railPriceText(item: Fields): string {
  const price = readPrice(item, 'price');
  if (!pricePermission(item.price_visible) || price === null) return '';
  const currency =
    asText(item.item_currency_code).trim() || asText(item.item_currency_symbol).trim();
  return joinPresent(' ', currency === '$' ? 'USD' : currency, amount(price));
}
