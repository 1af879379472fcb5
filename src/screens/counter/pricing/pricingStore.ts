/** Register mode: prices by formula, their breakdowns, and the document currency. */
import { createStore, derive } from '@/lib/store';
import { typedDecimal } from '@/lib/text';
import { asList } from '@/net/reading';
import { api } from '@/net/storefront';
import {
  readRegisterCurrency,
  type PriceBreakdown,
  type RegisterCurrency,
} from '@/net/storefront/formulas';
import { r100 } from '@/screens/staffPieces';
import { failureOf } from '@/ui/data/unwrap';

import { createFormulaPrices } from './formulas';
import type { SelectionStore } from '../selection/selectionStore';

export interface PricingState {
  currencies: RegisterCurrency[];
  /** The failure's message, if the currencies couldn't be loaded. */
  currencyError: string | null;
  currency: RegisterCurrency | null;
  typedRate: string;
}

export const rateOf = (typedRate: string) => (Number(typedRate) > 0 ? Number(typedRate) : 1);
export const symbolOf = (currency: RegisterCurrency | null) => currency?.simbolo || '€';

export type PricingStore = ReturnType<typeof createPricing>;

export function createPricing(selection: SelectionStore) {
  const state = createStore<PricingState>({
    currencies: [],
    currencyError: null,
    currency: null,
    typedRate: '1',
  });
  /** The typed rates, by currency id. One used for another currency would misprice a document. */
  const rates = new Map<string, string>();
  /** What the breakdown sheet shows; it stays while the sheet slides away. */
  const sheet = createStore<{ isOpen: boolean; name: string; breakdown: PriceBreakdown | null }>({
    isOpen: false,
    name: '',
    breakdown: null,
  });
  const formulaPrices = createFormulaPrices({
    selected: derive([selection.state], selection.list),
    round: r100,
  });

  return {
    state,
    sheet,
    formulaPrices,
    clearBreakdowns: () => formulaPrices.state.patch({ loaded: {} }),
    showBreakdown: (name: string, breakdown: PriceBreakdown) =>
      sheet.set({ isOpen: true, name, breakdown }),

    async loadCurrencies() {
      const response = await api.hvValute();
      // Requests can overlap, and a late response mustn't undo a choice.
      if (state.get().currencies.length) return;
      const currencyError = failureOf(response);
      if (!Array.isArray(response.data)) return state.patch({ currencyError });
      const currencies = asList(response.data, readRegisterCurrency);
      const preset = readRegisterCurrency(response.default);
      const currency =
        currencies.find(({ id }) => preset && String(id) === String(preset.id)) ??
        preset ??
        currencies.find(({ predefinita }) => predefinita) ??
        currencies[0] ??
        null;
      state.patch({ currencies, currencyError, currency, typedRate: '1' });
    },
    chooseCurrency: (currency: RegisterCurrency) =>
      state.patch({ currency, typedRate: rates.get(String(currency.id)) ?? '1' }),
    typeRate(text: string) {
      const { currency } = state.get();
      const typedRate = typedDecimal(text);
      if (currency) rates.set(String(currency.id), typedRate);
      state.patch({ typedRate });
    },
  };
}
