export interface CurrencyOption {
  code: string;
  symbol: string;
  /** What one unit is worth in the unit of the store's rates; absent on the fallback. */
  rate?: number;
  /** What an amount in the store's base currency is multiplied by. */
  factor: number;
}
