/** The pieces ticked for a catalogue, and the formula that prices them. */
import { createStore, derive } from '@/lib/store';
import type { Id } from '@/net/reading';
import { createFormulaPrices, type PricedPiece } from '@/screens/counter';

/** By id. `Object.values` returns numeric ids in ascending order, then the others as selected. */
type Pieces = Readonly<Record<Id, PricedPiece>>;

export function createSelection() {
  const state = createStore<Pieces>({});
  const list = () => Object.values(state.get());
  const formulaPrices = createFormulaPrices({ selected: derive([state], list) });

  return {
    state,
    list,
    formulaPrices,
    /** Returns whether the piece is now selected. */
    toggle(piece: PricedPiece): boolean {
      const { [piece.id]: selected, ...others } = state.get();
      state.set(selected ? others : { ...others, [piece.id]: piece });
      if (!selected) void formulaPrices.price([piece]);
      return !selected;
    },
    clear: () => state.set({}),
  };
}
