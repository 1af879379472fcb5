/** Per-piece subscriptions, so that a change re-renders only the affected card. */
import { useSyncExternalStore } from 'react';

import { hearts } from '@/context/shopping/hearts';
import type { PieceRecord } from '@/net/piece';

import { onHoldsChange } from './holds';
import type { PieceActions } from './pieceActions';

/**
 * React compares the snapshots after each change in `hearts`, so a card whose own answer stays the
 * same doesn't render again.
 */
export const useIsSaved = (actions: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(hearts.subscribe, () => actions.isSaved(piece));

export const useIsSelected = (actions: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(actions.onSelectionChange, () => actions.isSelected(piece));

/**
 * `myHold` must return the same object while the hold is unchanged; a fresh one per call would
 * make React render endlessly.
 */
export const useMyHold = (actions: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(onHoldsChange, () => actions.myHold(piece));
