import { APP_MODE } from '@/config';
import type { ConfigValue, SessionValue } from '@/context/types';
import type { RouteName } from '@/ui/navigation/routeTypes';

interface LaunchState {
  mode: string;
  onboardingEnabled: boolean;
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

/** The first route once the session is known. */
export function nextRoute(launch: LaunchState): RouteName {
  if (launch.onboardingEnabled && !launch.seenOnboarding) return 'Onboarding';
  const storefrontRoute = launch.loginRequired && !launch.isAuthed ? 'Login' : 'Main';
  return portalOf(launch.mode) ?? storefrontRoute;
}

/** `nextRoute` for the current config and session. */
export const launchRoute = (
  { config, isEnabled }: Pick<ConfigValue, 'config' | 'isEnabled'>,
  { isAuthed, seenOnboarding }: Pick<SessionValue, 'isAuthed' | 'seenOnboarding'>,
) =>
  nextRoute({
    mode: APP_MODE,
    onboardingEnabled: !('onboarding' in config.modules) || isEnabled('onboarding'),
    seenOnboarding,
    loginRequired: config.app.login_required,
    isAuthed,
  });
