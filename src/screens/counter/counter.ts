/** The counter's state: a store for each concern, so that a change renders only what shows it. */
import { createContext, use } from 'react';

import { createStore, useStore } from '@/lib/store';
import type { PriceFormula } from '@/net/storefront/formulas';

import { createCustomers } from './customers/customerStore';
import { createFlash } from './flash/flashStore';
import { createGeneration } from './generate/generateStore';
import { createPricing } from './pricing/pricingStore';
import { createSearch } from './search/searchStore';
import { createSubmissions } from './search/submissions';
import { createSelection, type CounterItem } from './selection/selectionStore';

/** Where pieces, customers and documents are kept: the outside stock register or the storefront. */
export type CounterMode = 'register' | 'storefront';

export type Counter = ReturnType<typeof createCounter>;

/**
 * Search, customers and generation get functions or whole stores, not copies of values, so they
 * read the current mode and formula when they need them.
 */
export function createCounter(initialMode: CounterMode) {
  const mode = createStore(initialMode);
  const isRegister = () => mode.get() === 'register';

  const messages = createFlash();
  const { flash } = messages;
  const selection = createSelection();
  const pricing = createPricing(selection);
  // Passing a getter for the formula id lets a search started after a formula change read the new
  // id.
  const search = createSearch(isRegister, () => pricing.formulaPrices.state.get().formula?.id);
  const customers = createCustomers(isRegister, flash);
  const generation = createGeneration({ isRegister, selection, pricing, customers, messages });
  const labelPiece = createStore<CounterItem | null>(null);
  /** Which of the controls' sheets are open. Turning the phone remounts the controls. */
  const sheets = createStore({ scanner: false, filters: false, formula: false, currency: false });

  // A selected piece is removed and nothing is priced. Another piece is added first, then priced
  // alone, without waiting for the price.
  function toggle(piece: CounterItem) {
    if (selection.has(piece)) return selection.remove(piece);
    selection.add(piece);
    void pricing.formulaPrices.price([piece]);
  }

  // The choice comes before the repeated search, because search reads the formula id from the
  // pricing state.
  function chooseFormula(formula: PriceFormula | null) {
    void pricing.formulaPrices.choose(formula);
    search.repeat();
  }

  return {
    messages,
    selection,
    pricing,
    search,
    submissions: createSubmissions({ search, selection, toggle, flash }),
    customers,
    generation,
    labelPiece,
    sheets,
    mode,
    isRegister,
    flash,
    toggle,
    chooseFormula,
    openLabel: (piece: CounterItem) => labelPiece.set(piece),
    setMode(next: CounterMode) {
      // Setting the current mode again must not empty the selection or drop the formula.
      if (next === mode.get()) return;
      // This comes before the search restarts, since `isRegister` reads the mode at the time of
      // the call.
      mode.set(next);
      // The other source has other ids and prices.
      if (selection.list().length) flash('The counter has other stock now. Please scan again.');
      // Clearing has to follow the check above, which would otherwise find an empty list and show
      // no message.
      selection.clear();
      void pricing.formulaPrices.choose(null);
      search.restart();
    },
  };
}

export const CounterContext = createContext<Counter | null>(null);

export function useCounter(): Counter {
  // The context's default is null, so a component outside the provider fails here with a clear
  // message.
  const counter = use(CounterContext);
  if (!counter) throw new Error('useCounter needs the exhibition counter around it.');
  return counter;
}

/**
 * Subscribes to the mode, so the component renders again when it changes; calling `isRegister` on
 * the counter only reads it.
 */
export const useIsRegister = () => useStore(useCounter().mode) === 'register';
