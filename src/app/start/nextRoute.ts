/*
 * Decides where a launch goes. `startPortal` picks a portal that needs no splash screen, while
 * `launchRoute` condenses config and session into a `LaunchState` for `nextRoute`. The functions
 * keep no state, so they can be called on every render.
 */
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
/**
 * Undefined for a mode without an entry, although the type doesn't say so; callers need a `??`
 * fallback.
 */
export const portalOf = (mode: string) => PORTALS[mode];

/**
 * The order is the priority: with `?rider=1&erp=1`, `erp` is found first.
 */
const QUERY_PORTALS = [
  ['workplace', 'HrmPortal'],
  ['erp', 'ErpPortal'],
  ['rider', 'RiderPortal'],
  ['onboarding', 'OnboardingPortal'],
] as const;

/** The portal that opens without the splash screen: by the app mode, else by the web page's URL. */
export function startPortal(
  mode: string,
  page?: { hostname?: string; search?: string },
): RouteName | undefined {
  if (mode === 'rider') return 'RiderPortal';
  if (mode === 'onboarding') return 'OnboardingPortal';
  if (!page) return undefined;
  const query = new URLSearchParams(page.search ?? '');
  const asked = QUERY_PORTALS.find(([name]) => query.get(name) === '1');
  // A query parameter beats the hostname.
  return asked?.[1] ?? (page.hostname?.startsWith('hrms.') ? 'HrmPortal' : undefined);
}

/** The first route once the session is known. */
export function nextRoute(launch: LaunchState): RouteName {
  // Comes before portals and login, so even a signed-in user sees the introduction first.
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
