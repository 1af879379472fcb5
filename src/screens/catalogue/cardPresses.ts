import type { PieceActions } from './actions';
import type { PieceRecord } from './piece';

interface Shown {
  it: PieceRecord;
  a: PieceActions;
  /** The address of the picture on the card. */
  picture: string | undefined;
}

type Action = Extract<keyof PieceActions, `on${string}`> &
  Exclude<keyof PieceActions, 'on' | 'onSelectionChange' | 'onOpen'>;

/** What a card's buttons do with the piece that it shows; they stay the same for every piece. */
export function createPresses() {
  let shown: Shown | null = null;
  const on = (action: Action) => () => shown?.a[action]?.(shown.it);
  return {
    show: (next: Shown) => void (shown = next),
    open: () => shown?.a.onOpen(shown.it, shown.picture),
    save: on('onSave'),
    chat: on('onChat'),
    tryOn: on('onTryOn'),
    select: on('onSelect'),
    requestPrice: on('onRequestPrice'),
    hold: on('onHold'),
    release: on('onRelease'),
  };
}
export type Presses = ReturnType<typeof createPresses>;
