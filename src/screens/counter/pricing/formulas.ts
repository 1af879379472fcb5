/** The register's formulas, and what selected pieces cost under the chosen one. */
import { createStore } from '@/lib/store';
import type { Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { createRequestQueue, requestAll } from '@/net/storefront/requestAll';
import {
  readFormulaPrice,
  readFormulas,
  type PriceBreakdown,
  type PriceFormula,
} from '@/screens/scanning';
import { failureOf } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

export const useFormulas = () => useLoad(() => api.hvFormule(), [], readFormulas);

interface PricedPiece {
  id: Id;
  /** In the register's default currency, not rounded. */
  prezzo: number;
  calcolo: PriceBreakdown | null;
}

interface Selection {
  selected: () => readonly { id: Id; fromRegister: boolean }[];
  /** Not called for pieces to which the register gives no price; they keep theirs. */
  onPriced: (prices: PricedPiece[]) => void;
}

export type FormulaPrices = ReturnType<typeof createFormulaPrices>;

export function createFormulaPrices({ selected, onPriced }: Selection) {
  const state = createStore({
    formula: null as PriceFormula | null,
    /** Pieces, selected or not, that still show another price than the formula's. */
    missing: {} as Readonly<Record<Id, 'pending' | 'failed' | undefined>>,
  });
  /** Prices that arrive after another choice are dropped. */
  let choice = 0;
  /** Pieces are often ticked faster than their prices arrive. */
  const queue = createRequestQueue();

  const selectedWith = (status: 'pending' | 'failed') =>
    selected().filter(({ id }) => state.get().missing[id] === status);

  const mark = (marks: Record<Id, 'pending' | 'failed' | undefined>) =>
    state.patch({ missing: { ...state.get().missing, ...marks } });

  async function price(pieces: ReturnType<Selection['selected']>) {
    const { formula } = state.get();
    const ids = pieces.filter(({ fromRegister }) => fromRegister).map(({ id }) => id);
    if (!formula || !ids.length) return;
    const own = choice;
    mark(Object.fromEntries(ids.map((id) => [id, 'pending'])));
    const request = async (id: Id) => (own === choice ? api.hvPrezzo(id, formula.id) : {});
    const responses = await requestAll(ids, request, queue);
    if (own !== choice) return;
    const prices: PricedPiece[] = [];
    const marks: Parameters<typeof mark>[0] = {};
    ids.forEach((id, index) => {
      const response = responses[index]!;
      const { prezzo, calcolo } = readFormulaPrice(response);
      if (prezzo !== null) prices.push({ id, prezzo, calcolo });
      marks[id] = prezzo === null && failureOf(response) ? 'failed' : undefined;
    });
    if (prices.length) onPriced(prices);
    mark(marks);
  }

  const retry = () => price(selectedWith('failed'));

  const nextChange = () =>
    new Promise<void>((resolve) => {
      const unsubscribe = state.subscribe(() => {
        unsubscribe();
        resolve();
      });
    });

  return {
    state,
    retry,
    /** For pieces that have just been selected. */
    price,
    /** Choosing none leaves the prices as they are. */
    choose(formula: PriceFormula | null) {
      choice++;
      state.set({ formula, missing: {} });
      return price(selected());
    },
    isComplete: () => !selectedWith('pending').length && !selectedWith('failed').length,
    /** Requests failed prices again and waits for all; resolves to whether they have arrived. */
    async complete() {
      void retry();
      // Another formula, chosen meanwhile, starts all over.
      while (selectedWith('pending').length) await nextChange();
      return !selectedWith('failed').length;
    },
  };
}
