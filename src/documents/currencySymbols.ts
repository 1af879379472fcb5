import { configuration } from '@/context/config/configuration';

/** What stands before an amount on stock rows and sales documents. */
export const DOC_CURRENCY_SYMBOLS: Record<string, string> = {
  USD: '$',
  THB: '฿',
  INR: '₹',
  EUR: '€',
  GBP: '£',
  JPY: '¥',
  CNY: '¥',
  HKD: 'HK$',
  SGD: 'S$',
  AUD: 'A$',
  CAD: 'C$',
  CHF: 'CHF ',
  AED: 'AED ',
};

/** A currency's sign, else its code as it came. */
export const currencySign = (code: string) => DOC_CURRENCY_SYMBOLS[code.toUpperCase()] ?? code;

/**
 * The code of the shop's own currency, which amounts without one are in; "" until the shop's
 * configuration is known, because no document may guess it.
 */
export const shopCurrency = (): string => configuration.get().store?.store.base_currency ?? '';
