/*
 * Wraps one open tab in the layers that control its visibility, focus and transition, then renders
 * its screen. All of them follow `active`, so a tab can stay mounted while another is in front.
 */
import { StyleSheet } from 'react-native';

import { FocusProvider, useIsFocused } from '@/ui/navigation/nav';
import { ScreenTransition } from '@/ui/navigation/ScreenTransition';
import { KeepScroll } from '@/ui/navigation/Stack';

import type { OpenTab } from '../openTabs';
import { TabScreen } from './TabScreen';

interface TabLayerProps {
  tab: OpenTab;
  label: string;
  active: boolean;
  onHome: () => void;
}

/** One mounted tab. While inactive it is hidden and unfocused, and keeps its scroll position. */
export function TabLayer({ tab, label, active, onHome }: TabLayerProps) {
  // The focus of the surrounding screen. A tab has focus only if that screen does too, so the
  // selected tab loses it when the screen does.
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
          <TabScreen tabKey={tab.key} params={tab.params} onHome={onHome} />
        </ScreenTransition>
      </FocusProvider>
    </KeepScroll>
  );
}

/**
 * Layers fill the same area, so the selected one must be raised above tabs mounted after it.
 */
const styles = StyleSheet.create({ inFront: { zIndex: 1 } });
