import { APP_MODE } from '@/config';
import type { ConfigValue, SessionValue } from '@/context/types';
import type { RouteName } from '@/ui/navigation/routeTypes';

interface Launch {
  mode: string;
  wantsOnboarding: boolean;
  seenOnboarding: boolean;
  loginRequired: boolean;
  isAuthed: boolean;
}

const PORTALS: Record<string, RouteName> = {
  hrms: 'HrmPortal',
  reports: 'ErpPortal',
  rider: 'RiderPortal',
};
export const portalOf = (mode: string) => PORTALS[mode];

/** Where a launch goes once the session is known. */
export function nextRoute(launch: Launch): RouteName {
  if (launch.wantsOnboarding && !launch.seenOnboarding) return 'Onboarding';
  const wayIn = launch.loginRequired && !launch.isAuthed ? 'Login' : 'Main';
  return portalOf(launch.mode) ?? wayIn;
}

/** The same, as the app's state stands now. */
export const launchRoute = (
  { config, isEnabled }: Pick<ConfigValue, 'config' | 'isEnabled'>,
  { isAuthed, seenOnboarding }: Pick<SessionValue, 'isAuthed' | 'seenOnboarding'>,
) =>
  nextRoute({
    mode: APP_MODE,
    wantsOnboarding: !('onboarding' in config.modules) || isEnabled('onboarding'),
    seenOnboarding,
    loginRequired: config.app.login_required,
    isAuthed,
  });
