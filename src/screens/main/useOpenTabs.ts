import { useState } from 'react';

import type { TabSwitch } from '@/ui/navigation/tabSwitch';

import { tabsForParams, showTab, type MainParams } from './openTabs';

/** The main screen's tab state, driven by its route params. */
export function useOpenTabs(routeParams: MainParams) {
  const [tabs, setTabs] = useState(() => tabsForParams(routeParams));
  const [request, setRequest] = useState(routeParams._tabReq);
  if (routeParams._tabReq && routeParams._tabReq !== request) {
    setRequest(routeParams._tabReq);
    if (routeParams.tab) setTabs(tabsForParams(routeParams, tabs));
  }
  const switchTab: TabSwitch = (key, params = {}) =>
    setTabs((current) => showTab(current, key, params));
  return {
    tabs,
    /** For dock presses: keeps the current params. */
    select: (key: string) => setTabs((current) => showTab(current, key)),
    switchTab,
    goHome: () => switchTab('home'),
  };
}
