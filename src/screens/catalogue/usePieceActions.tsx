/*
 * Gives a page one state object for its piece actions and returns the actions, a selection bar and
 * a host element that share it. It also starts loading the saved pieces and the holds, each when
 * its feature is on.
 */
import { useEffect, useState } from 'react';

import { useStore } from '@/lib/store';
import { featureOn, useBizContext } from '@/screens/business';
import { useNav } from '@/ui/navigation/nav';

import { ActionHost } from './ActionHost';
import { createPieceActionState, pieceActions, type PieceActionsOnPage } from './actions';
import { loadHolds } from './holds';
import { loadSaved } from './saves';
import { SelectionBar } from './SelectionBar';

const nowhere = () => {};

/** Everything that a page of pieces can do with them. `list` names the page in usage events. */
export function usePieceActions(list = 'card'): PieceActionsOnPage {
  const navigate = useNav()?.navigate ?? nowhere;
  const [context] = useBizContext();
  // Kept in state, so that the subscription below and both elements see the same object on every
  // render.
  const [desk] = useState(createPieceActionState);
  const selectedCount = useStore(desk.selection).size;
  const actions = pieceActions({ desk, list, context, navigate });

  // Nothing is loaded while the context is still null.
  const isKnown = context !== null;
  const savesOn = featureOn(context, 'wishlist');
  const holdsOn = featureOn(context, 'hold');
  useEffect(() => {
    if (isKnown && savesOn) void loadSaved();
  }, [isKnown, savesOn]);
  useEffect(() => {
    if (isKnown && holdsOn) void loadHolds();
  }, [isKnown, holdsOn]);

  return {
    actions,
    bar: selectedCount ? <SelectionBar desk={desk} actions={actions} /> : null,
    host: <ActionHost desk={desk} />,
    selectedCount,
  };
}
