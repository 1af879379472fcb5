/** What a card can do with a piece, and how the piece stands with the customer. */
import type { ReactElement } from 'react';

import type { PieceRecord } from './piece';

/** A hold of this customer on a piece. */
export interface PieceHold {
  stock_id: number;
  status: string;
  until: string;
}

type OnPiece = (piece: PieceRecord) => unknown;

/**
 * One record for all cards of a page; it changes when the portal's switches arrive, not when a
 * piece is saved. A control whose member is missing isn't drawn.
 */
export interface PieceActions {
  /** Whether the portal has this switch on. */
  on: (feature: string) => boolean;
  /** The currency symbol of the customer's prices. */
  sym: string;
  /** While drawing take `useIsSaved`, `useIsSelected` and `useMyHold`, which redraw on a change. */
  isSaved: (piece: PieceRecord) => boolean;
  isSelected: (piece: PieceRecord) => boolean;
  myHold: (piece: PieceRecord) => PieceHold | null;
  /** Called after any piece was saved, selected, held or let go. */
  onMarks: (listener: () => void) => () => void;

  onOpen: OnPiece;
  onSave?: OnPiece;
  onChat?: OnPiece;
  onTryOn?: OnPiece;
  onSelect?: OnPiece;
  onRequestPrice?: OnPiece;
  onHold?: OnPiece;
  onRelease?: OnPiece;
}

export interface PieceActionsOnPage {
  actions: PieceActions;
  /** The bar of the selected pieces; null while there are none. Drawn over the list. */
  bar: ReactElement | null;
  /** The note about a saved piece, the quotation sheet and the try-on. Drawn last. */
  host: ReactElement;
  selectedCount: number;
}
