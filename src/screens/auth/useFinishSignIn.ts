import { isNewUser } from '@/context/session/lastUser';
import { asRecord } from '@/net/reading';
import { useNav } from '@/ui/navigation/nav';
import type { RouteName, RouteParams } from '@/ui/navigation/routeTypes';

const AUTH_SCREENS = ['Login', 'Signup', 'Forgot'];

/**
 * After signing in: resets the stack to the role's portal. An order form that asked for the sign-in
 * opens again above it, unless it is somebody else's.
 */
export function useFinishSignIn() {
  const nav = useNav();
  return (portal: RouteName) => {
    const opener =
      nav?.stack.findLast(({ name }) => !AUTH_SCREENS.includes(name)) ??
      asRecord(nav?.stack[0]?.params.opener);
    nav?.reset(portal);
    if (opener.name !== 'SalesDocBuilder' || isNewUser()) return;
    nav?.navigate('SalesDocBuilder', opener.params as RouteParams['SalesDocBuilder']);
  };
}
