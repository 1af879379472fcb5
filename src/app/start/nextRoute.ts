interface Launch {
  mode: string;
  wantsOnboarding: boolean;
  seenOnboarding: boolean;
  loginRequired: boolean;
  isAuthed: boolean;
}

const PORTALS: Record<string, string> = {
  hrms: 'HrmPortal',
  reports: 'ErpPortal',
  rider: 'RiderPortal',
};
export const portalOf = (mode: string) => PORTALS[mode];

/** Where a launch goes once the session is known. */
export function nextRoute(launch: Launch) {
  if (launch.wantsOnboarding && !launch.seenOnboarding) return 'Onboarding';
  const wayIn = launch.loginRequired && !launch.isAuthed ? 'Login' : 'Main';
  return portalOf(launch.mode) ?? wayIn;
}
