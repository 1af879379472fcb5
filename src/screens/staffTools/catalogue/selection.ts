/** The pieces ticked for a catalogue, and the formula that prices them. */
import { createStore } from '@/lib/store';
import type { Id } from '@/net/reading';
import { formulaPrices } from '@/screens/counter';
import type { PriceFormula } from '@/screens/scanning';

import type { CataloguePiece } from './findPieces';

interface SelectionState {
  /** By id. `Object.values` lists whole-number ids ascending, then the others as ticked. */
  pieces: Readonly<Record<Id, CataloguePiece>>;
  formula: PriceFormula | null;
  isRepricing: boolean;
}

export function createSelection() {
  const state = createStore<SelectionState>({ pieces: {}, formula: null, isRepricing: false });
  let choiceId = 0;

  /** Prices that arrive after another formula was chosen are dropped. */
  async function price(asked: CataloguePiece[], formula: PriceFormula) {
    const choice = choiceId;
    const ids = asked.filter(({ fromRegister }) => fromRegister).map(({ id }) => id);
    const prices = await formulaPrices(ids, formula.id);
    if (choice !== choiceId) return;
    const pieces = { ...state.get().pieces };
    for (const { id, prezzo } of prices) {
      const piece = pieces[id];
      if (piece?.fromRegister) pieces[id] = { ...piece, price: prezzo, currency: '€' };
    }
    state.patch({ pieces });
  }

  return {
    state,
    /** Returns whether the piece is now selected. */
    toggle(piece: CataloguePiece): boolean {
      const { pieces, formula } = state.get();
      const { [piece.id]: selected, ...others } = pieces;
      state.patch({ pieces: selected ? others : { ...pieces, [piece.id]: piece } });
      if (!selected && formula) void price([piece], formula);
      return !selected;
    },
    clear: () => state.patch({ pieces: {} }),
    /** Choosing none leaves the prices as they are. */
    async chooseFormula(formula: PriceFormula | null) {
      const choice = ++choiceId;
      state.patch({ formula, isRepricing: !!formula });
      if (formula) await price(Object.values(state.get().pieces), formula);
      if (choice === choiceId) state.patch({ isRepricing: false });
    },
  };
}
