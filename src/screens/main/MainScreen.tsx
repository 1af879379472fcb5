import { useDeferredValue, useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { cartRemoved } from '@/context/shopping/cart';
import { trackScreen } from '@/diagnostics/analytics';
import { onBackKey } from '@/platform/backKey';
import { lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { clip } from '@/ui/clip';
import { BottomOverlayContext, useBottomInset } from '@/ui/layout/insets';
import { useIsFocused, useNav } from '@/ui/navigation/nav';
import { TabSwitchContext } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { ChatFab } from './ChatFab';
import { SmartMenu } from './dock/SmartMenu';
import { offeredTabs, type MainParams } from './openTabs';
import { TabLayer } from './tabs/TabLayer';
import { useUiPackV2 } from './uiPack';
import { useOpenTabs } from './useOpenTabs';

/** Where people spend their day in the app: one tab at a time, and the dock that leads to them. */
export function MainScreen(asked: MainParams) {
  const { tabs, select, switchTab, goHome } = useOpenTabs(asked);
  const { selected } = tabs;
  // The dock answers a touch at once, however much the tab has to draw.
  const drawn = useDeferredValue(tabs);
  const { config, feat } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  const ground = useGround();
  const hasBubble = useBubble();
  const [dockHeight, setDockHeight] = useState(72);
  const aboveDock = Math.max(72, dockHeight - useBottomInset() + 4);
  const [unfolded, setUnfolded] = useState(false);
  useBackToHome(selected, goHome);
  useReports(selected);

  const offered = offeredTabs(config.tabs);
  const labelOf = (key: string) => t(key, offered.find((tab) => tab.key === key)?.label);
  const hasDock = cartRemoved() || selected !== 'cart';
  return (
    <View style={[styles.page, { backgroundColor: ground }]}>
      <TabSwitchContext value={switchTab}>
        <BottomOverlayContext value={hasDock ? dockHeight : 0}>
          <View style={styles.tabs}>
            {drawn.open.map((tab) => (
              <TabLayer
                key={tab.key}
                tab={tab}
                label={labelOf(tab.key)}
                active={tab.key === drawn.selected}
                onHome={goHome}
              />
            ))}
          </View>
        </BottomOverlayContext>
      </TabSwitchContext>
      {hasDock ? (
        <SmartMenu
          tabs={offered}
          active={selected}
          onSelect={select}
          onAskOvia={() => nav?.navigate('ClientChat', { ai: true })}
          contactEnabled={feat('home', 'call_fab')}
          unfolded={unfolded}
          onUnfold={setUnfolded}
          onHeight={setDockHeight}
        />
      ) : null}
      {hasBubble && !unfolded ? <ChatFab bottom={hasDock ? aboveDock : 18} /> : null}
    </View>
  );
}

function useGround() {
  const { bg, dark, primary } = useTheme();
  return useUiPackV2() && !dark ? lighten(primary, 0.985) : bg;
}

/** Whether the support chat has its bubble; a server that doesn't speak of the chat allows it. */
function useBubble() {
  const { config, isEnabled, feat } = useConfig();
  const isV2 = useUiPackV2();
  const allowed = !config.modules.clientchat || isEnabled('clientchat');
  return allowed && !isV2 && feat('home', 'chat_fab');
}

/** From any other tab the back key leads home; from there it is the navigator's. */
function useBackToHome(selected: string, goHome: () => void) {
  const focused = useIsFocused();
  useEffect(() => {
    if (!focused || selected === 'home') return;
    return onBackKey(() => {
      goHome();
      return true;
    });
  }, [focused, selected, goHome]);
}

function useReports(tab: string) {
  const focused = useIsFocused();
  useEffect(() => {
    if (focused) trackScreen('Main', { tab });
  }, [focused, tab]);
}

const styles = StyleSheet.create({ page: { flex: 1, ...clip }, tabs: { flex: 1 } });
