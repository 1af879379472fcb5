/** Register mode: the chosen formula, the prices that came from it, and the document currency. */
import { createStore } from '@/lib/store';
import { asList, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import {
  r100,
  readRegisterCurrency,
  type PriceBreakdown,
  type PriceFormula,
  type RegisterCurrency,
} from '@/screens/scanning';

import { formulaPrices } from './formulas';
import type { CounterItem, SelectionStore } from '../selection/selectionStore';

export interface PricingState {
  formula: PriceFormula | null;
  isRepricing: boolean;
  /** By piece id; they outlive the piece's removal from the selection. */
  breakdowns: Readonly<Record<Id, PriceBreakdown | null>>;
  currencies: RegisterCurrency[];
  currency: RegisterCurrency | null;
  typedRate: string;
}

export const rateOf = (typedRate: string) => (Number(typedRate) > 0 ? Number(typedRate) : 1);
export const symbolOf = (currency: RegisterCurrency | null) => currency?.simbolo || '€';

export type PricingStore = ReturnType<typeof createPricing>;

export function createPricing(selection: SelectionStore) {
  const state = createStore<PricingState>({
    formula: null,
    isRepricing: false,
    breakdowns: {},
    currencies: [],
    currency: null,
    typedRate: '1',
  });
  /** What the breakdown sheet shows; it stays while the sheet slides away. */
  const sheet = createStore<{ isOpen: boolean; name: string; breakdown: PriceBreakdown | null }>({
    isOpen: false,
    name: '',
    breakdown: null,
  });
  let repricing = 0;

  /** Prices that arrive after another formula was chosen are dropped. */
  async function price(formulaId: Id, pieces: readonly CounterItem[]) {
    const ids = pieces.filter(({ fromRegister }) => fromRegister).map(({ id }) => id);
    const prices = await formulaPrices(ids, formulaId);
    const { formula, breakdowns } = state.get();
    if (formula?.id !== formulaId || !prices.length) return;
    selection.setPrices(prices.map(({ id, prezzo }) => ({ id, price: r100(prezzo) })));
    const arrived = Object.fromEntries(prices.map(({ id, calcolo }) => [id, calcolo]));
    state.patch({ breakdowns: { ...breakdowns, ...arrived } });
  }

  async function repriceAll(formulaId: Id | undefined, pieces: readonly CounterItem[]) {
    const own = ++repricing;
    if (formulaId !== undefined && pieces.length) {
      state.patch({ isRepricing: true });
      await price(formulaId, pieces);
    }
    if (own === repricing) state.patch({ isRepricing: false });
  }

  return {
    state,
    sheet,
    async priceNew(piece: CounterItem) {
      const { formula } = state.get();
      if (formula) await price(formula.id, [piece]);
    },
    /** Without a formula, the prices that one gave stay. */
    chooseFormula(formula: PriceFormula | null) {
      state.patch({ formula });
      return repriceAll(formula?.id, selection.list());
    },
    clearBreakdowns: () => state.patch({ breakdowns: {} }),
    showBreakdown: (name: string, breakdown: PriceBreakdown) =>
      sheet.set({ isOpen: true, name, breakdown }),

    async loadCurrencies() {
      const response = await api.hvValute();
      if (!Array.isArray(response.data)) return;
      const currencies = asList(response.data, readRegisterCurrency);
      const preset = readRegisterCurrency(response.default);
      const currency =
        currencies.find(({ id }) => preset && String(id) === String(preset.id)) ??
        preset ??
        currencies.find(({ predefinita }) => predefinita) ??
        currencies[0] ??
        null;
      state.patch({ currencies, currency, typedRate: '1' });
    },
    chooseCurrency: (currency: RegisterCurrency) =>
      state.patch({ currency, ...(currency.predefinita && { typedRate: '1' }) }),
    // Many keyboards have a comma as their decimal key.
    typeRate: (text: string) =>
      state.patch({ typedRate: text.replace(/,/g, '.').replace(/[^\d.]/g, '') }),
  };
}
