import { useEffect } from 'react';

import { launchLink, onLink } from '@/platform/links';
import { useNav, type NavActions } from '@/ui/navigation/nav';

import { ticketOf } from './pairs';
import { signInWithTicket } from './redeem';

/** Signs in with the ticket of a link from the paired app, at launch or while running. */
export function AppSwitchListener() {
  const reset = useNav()?.reset;
  useEffect(() => reset && listenForTickets(reset), [reset]);
  return null;
}

function listenForTickets(reset: NavActions['reset']) {
  let isRedeeming = false;
  const handleLink = async (link: string | null) => {
    const ticket = link && ticketOf(link);
    if (!ticket || isRedeeming) return;
    isRedeeming = true;
    const route = await signInWithTicket(ticket).finally(() => (isRedeeming = false));
    if (route) reset(route);
  };
  void launchLink().then(handleLink);
  return onLink((link) => void handleLink(link));
}
