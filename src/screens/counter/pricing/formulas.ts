/** The register's formulas, and the prices of selected pieces under the chosen one. */
import { createStore, derive, type Readable } from '@/lib/store';
import { asList } from '@/net/reading';
import { api } from '@/net/storefront';
import { readFormulaPrice, readFormulas, type PriceFormula } from '@/net/storefront/formulas';
import { createRequestQueue, isLost, requestAll } from '@/net/storefront/requestAll';
import { readRegisterPiece } from '@/screens/staffPieces';
import { failureOf } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';

import {
  priceStateOf,
  withPrices,
  type LoadedPrice,
  type PricedPiece,
  type Prices,
} from './prices';

export const useFormulas = () => useLoad(() => api.hvFormule(), [], readFormulas);

async function loadFormulaPrice({ id }: PricedPiece, formula: PriceFormula) {
  const response = await api.hvPrezzo(id, formula.id);
  const { prezzo, calcolo } = readFormulaPrice(response);
  // A register line without a price would get the item price.
  return { response, found: prezzo ? { price: prezzo, breakdown: calcolo } : null };
}

/** The price that a search without a formula returns. */
async function loadItemPrice({ id, design, item_code, name }: PricedPiece) {
  const response = await api.hvOggettiSearch(design || item_code || name, 30, null, { all: true });
  const row = asList(response.data, readRegisterPiece).find((one) => String(one.id) === String(id));
  return { response, found: row ? { price: row.prezzo_vendita, breakdown: null } : null };
}

export type FormulaPrices = Pick<ReturnType<typeof createFormulaPrices>, 'state' | 'retry'>;

interface Options<Piece> {
  selected: Readable<readonly Piece[]>;
  /** Applied to each price from the register. */
  round?: (price: number) => number;
}

export function createFormulaPrices<Piece extends PricedPiece>({
  selected,
  round = (price) => price,
}: Options<Piece>) {
  const state = createStore<Prices>({ formula: null, loaded: {} });
  /** Counts the choices of a formula, so that prices for an earlier one are dropped. */
  let choice = 0;
  /** Pieces are often ticked faster than their prices arrive. */
  const queue = createRequestQueue();

  function mark(pieces: readonly PricedPiece[], loaded: LoadedPrice | undefined) {
    const marks = Object.fromEntries(pieces.map(({ id }) => [id, loaded]));
    state.patch({ loaded: { ...state.get().loaded, ...marks } });
  }

  const isWaiting = derive([selected, state], () =>
    selected.get().some((piece) => priceStateOf(piece, state.get()) === 'pending'),
  );

  /** Also requests prices that the register didn't have: they may have been entered since. */
  async function loadMissing(pieces: readonly PricedPiece[]) {
    const { formula } = state.get();
    const missing = pieces.filter((piece) => {
      const own = priceStateOf(piece, state.get());
      return own !== 'known' && own !== 'pending';
    });
    if (!missing.length) return;
    const own = choice;
    mark(missing, 'pending');
    const request = async (piece: PricedPiece) => {
      if (own !== choice) return {};
      const load = formula ? loadFormulaPrice(piece, formula) : loadItemPrice(piece);
      const { found, response } = await load;
      if (own === choice && !isLost(response)) {
        if (found) mark([piece], { ...found, price: round(found.price) });
        else mark([piece], failureOf(response) ? 'failed' : 'none');
      }
      return response;
    };
    await requestAll(missing, request, queue);
    if (own !== choice) return;
    const lost = missing.filter(({ id }) => state.get().loaded[id] === 'pending');
    if (lost.length) mark(lost, 'failed');
  }

  const retry = () => loadMissing(selected.get());

  /** For pieces that have just been selected: their price may have changed since. */
  function price(pieces: readonly PricedPiece[]) {
    const { loaded } = state.get();
    mark(
      pieces.filter(({ id }) => typeof loaded[id] === 'object'),
      undefined,
    );
    return loadMissing(pieces);
  }

  const nextChange = () =>
    new Promise<void>((resolve) => {
      const unsubscribe = isWaiting.subscribe(() => {
        unsubscribe();
        resolve();
      });
    });

  /** The selected pieces at their current prices; null while one is missing. */
  function priced(): Piece[] | null {
    const pieces = selected.get();
    const areKnown = pieces.every((piece) => priceStateOf(piece, state.get()) === 'known');
    return areKnown ? withPrices(pieces, state.get()) : null;
  }

  return {
    state,
    retry,
    price,
    priced,
    choose(formula: PriceFormula | null) {
      choice++;
      state.set({ formula, loaded: {} });
      return retry();
    },
    /** Requests missing prices again and waits for all; resolves with what `priced` returns. */
    async complete() {
      void retry();
      // Choosing another formula meanwhile loads all prices again.
      while (isWaiting.get()) await nextChange();
      return priced();
    },
  };
}
