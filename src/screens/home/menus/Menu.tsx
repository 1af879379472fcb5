/*
 * Holds the parts that the More menu and the exhibition hub share: the page frame, the test for
 * which rows to show, and the row itself. A screen filters its MenuEntry list with the predicate
 * from useIsOffered and places an EntryRow for each remaining entry inside MenuScreen. Pressing a
 * row then follows the entry's target, either to a tab or to a screen.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useCan } from '@/context/access/access';
import { useConfig } from '@/context/app';
import { useCartEnabled } from '@/context/shopping/cart';
import { useBottomPadding, useTopInset } from '@/ui/layout/insets';
import { DepthRow } from '@/ui/layout/MenuRow';
import { Screen, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { MenuEntry } from './rows';

interface MenuScreenProps {
  title: string;
  subtitle: string;
  /** The space between the status bar and the title. */
  top: number;
  children: ReactNode;
}

export function MenuScreen({ title, subtitle, top, children }: MenuScreenProps) {
  // At least 120, so the last row can scroll well clear of the bottom edge; a bottom padding of
  // 100 gives 132 instead.
  const paddingBottom = Math.max(120, useBottomPadding() + 32);
  const header = (
    <View style={[styles.header, { paddingTop: useTopInset(top) }]}>
      <Text accessibilityRole="header" aria-level={1} tone="ink" style={styles.title}>
        {title}
      </Text>
      <Text variant="caption" tone="sub">
        {subtitle}
      </Text>
    </View>
  );
  return (
    <Screen header={header} style={[styles.content, { paddingBottom }]}>
      {children}
    </Screen>
  );
}

/** Whether the module's switches and the user's access rights allow a row. */
export function useIsOffered(module: 'more' | 'exhibition') {
  const { feat } = useConfig();
  const can = useCan();
  const cartEnabled = useCartEnabled();
  // The hooks above run once per render, and this plain function can then be passed to filter. The
  // cart has a condition of its own besides the module switch and the access right.
  return ({ key }: MenuEntry) => (key !== 'cart' || cartEnabled) && feat(module, key) && can(key);
}

export function EntryRow({ entry, tint }: { entry: MenuEntry; tint?: string }) {
  const nav = useNav();
  const switchTab = useTabSwitch();
  const { icon, label, sub, target } = entry;
  // A string target is a tab key; a function receives the navigator. Without a navigator, a
  // function target does nothing when pressed, while tab targets still work.
  const open = () => (typeof target === 'string' ? switchTab(target) : nav && target(nav));
  return <DepthRow icon={icon} label={label} sub={sub} tint={tint} onPress={open} />;
}

const styles = StyleSheet.create({
  header: {
    width: '100%',
    maxWidth: SCREEN_WIDTH,
    alignSelf: 'center',
    paddingHorizontal: 16,
    paddingBottom: 6,
  },
  title: { fontSize: 22, lineHeight: 29, fontWeight: '900' },
  content: { paddingHorizontal: 13, paddingTop: 13 },
});
