/** The currency that amounts are shown in, chosen among those of the store. */
import { createStore } from '@/lib/store';
import { asText, type Fields } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';
import { money, setDisplayCurrency } from '@/theme/money';

import { configuration } from '../config/configuration';
import type { CurrencyOption, CurrencyValue, StoreConfig } from '../types';

const DOLLAR: CurrencyOption = { code: 'USD', symbol: '$', factor: 1 };

/** For stores whose rates can't be used. Any other currency is written by its code. */
const SIGNS: Record<string, string> = {
  USD: '$',
  INR: '₹',
  EUR: '€',
  GBP: '£',
  JPY: '¥',
  CNY: '¥',
  THB: '฿',
};

const capitals = (value: unknown) => asText(value).trim().toUpperCase();

export function resolveCurrencies(
  rows: readonly Fields[],
  preferredCode: string,
  baseCode = 'USD',
): { active: CurrencyOption; list: CurrencyOption[] } {
  const base = capitals(baseCode) || 'USD';
  const options = rows
    .map((row) => ({
      code: capitals(row.name || row.code || row.symbol),
      symbol: asText(row.symbol || row.currency || row.name),
      rate: Number(row.exchange_rate ?? row.rate_inr ?? 0),
    }))
    .filter(({ code, rate }) => code && rate > 0 && Number.isFinite(rate));
  const baseRate = options.find(({ code }) => code === base)?.rate ?? 1;
  const list = options.map((option) => ({ ...option, factor: baseRate / option.rate }));

  const withCode = (wanted: string) => list.find(({ code }) => code === wanted);
  const unrated = { code: base, symbol: SIGNS[base] ?? `${base} `, factor: 1 };
  return { list, active: withCode(capitals(preferredCode)) ?? withCode(base) ?? unrated };
}

/** A new `money` each time, so that whoever shows amounts draws them again. */
const valueOf = (currency: CurrencyOption, currencies: CurrencyOption[]): CurrencyValue => ({
  currency,
  currencies,
  setCurrency,
  money: (amount) => money(amount),
});

const show = (currency: CurrencyOption, currencies: CurrencyOption[]) => {
  setDisplayCurrency(currency);
  currencyValue.set(valueOf(currency, currencies));
};

function setCurrency(code: string): void {
  const { currencies } = currencyValue.get();
  const chosen = currencies.find((option) => option.code === capitals(code));
  if (!chosen) return;
  show(chosen, currencies);
  void deviceStorage.currency.write(chosen.code);
}

export const currencyValue = createStore(valueOf(DOLLAR, []));

async function follow(store: StoreConfig) {
  const chosen = await deviceStorage.currency.read();
  if (configuration.get().store !== store) return;
  const { base_currency: base, default_currency: usual } = store.store;
  const { active, list } = resolveCurrencies(store.currencies, chosen || usual || base, base);
  show(active, list);
}

/** Follows the store's rates; answers how to stop. */
export function startCurrency(): () => void {
  let last: StoreConfig | null = null;
  return configuration.subscribe(() => {
    const { store } = configuration.get();
    if (!store || store === last) return;
    last = store;
    void follow(store);
  });
}
