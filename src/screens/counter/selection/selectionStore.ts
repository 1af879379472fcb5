import { createStore } from '@/lib/store';
import type { Id } from '@/net/reading';
import { copiesOf, selectionRecord, type Lines } from '@/screens/staffPieces';

import type { PricedPiece } from '../pricing/prices';

/** `price` is what the piece was found at; `priceOf` returns what it costs now. */
export interface CounterItem extends PricedPiece {
  /** A new number each time a piece is selected. */
  selectionId?: number;
}

interface SelectionState {
  /** By id. `Object.values` lists whole-number ids ascending, then the others as selected. */
  pieces: Readonly<Record<Id, CounterItem>>;
  lines: Lines;
  /** What has been submitted for this order and is still being looked up. A word has no code. */
  waiting: readonly { code: string }[];
  /** Codes that were scanned for this order without finding their piece. */
  missed: readonly string[];
}

const EMPTY: SelectionState = { pieces: {}, lines: {}, waiting: [], missed: [] };

export type SelectionStore = ReturnType<typeof createSelection>;

export function createSelection() {
  const state = createStore(EMPTY);
  let selections = 0;
  /** Pieces whose `selectionId` isn't above this belong to an earlier order. */
  let lastOfEarlier = 0;
  return {
    state,
    list: () => Object.values(state.get().pieces),
    has: ({ id }: CounterItem) => state.get().pieces[id] !== undefined,
    add(piece: CounterItem) {
      const { fromRegister, pricedBy } = piece;
      const own = { fromRegister, pricedBy, selectionId: ++selections };
      const record = { ...selectionRecord(piece), ...own };
      state.patch({ pieces: { ...state.get().pieces, [piece.id]: record } });
    },
    /** Its copies come back with the piece, but not those of an earlier order. */
    remove({ id }: CounterItem) {
      const { pieces, lines } = state.get();
      const { [id]: removed, ...others } = pieces;
      const isEarlier = (removed?.selectionId ?? 0) <= lastOfEarlier;
      state.patch({ pieces: others, lines: isEarlier ? { ...lines, [id]: undefined } : lines });
    },
    /** Pieces selected from now on are for another order. Returns a function that undoes this. */
    startOrder() {
      const { pieces, lines } = state.get();
      const earlier = lastOfEarlier;
      lastOfEarlier = selections;
      state.patch({ lines: Object.fromEntries(Object.keys(pieces).map((id) => [id, lines[id]])) });
      return () => void (lastOfEarlier = earlier);
    },
    /** Returns the new number of copies. */
    addCopy(piece: CounterItem) {
      const { lines } = state.get();
      const copies = copiesOf(piece, lines) + 1;
      state.patch({ lines: { ...lines, [piece.id]: { ...lines[piece.id], copies } } });
      return copies;
    },
    /** Removes what went into a document; pieces and copies added since then stay. */
    deduct(saved: readonly CounterItem[], savedLines: Lines) {
      const pieces = { ...state.get().pieces };
      const lines = { ...state.get().lines };
      for (const piece of saved) {
        if (pieces[piece.id]?.selectionId !== piece.selectionId) continue;
        const copies = copiesOf(piece, lines) - copiesOf(piece, savedLines);
        lines[piece.id] = copies > 0 ? { ...lines[piece.id], copies } : undefined;
        if (copies <= 0) delete pieces[piece.id];
      }
      // No document is raised while codes are being looked up, so these are for the next order.
      const { waiting } = state.get();
      state.patch(Object.keys(pieces).length ? { pieces, lines } : { ...EMPTY, waiting });
    },
    /** Returns false if the order has been cleared meanwhile. */
    stopWaiting(scan: { code: string }) {
      const { waiting } = state.get();
      state.patch({ waiting: waiting.filter((other) => other !== scan) });
      return waiting.includes(scan);
    },
    clear: () => state.set(EMPTY),
  };
}
