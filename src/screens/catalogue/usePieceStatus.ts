/** How one piece stands with the customer. A change redraws only what shows it. */
import { useSyncExternalStore } from 'react';

import { onSavedChange } from '@/context/shopping/wishlist';

import type { PieceActions } from './actions';
import { onHoldsChange } from './holds';
import type { PieceRecord } from './piece';

export const useIsSaved = (a: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(onSavedChange, () => a.isSaved(piece));

export const useIsSelected = (a: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(a.onSelectionChange, () => a.isSelected(piece));

export const useMyHold = (a: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(onHoldsChange, () => a.myHold(piece));
