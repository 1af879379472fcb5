/** The customer's trade price, from the portal's stock response. */
import type { BizContext } from '@/context/portal/bizContext';
import { joinPresent } from '@/lib/text';
import { readPrice } from '@/net/piece';
import { asList, asRecord, asText, firstFilled, texts, type Fields, type Id } from '@/net/reading';
import { groupNumber } from '@/theme/money';

/** Both are '' if unknown. */
type Currency = BizContext['currency'];

export interface TradePrice {
  price: number;
  /** As the server sends it with the piece. */
  currency: Currency;
}

/** A price is shown only when the server explicitly allows it. */
const pricePermission = (flag: unknown) =>
  flag === true || flag === 1 || flag === '1' || flag === 'true';

export const stockItem = (products: unknown, id: Id) =>
  asList(products, asRecord).find(
    (item) => (asText(item.id) || asText(item.stock_id)) === String(id),
  );

/** Null when the price is on request. */
function readTradePrice(item: Fields, flags: unknown[]): TradePrice | null {
  const price = readPrice(item, 'price');
  if (!flags.length || !flags.every(pricePermission) || price === null) return null;
  const named = texts(item, 'item_currency_code', 'item_currency_symbol');
  const currency = {
    code: named.item_currency_code.trim(),
    symbol: named.item_currency_symbol.trim(),
  };
  return { price, currency };
}

export function resolveTradePrice(response: Fields, id: Id): TradePrice | null {
  const item = response.success === true ? stockItem(response.products, id) : undefined;
  if (!item) return null;
  const flags = [response, item]
    .map((record) => firstFilled(record, 'price_visible'))
    .filter((flag) => flag !== undefined);
  return readTradePrice(item, flags);
}

/** The price of a recommended piece. */
export const railPrice = (item: Fields) => readTradePrice(item, [item.price_visible]);

/** Without a code, and without a symbol that differs from the account's, it is the account's currency. */
function currencyOf({ currency }: TradePrice, account: Currency | undefined): Currency {
  const isNamed = currency.code || (currency.symbol && currency.symbol !== account?.symbol);
  const { code, symbol } = isNamed ? currency : (account ?? currency);
  // "$" stands for several currencies, so the code is shown instead.
  return { code: code || (symbol === '$' ? 'USD' : ''), symbol: symbol === '$' ? '' : symbol };
}

const amount = (price: number) => groupNumber(price, { decimals: 2, fixed: true });

/** "USD 12,400.00" or "€1,250.00". */
export function tradePriceText(trade: TradePrice, account?: Currency): string {
  const { code, symbol } = currencyOf(trade, account);
  return symbol ? symbol + amount(trade.price) : joinPresent(' ', code, amount(trade.price));
}

/** "EUR 1,075.50" on a rail card. */
export function railPriceText(trade: TradePrice, account?: Currency): string {
  const { code, symbol } = currencyOf(trade, account);
  return joinPresent(' ', code || symbol, amount(trade.price));
}
