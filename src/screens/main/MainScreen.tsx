/*
 * Holds the selected tab and arranges everything around it. The selection reaches the dock
 * directly and the tab's content a little later, as a deferred value. Contexts give the content a
 * way to switch tabs, to open the assistant and to learn how much of its bottom edge the dock
 * covers. The dock reports its measured height back, and that height sets both this overlay and
 * the position of the chat bubble.
 */
import { useDeferredValue, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { useUiPackV2 } from '@/context/config/uiPack';
import { cartRemoved } from '@/context/shopping/cart';
import { trackScreen } from '@/diagnostics/analytics';
import { onBackKey } from '@/platform/backKey';
import { LazyAssistantChat } from '@/screens/chat';
import { lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { clip } from '@/ui/clip';
import { BottomOverlayContext, useBottomInset } from '@/ui/layout/insets';
import { useIsFocused, useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { ScreenTransition } from '@/ui/navigation/ScreenTransition';
import { AssistantOpenContext, TabSwitchContext } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { ChatFab } from './ChatFab';
import { SmartMenu } from './dock/SmartMenu';
import { availableTabs } from './selectedTab';
import { TabScreen } from './tabs/TabScreen';
import { useSelectedTab } from './useSelectedTab';

/** The tab container: one tab at a time, with the dock and the chat bubble above it. */
export function MainScreen(routeParams: ScreenProps<'Main'>) {
  const { tab, select, switchTab, goHome } = useSelectedTab(routeParams);
  const selected = tab.key;
  // Deferred, so that the dock responds at once however slowly the tab renders.
  const shown = useDeferredValue(tab);
  // From here on `selected` and `shown` may differ for a while. The dock, the back key and the
  // tracking follow `selected`; the content and its accessibility label follow `shown`, so that
  // the label never names a tab that isn't on the screen yet.
  const { config, feat, aiFeature } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  const backgroundColor = useBackgroundColor();
  const hasBubble = useHasChatBubble();
  const [dockHeight, setDockHeight] = useState(72);
  // The inset is taken off because `ChatFab` adds it again. A dock of 110 with an inset of 34
  // gives 80, so the bubble ends up 4 above the dock; a dock of 90 would give 60 and is raised to
  // 72.
  const aboveDock = Math.max(72, dockHeight - useBottomInset() + 4);
  // Kept here and not in the dock, because the chat bubble has to disappear while the dock is
  // expanded.
  const [expanded, setExpanded] = useState(false);
  // Set by the tabs through `AssistantOpenContext`. The dock's own assistant button doesn't use it
  // and navigates to the chat screen instead.
  const [assistantOpen, setAssistantOpen] = useState(false);
  useBackToHome(selected, goHome);
  useTrackTab(selected);

  const available = availableTabs(config.tabs);
  const label = t(shown.key, available.find(({ key }) => key === shown.key)?.label);
  // The cart tab has no dock unless the cart is removed. Without a dock, the content is told that
  // nothing covers it, and the bubble drops to 18.
  const hasDock = cartRemoved() || selected !== 'cart';
  // The key makes React mount a new tree for each tab, so local state inside a tab is lost on
  // leaving it.
  return (
    <View style={[styles.root, { backgroundColor }]}>
      <TabSwitchContext value={switchTab}>
        <AssistantOpenContext value={() => setAssistantOpen(true)}>
          <BottomOverlayContext value={hasDock ? dockHeight : 0}>
            <View key={shown.key} role="tabpanel" aria-label={label} style={styles.tabs}>
              <ScreenTransition>
                <TabScreen tabKey={shown.key} params={shown.params} onHome={goHome} />
              </ScreenTransition>
            </View>
          </BottomOverlayContext>
        </AssistantOpenContext>
      </TabSwitchContext>
      {aiFeature('assistant') ? (
        <LazyAssistantChat hideFab open={assistantOpen} onClose={() => setAssistantOpen(false)} />
      ) : null}
      {hasDock ? (
        <SmartMenu
          tabs={available}
          active={selected}
          onSelect={select}
          onAskOvia={() => nav?.navigate('ClientChat', { ai: true })}
          contactEnabled={feat('home', 'call_fab')}
          expanded={expanded}
          onExpandedChange={setExpanded}
          onHeight={setDockHeight}
        />
      ) : null}
      {hasBubble && !expanded ? <ChatFab bottom={hasDock ? aboveDock : 18} /> : null}
    </View>
  );
}

function useBackgroundColor() {
  const { bg, dark, primary } = useTheme();
  // The hook has to stay first: after `!dark &&` it would be skipped in a dark theme, and the
  // number of hooks would change with the theme.
  return useUiPackV2() && !dark ? lighten(primary, 0.985) : bg;
}

function useHasChatBubble() {
  const { canChat, feat } = useConfig();
  // Read into a variable for the same reason: inside the condition below, it would run only when
  // `canChat` is true.
  const isV2 = useUiPackV2();
  return canChat && !isV2 && feat('home', 'chat_fab');
}

/** The back key goes to the home tab; on that tab the navigator handles it. */
function useBackToHome(selected: string, goHome: () => void) {
  // Without the focus check, the handler would also catch the back key while another screen lies
  // on top. What `onBackKey` returns becomes the effect's cleanup, so the handler goes as soon as
  // the home tab is selected or the focus is lost.
  const focused = useIsFocused();
  useEffect(() => {
    if (!focused || selected === 'home') return;
    return onBackKey(() => {
      goHome();
      return true;
    });
  }, [focused, selected, goHome]);
}

function useTrackTab(tab: string) {
  const focused = useIsFocused();
  // Reports a tab when it is selected and again when this screen regains focus. Pressing the tab
  // that is already selected reports nothing.
  useEffect(() => {
    if (focused) trackScreen('Main', { tab });
  }, [focused, tab]);
}

const styles = StyleSheet.create({ root: { flex: 1, ...clip }, tabs: { flex: 1 } });
