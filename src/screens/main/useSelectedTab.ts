/*
 * Holds the selected tab and its params, set first from the route and then by switches or by new
 * route requests.
 */
import { useState } from 'react';

import { asNumber, asText } from '@/net/reading';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import type { TabSwitch } from '@/ui/navigation/tabSwitch';

import { routeKey, tabForParams } from './selectedTab';

/** The main screen's tab state, driven by its route params. */
export function useSelectedTab(routeParams: ScreenProps<'Main'>) {
  const [tab, setTab] = useState(() => tabForParams(routeParams));
  const request = asNumber(routeParams._tabReq);
  const [lastRequest, setLastRequest] = useState(request);
  // State is set during render, so storing the request is what ends the repetition. A repeated
  // request number changes nothing, and a new one without a tab keeps the current tab.
  if (request && request !== lastRequest) {
    setLastRequest(request);
    if (asText(routeParams.tab)) setTab(tabForParams(routeParams));
  }
  // Omitted params clear the previous ones, unlike in `select`.
  const switchTab: TabSwitch = (key, params = {}) => setTab({ key: routeKey(key), params });
  return {
    tab,
    /** For dock presses: keeps the current params. */
    select: (key: string) => setTab(({ params }) => ({ key: routeKey(key), params })),
    switchTab,
    goHome: () => switchTab('home'),
  };
}
