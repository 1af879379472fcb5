/** How any page opens a tab of the main screen, and its assistant. */
import { createContext, use } from 'react';

import { useNav, type Params } from './nav';

/** Opens a tab by its key; the params are handed to the tab. */
export type TabSwitch = (key: string, params?: Params) => void;

/** The props of every tab of the main screen. */
export interface MainTabProps {
  tabKey: string;
  /** What the tab switch passed, such as a category. */
  params: Params;
  onHome: () => void;
}

/** The main screen provides both around its tabs. */
export const TabSwitchContext = createContext<TabSwitch | null>(null);
export const AssistantOpenContext = createContext<(() => void) | null>(null);

/** In a tab it changes the tab; on a page above, it leads back to the main screen. */
export function useTabSwitch(): TabSwitch {
  const here = use(TabSwitchContext);
  const nav = useNav();
  return here ?? ((key) => nav?.navigate('Main', { tab: key }));
}

/** Opens the assistant over the main screen; null where there is none to open. */
export const useAssistantOpen = () => use(AssistantOpenContext);
