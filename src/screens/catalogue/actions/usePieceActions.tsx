/*
 * Gives a screen of pieces one shared state, the actions built on it and two overlays that read
 * it: a selection bar and a host. It also loads hearts and holds, each only when its feature is
 * on, at mount and again through `useOnReturn`.
 */
import { useEffect, useState } from 'react';

import { featureOn, useBizContext } from '@/context/portal/bizContext';
import { loadPortalHearts } from '@/context/shopping/hearts';
import { useStore } from '@/lib/store';
import { useOnReturn } from '@/ui/data/useOnReturn';
import { useNav } from '@/ui/navigation/nav';

import { ActionHost } from './ActionHost';
import { loadHolds } from './holds';
import { createPieceActionState, pieceActions, type PieceActionsOnPage } from './pieceActions';
import { SelectionBar } from './SelectionBar';

const noop = () => {};

/** The actions and overlays of a screen of pieces. `list` identifies it in analytics events. */
export function usePieceActions(list = 'card'): PieceActionsOnPage {
  const navigate = useNav()?.navigate ?? noop;
  const [context] = useBizContext();
  // Created once and kept while the screen is mounted, so the bar, the host and each rebuilt
  // `actions` object work on the same state.
  const [state] = useState(createPieceActionState);
  const selectedCount = useStore(state.selection).size;
  const actions = pieceActions({ state, list, context, navigate });

  // The effects depend on these flags, not on `context`, so a new context object with the same
  // features triggers no reload.
  const savesOn = featureOn(context, 'wishlist');
  const holdsOn = featureOn(context, 'hold');
  useEffect(() => {
    if (savesOn) void loadPortalHearts();
  }, [savesOn]);
  useEffect(() => {
    if (holdsOn) void loadHolds();
  }, [holdsOn]);
  useOnReturn(() => {
    if (savesOn) void loadPortalHearts();
    if (holdsOn) void loadHolds();
  });

  return {
    actions,
    bar: selectedCount ? <SelectionBar state={state} actions={actions} /> : null,
    host: <ActionHost state={state} />,
    selectedCount,
  };
}
