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
