import { useEffect } from 'react';

import { whenRestored } from '@/context/start';
import { secretStorage } from '@/net/credentials';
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

const LAUNCH_LINK_KEY = 'qv_switch_link';

/** Android repeats the launch link on reopening from Recents; its ticket has been used by then. */
async function newLaunchLink() {
  const link = await launchLink();
  if (!link || !ticketOf(link)) return null;
  if ((await secretStorage.getItem(LAUNCH_LINK_KEY).catch(() => null)) === link) return null;
  void secretStorage.setItem(LAUNCH_LINK_KEY, link).catch(() => undefined);
  return link;
}

function listenForTickets(reset: NavActions['reset']) {
  let isRedeeming = false;
  const handleLink = async (link: string | null) => {
    const ticket = link && ticketOf(link);
    if (!ticket || isRedeeming) return;
    isRedeeming = true;
    // Restoring the saved session later would replace the ticket's session.
    await whenRestored();
    const route = await signInWithTicket(ticket).finally(() => (isRedeeming = false));
    if (route) reset(route);
  };
  void newLaunchLink().then(handleLink);
  return onLink((link) => void handleLink(link));
}
