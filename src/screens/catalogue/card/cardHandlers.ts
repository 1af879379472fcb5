/*
 * Creates a card's press handlers once and looks up the piece and its actions only at the time of
 * the press, so `update` has to run first and again whenever either changes.
 */
import type { PieceRecord } from '@/net/piece';

import type { PieceActions } from '../actions/pieceActions';

interface CardState {
  it: PieceRecord;
  a: PieceActions;
}

type Action = Extract<keyof PieceActions, `on${string}`> &
  Exclude<keyof PieceActions, 'on' | 'onSelectionChange' | 'onOpen'>;

/** Press handlers that keep their identity when a card is recycled for another piece. */
export function createCardHandlers() {
  let current: CardState | null = null;
  // Does nothing before the first `update` or when the action is missing.
  const on = (action: Action) => () => current?.a[action]?.(current.it);
  return {
    update: (next: CardState) => void (current = next),
    open: () => current?.a.onOpen(current.it),
    save: on('onSave'),
    chat: on('onChat'),
    tryOn: on('onTryOn'),
    select: on('onSelect'),
    requestPrice: on('onRequestPrice'),
    hold: on('onHold'),
    release: on('onRelease'),
  };
}
export type CardHandlers = ReturnType<typeof createCardHandlers>;
