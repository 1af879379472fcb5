/** The symbols of currencies for which the server sends none. */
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

/** A currency's symbol, else its code unchanged. */
export const currencySign = (code: string) => DOC_CURRENCY_SYMBOLS[code.toUpperCase()] ?? code;
