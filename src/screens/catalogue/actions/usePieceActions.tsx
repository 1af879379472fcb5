import { useEffect, useState } from 'react';

import { useSession } from '@/context/app';
import { useStore } from '@/lib/store';
import { featureOn, useBizContext, useIsTrade, type BizContext } from '@/screens/business';
import { useOnReturn } from '@/ui/data/useOnReturn';
import { useNav } from '@/ui/navigation/nav';

import { ActionHost } from './ActionHost';
import { loadHolds } from './holds';
import { createPieceActionState, pieceActions, type PieceActionsOnPage } from './pieceActions';
import { loadSaved } from './saves';
import { SelectionBar } from './SelectionBar';

const noop = () => {};

const NO_PORTAL: BizContext = {
  ok: false,
  role: '',
  hasLedger: false,
  currency: { code: '', symbol: '' },
  closed: true,
  features: {},
};

/** Private customers may ask for prices, but holds and orders are for the trade. */
const forPrivate = (portal: BizContext | null): BizContext => ({
  ...NO_PORTAL,
  ...portal,
  features: { ...portal?.features, hold: false, purchase_order: false },
});

/** The actions and overlays of a screen of pieces. `list` identifies it in analytics events. */
export function usePieceActions(list = 'card'): PieceActionsOnPage {
  const navigate = useNav()?.navigate ?? noop;
  const [portal] = useBizContext();
  const isTrade = useIsTrade();
  const { isAuthed } = useSession();
  // Visitors are offered what trade customers are, and asked to sign in.
  const context = isTrade || !isAuthed ? portal : forPrivate(portal);
  const [state] = useState(createPieceActionState);
  const selectedCount = useStore(state.selection).size;
  const actions = pieceActions({ state, list, context, navigate });

  const hasContext = context !== null;
  const savesOn = featureOn(context, 'wishlist');
  const holdsOn = featureOn(context, 'hold');
  useEffect(() => {
    if (hasContext && savesOn) void loadSaved();
  }, [hasContext, savesOn]);
  useEffect(() => {
    if (hasContext && holdsOn) void loadHolds();
  }, [hasContext, holdsOn]);
  useOnReturn(() => {
    if (savesOn) void loadSaved();
    if (holdsOn) void loadHolds();
  });

  return {
    actions,
    bar: selectedCount ? <SelectionBar state={state} actions={actions} /> : null,
    host: <ActionHost state={state} />,
    selectedCount,
  };
}
