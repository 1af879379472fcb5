/** The display currency, selected from the store's currencies. */
import { createStore } from '@/lib/store';
import { asNumber, asText, firstFilled, firstText, type Fields } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';
import { DOC_CURRENCY_SYMBOLS } from '@/theme/currencySymbols';
import { money, setDisplayCurrency } from '@/theme/money';

import type { CurrencyOption } from './types';
import { configuration } from '../config/configuration';
import type { StoreConfig } from '../config/types';
import type { CurrencyValue } from '../types';

/** Until the store's configuration has loaded, so that amounts get no guessed symbol. */
const UNKNOWN: CurrencyOption = { code: '', symbol: '', factor: 1 };

/** For a currency that the store gives no symbol. */
export const symbolFor = (code: string) => DOC_CURRENCY_SYMBOLS[code] ?? `${code} `;

/**
 * Brings codes into one form, so that ` usd ` and `USD` compare as equal.
 */
const toCode = (value: unknown) => asText(value).trim().toUpperCase();

/** A row's code: its `name`, unless that is the currency's full name. */
function codeOf({ name, code, symbol }: Fields): string {
  // The first text of exactly three letters wins: `Indian Rupee` with the code `INR` gives `INR`.
  // Without one, the first non-empty text serves, and a row with no text gives an empty code,
  // which `resolveCurrencies` drops.
  const texts = [name, code, symbol].map(toCode);
  return texts.find((text) => /^[A-Z]{3}$/.test(text)) ?? texts.find(Boolean) ?? '';
}

/**
 * Rates say what one unit is worth, so a factor is the base's rate divided by the currency's own:
 * with INR at 1 and USD at 83, an amount in INR is multiplied by 1/83 to show dollars.
 */
export function resolveCurrencies(
  rows: readonly Fields[],
  preferredCode: string,
  baseCode = 'USD',
): { active: CurrencyOption; list: CurrencyOption[] } {
  const base = toCode(baseCode) || 'USD';
  const options = rows
    .map((row) => {
      const code = codeOf(row);
      const symbol = firstText(row, 'symbol', 'currency') || symbolFor(code);
      return { code, symbol, rate: asNumber(firstFilled(row, 'exchange_rate', 'rate_inr')) };
    })
    .filter(({ code, rate }) => code && rate > 0);
  // A base without a usable row counts as 1, which means the rates are taken to be in that base
  // already.
  const baseRate = options.find(({ code }) => code === base)?.rate ?? 1;
  const list = options.map((option) => ({ ...option, factor: baseRate / option.rate }));

  const withCode = (wanted: string) => list.find(({ code }) => code === wanted);
  // Factor 1 leaves amounts as they are, in the base currency.
  const unrated = { code: base, symbol: symbolFor(base), factor: 1 };
  return { list, active: withCode(toCode(preferredCode)) ?? withCode(base) ?? unrated };
}

/** Creates a new `money` each time, so that components showing amounts re-render. */
const valueOf = (currency: CurrencyOption, currencies: CurrencyOption[]): CurrencyValue => ({
  currency,
  currencies,
  setCurrency,
  money: (amount) => money(amount),
});

/**
 * `money` is given only the amount, so the currency must be set before subscribers are notified
 * and format again.
 */
const applyCurrency = (currency: CurrencyOption, currencies: CurrencyOption[]) => {
  setDisplayCurrency(currency);
  currencyValue.set(valueOf(currency, currencies));
};

/**
 * Ignores a code that isn't in the current list. The display changes at once, without waiting for
 * the write.
 */
function setCurrency(code: string): void {
  const { currencies } = currencyValue.get();
  const chosen = currencies.find((option) => option.code === toCode(code));
  if (!chosen) return;
  applyCurrency(chosen, currencies);
  void deviceStorage.currency.write(chosen.code);
}

export const currencyValue = createStore(valueOf(UNKNOWN, []));

async function syncWithStore(store: StoreConfig) {
  const chosen = await deviceStorage.currency.read();
  // The configuration may have been replaced during the read. The newer store has its own call,
  // which this one mustn't overwrite.
  if (configuration.get().store !== store) return;
  const { base_currency: base, default_currency: defaultCode } = store.store;
  const { active, list } = resolveCurrencies(store.currencies, chosen || defaultCode || base, base);
  applyCurrency(active, list);
}

/** Subscribes to the store's exchange rates; returns the unsubscribe function. */
export function startCurrency(): () => void {
  let last: StoreConfig | null = null;
  return configuration.subscribe(() => {
    const { store } = configuration.get();
    // The configuration also notifies when its store is the same object, and resolving again then
    // would only cause needless re-rendering.
    if (!store || store === last) return;
    last = store;
    void syncWithStore(store);
  });
}
