import { useEffect, useRef, useState } from 'react';

import { heldTokens, loadAllowedSections } from './requests';
import { kindOf, sectionAt } from './sections';

declare global {
  /** The ERP portal's current screen and its listeners, in builds that contain the portal. */
  var __QV_ERP_SCREEN: string | undefined;
  var __QV_ERP_SCREEN_SUBS: ((screen: string) => void)[] | undefined;
}

function onErpScreen(listener: (screen: string) => void) {
  const listeners = (globalThis.__QV_ERP_SCREEN_SUBS ??= []);
  listeners.push(listener);
  return () => {
    const index = listeners.indexOf(listener);
    if (index >= 0) listeners.splice(index, 1);
  };
}

/** The section that a route belongs to, and those that the user may open. */
export function useSections(route: string) {
  const [erpScreen, setErpScreen] = useState(globalThis.__QV_ERP_SCREEN ?? '');
  useEffect(() => onErpScreen(setErpScreen), []);
  const current = sectionAt(route, erpScreen);

  const [allowed, setAllowed] = useState<string[]>([]);
  const loadedFor = useRef('');
  useEffect(() => {
    const held = heldTokens(kindOf(current));
    const key = held[0] ? `${held[0].kind}:${held[0].token}` : '';
    if (key === loadedFor.current) return;
    loadedFor.current = key;
    void loadAllowedSections(held).then((keys) => {
      if (loadedFor.current === key) setAllowed(keys);
    });
  }, [route, current]);

  return { current, allowed };
}
