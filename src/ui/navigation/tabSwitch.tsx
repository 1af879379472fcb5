/** Lets any screen open a tab of the main screen, or the assistant. */
import { createContext, use } from 'react';

import { useNav, type Params } from './nav';

/** Opens a tab by its key; the params are passed to the tab. */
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

/** Inside a tab it switches tabs; on a pushed screen it navigates back to the main screen. */
export function useTabSwitch(): TabSwitch {
  const switchTab = use(TabSwitchContext);
  const nav = useNav();
  return switchTab ?? ((key) => nav?.navigate('Main', { tab: key }));
}

/** Opens the assistant over the main screen; null outside the main screen. */
export const useAssistantOpen = () => use(AssistantOpenContext);

/** For the back button of a screen that can be a tab: goes back if it can, else opens `tab`. */
export function useBackOrTab(tab: string): () => void {
  const nav = useNav();
  const switchTab = useTabSwitch();
  return () => (nav?.canGoBack ? nav.goBack() : switchTab(tab));
}
