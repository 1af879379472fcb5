import { wasHandedOver } from '@/context/session/lastUser';
import { useNav } from '@/ui/navigation/nav';
import type { RouteName } from '@/ui/navigation/routeTypes';

const AUTH_SCREENS = ['Login', 'Signup', 'Forgot'];

/**
 * After signing in: back to the page that asked for it, else to the role's portal. A page may still
 * show what somebody else saw there before their session expired.
 */
export function useFinishSignIn() {
  const nav = useNav();
  return (portal: RouteName) => {
    const stack = nav?.stack ?? [];
    const page = stack.findLastIndex(({ name }) => !AUTH_SCREENS.includes(name));
    if (portal !== 'Main' || page < 0 || wasHandedOver()) return nav?.reset(portal);
    for (let above = stack.length - 1; above > page; above--) nav?.goBack();
  };
}
