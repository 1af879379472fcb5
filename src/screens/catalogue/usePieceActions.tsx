import { useSyncExternalStore } from 'react';

import { featureOn, useBizContext } from '@/screens/business';
import { useNav } from '@/ui/nav';

import type { PieceActions, PieceActionsOnPage } from './actions';
import type { PieceRecord } from './piece';

/** Everything that a page of pieces can do with them. `list` names the page in usage events. */
export function usePieceActions(_list = 'card'): PieceActionsOnPage {
  const nav = useNav();
  const [context] = useBizContext();
  const actions: PieceActions = {
    on: (feature) => featureOn(context, feature),
    sym: context?.currency.symbol || '$',
    isSaved: () => false,
    isSelected: () => false,
    myHold: () => null,
    onMarks: () => () => {},
    onOpen: ({ id }) => nav?.navigate('Product', { id }),
  };
  return { actions, bar: null, host: <></>, selectedCount: 0 };
}

export const useIsSaved = (a: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(a.onMarks, () => a.isSaved(piece));
export const useIsSelected = (a: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(a.onMarks, () => a.isSelected(piece));
export const useMyHold = (a: PieceActions, piece: PieceRecord) =>
  useSyncExternalStore(a.onMarks, () => a.myHold(piece));
