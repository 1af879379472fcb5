/** The pieces ticked for a catalogue, and the formula that prices them. */
import { createStore } from '@/lib/store';
import type { Id } from '@/net/reading';
import { createFormulaPrices } from '@/screens/counter';

import type { CataloguePiece } from './findPieces';

/** By id. `Object.values` lists whole-number ids ascending, then the others as ticked. */
type Pieces = Readonly<Record<Id, CataloguePiece>>;

export function createSelection() {
  const state = createStore<Pieces>({});
  const list = () => Object.values(state.get());
  const formulaPrices = createFormulaPrices({
    selected: list,
    onPriced(prices) {
      const pieces = { ...state.get() };
      for (const { id, prezzo } of prices) {
        const piece = pieces[id];
        if (piece?.fromRegister) pieces[id] = { ...piece, price: prezzo, currency: '€' };
      }
      state.set(pieces);
    },
  });

  return {
    state,
    list,
    formulaPrices,
    /** Returns whether the piece is now selected. */
    toggle(piece: CataloguePiece): boolean {
      const { [piece.id]: selected, ...others } = state.get();
      state.set(selected ? others : { ...others, [piece.id]: piece });
      if (!selected) void formulaPrices.price([piece]);
      return !selected;
    },
    clear: () => state.set({}),
  };
}
