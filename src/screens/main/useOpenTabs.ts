import { useState } from 'react';

import type { TabSwitch } from '@/ui/navigation/tabSwitch';

import { askedTab, showTab, type MainParams } from './openTabs';

/** The tabs of one main screen, from its route's params on. */
export function useOpenTabs(asked: MainParams) {
  const [tabs, setTabs] = useState(() => askedTab(asked));
  const [request, setRequest] = useState(asked._tabReq);
  if (asked._tabReq && asked._tabReq !== request) {
    setRequest(asked._tabReq);
    if (asked.tab) setTabs(askedTab(asked, tabs));
  }
  const switchTab: TabSwitch = (key, params = {}) => setTabs((now) => showTab(now, key, params));
  return {
    tabs,
    /** What a touch of the dock does: the tab comes back as it was left. */
    select: (key: string) => setTabs((now) => showTab(now, key)),
    switchTab,
    goHome: () => switchTab('home'),
  };
}
