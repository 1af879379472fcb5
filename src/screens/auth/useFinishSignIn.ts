import { isNewUser } from '@/context/session/lastUser';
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
    const opener = nav?.stack.findLast(({ name }) => !AUTH_SCREENS.includes(name));
    const form =
      opener?.name === 'SalesDocBuilder' ? opener.params : nav?.stack[0]?.params.orderForm;
    nav?.reset(portal);
    if (!form || isNewUser()) return;
    nav?.navigate('SalesDocBuilder', form as RouteParams['SalesDocBuilder']);
  };
}
