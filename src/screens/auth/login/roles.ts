/*
 * Describes the kinds of account that a user can sign in as and works out which of them a build
 * offers. Each role carries its own texts and the route to open afterwards, so the screen and the
 * sign-in hook can read these from the role. The app's mode narrows the list, and a requested role
 * may set the starting choice.
 */
import type { IconName } from '@/ui/Icon';
import type { RouteName } from '@/ui/navigation/routeTypes';

/**
 * RoleSwitch builds a translation key from this, such as role_hrm, and passwordLogin picks the
 * server by it, so a renamed key affects both.
 */
export type RoleKey = 'customer' | 'hrm' | 'admin' | 'rider' | 'onboarding';

export interface LoginRole {
  key: RoleKey;
  label: string;
  icon: IconName;
  title: string;
  sub: string;
  /** The route that a sign-in leads to. */
  portal: RouteName;
  /**
   * Looked up first, with title and sub as the fallback texts.
   */
  titleKey: string;
  subKey: string;
  /** Shown below the button, for users who picked the wrong role. */
  note?: string;
}

/**
 * The order matters: RoleSwitch shows the roles in it, and the first entry is the default when all
 * are offered.
 */
export const LOGIN_ROLES: readonly LoginRole[] = [
  {
    key: 'customer',
    label: 'Customer',
    icon: 'person-outline',
    title: 'Welcome Back',
    sub: 'Login to your account',
    portal: 'Main',
    titleKey: 'welcome_back',
    subKey: 'login_to_account',
  },
  {
    key: 'hrm',
    label: 'Workplace',
    icon: 'briefcase-outline',
    title: 'Workplace Login',
    sub: 'Sign in with your HRMS account',
    portal: 'HrmPortal',
    titleKey: 'workplace_login',
    subKey: 'workplace_sub',
    note: 'Use your HRMS (employee) credentials. New here? Switch to Customer to create a shopping account.',
  },
  {
    key: 'admin',
    label: 'Admin',
    icon: 'stats-chart-outline',
    title: 'Admin · ERP',
    sub: 'Sign in to the Business Suite',
    portal: 'ErpPortal',
    titleKey: 'admin_erp',
    subKey: 'admin_sub',
    note: 'Admin sign-in opens the ERP Business Suite. Only administrator accounts are allowed.',
  },
  {
    key: 'rider',
    label: 'Rider',
    icon: 'bicycle-outline',
    title: 'Rider Login',
    sub: 'Delivery partner sign-in',
    portal: 'RiderPortal',
    titleKey: 'rider_login',
    subKey: 'rider_sub',
    note: 'Delivery partners sign in with their phone number inside the Rider portal — tap “Sign in to Rider” to continue.',
  },
  {
    key: 'onboarding',
    label: 'Onboarding',
    icon: 'storefront-outline',
    title: 'Onboarding Login',
    sub: 'Business admin sign-in',
    portal: 'OnboardingPortal',
    titleKey: 'onboarding_login',
    subKey: 'onboarding_sub',
    note: 'Business admins sign in with their onboarding account inside the Onboarding portal — tap “Sign in to Onboarding” to continue.',
  },
];

/**
 * Mode names can differ from role keys: hrms gives hrm and reports gives admin. A mode that isn't
 * listed offers all the roles.
 */
const FORCED: Partial<Record<string, RoleKey>> = {
  storefront: 'customer',
  hrms: 'hrm',
  reports: 'admin',
  rider: 'rider',
  onboarding: 'onboarding',
};

/** The roles that this build offers, and the one selected at first. */
export function rolesFor(mode: string, requestedRole?: string) {
  // For an unlisted mode the lookup gives undefined, which equals no key, so the filter returns an
  // empty list.
  const forced = LOGIN_ROLES.filter(({ key }) => key === FORCED[mode]);
  const roles = forced.length ? forced : LOGIN_ROLES;
  // The cast holds because the list is never empty: forced is used only when it has an entry.
  const first = (roles.find(({ key }) => key === requestedRole) ?? roles[0]) as LoginRole;
  return { roles, first };
}
