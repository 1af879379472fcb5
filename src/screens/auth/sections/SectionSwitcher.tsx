/*
 * Decides which overlay, if any, lies above the current route. A view-as request signs in as the
 * customer, and the result is kept above the route check, so it outlasts routes that show no
 * overlay. An active view-as takes precedence over the section menu, and the module with both is
 * loaded only when one of them is due.
 */
import { useEffect, useState } from 'react';

import { ALL_SECTIONS } from '@/config';
import { onSession } from '@/context/session/events';
import { useLazyModule } from '@/ui/data/useLazyModule';
import { useNav } from '@/ui/navigation/nav';

import { useSections } from './useSections';
import { enterViewAs, onViewAs, type ViewAs } from './viewAs';

/**
 * `Overlay` isn't mounted on these routes, so the lookup of allowed sections doesn't run there
 * either.
 */
const NO_SWITCH_ROUTES = [
  'Splash',
  'Onboarding',
  'Login',
  'Register',
  'ForgotPassword',
  'ResetPassword',
  'ForceUpdate',
];

/** Mounted once above all screens: an administrator's section handle, or the view-as banner. */
export function SectionSwitcher() {
  const route = useNav()?.current.name;
  const viewAs = useViewAs();
  if (!route || NO_SWITCH_ROUTES.includes(route)) return null;
  return <Overlay route={route} viewAs={viewAs} />;
}

function Overlay({ route, viewAs }: { route: string; viewAs: ViewAs | null }) {
  const { current, allowed } = useSections(route);
  // A single allowed section leaves nothing to switch to.
  const canSwitch = ALL_SECTIONS && allowed.length > 1;
  const { module: overlays } = useLazyModule(loadOverlays, { enabled: canSwitch || !!viewAs });
  if (!overlays) return null;
  if (viewAs) return <overlays.ViewAsBanner viewAs={viewAs} />;
  return canSwitch && <overlays.SectionMenu current={current} allowed={allowed} />;
}

const loadOverlays = () => import('./overlays');

function useViewAs() {
  const reset = useNav()?.reset;
  const [viewAs, setViewAs] = useState<ViewAs | null>(null);
  useEffect(
    () =>
      onViewAs(async (request) => {
        const entered = await enterViewAs(request);
        // After a failed sign-in the user stays on the present screen, without a banner.
        if (!entered) return;
        setViewAs(entered);
        reset?.('Main');
      }),
    [reset],
  );
  // "Exit" ends the customer's session, and so do signing out and an expired token.
  useEffect(() => onSession('end', () => setViewAs(null)), []);
  return viewAs;
}
