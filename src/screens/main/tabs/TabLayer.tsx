import { createElement } from 'react';
import { StyleSheet } from 'react-native';

import { FeedbackState } from '@/ui/FeedbackState';
import { FocusProvider, useIsFocused } from '@/ui/nav';
import { Screen } from '@/ui/Screen';
import { ScreenTransition } from '@/ui/ScreenTransition';
import { KeepScroll } from '@/ui/Stack';
import { useLoad } from '@/ui/useLoad';

import type { OpenTab } from '../openTabs';
import { loadTab } from './tabPages';

interface TabLayerProps {
  tab: OpenTab;
  label: string;
  active: boolean;
  onHome: () => void;
}

/** One open tab. Behind another one it rests: unseen, unheard and still, with its place kept. */
export function TabLayer({ tab, label, active, onHome }: TabLayerProps) {
  const focused = useIsFocused();
  return (
    <KeepScroll
      role="tabpanel"
      aria-label={label}
      active={active}
      style={[StyleSheet.absoluteFill, active && styles.inFront]}
    >
      <FocusProvider focused={focused && active}>
        <ScreenTransition covered={!active}>
          <TabPage tab={tab} onHome={onHome} />
        </ScreenTransition>
      </FocusProvider>
    </KeepScroll>
  );
}

function TabPage({ tab: { key, params }, onHome }: Pick<TabLayerProps, 'tab' | 'onHome'>) {
  const page = useLoad(() => loadTab(key), [key]);
  if (page.data) return createElement(page.data, { tabKey: key, params, onHome });
  return (
    <Screen header={null} style={styles.middle}>
      <FeedbackState state={page.state} onRetry={page.reload} />
    </Screen>
  );
}

const styles = StyleSheet.create({
  inFront: { zIndex: 1 },
  middle: { justifyContent: 'center' },
});
