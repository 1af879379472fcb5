/*
 * Renders a centred notice for a tab, with an optional header above and the caller's children
 * below. The tab's key serves both to find its dock item and to translate its title.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import { ComingSoon } from '@/ui/feedback/ComingSoon';
import { Screen } from '@/ui/layout/Screen';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { dockItem } from '../dock/items';

interface ComingSoonTabProps extends Pick<MainTabProps, 'tabKey'> {
  header?: ReactNode;
  children?: ReactNode;
}

/** A tab whose screen is not built yet. */
export function ComingSoonTab({ tabKey, header = null, children }: ComingSoonTabProps) {
  const { t } = useLanguage();
  // Undefined for a key that the dock doesn't know; the icon and the fallback title are then
  // undefined too.
  const item = dockItem(tabKey);
  return (
    <Screen header={header} style={styles.center}>
      <ComingSoon icon={item?.icon} title={t(tabKey, item?.label)} />
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({ center: { justifyContent: 'center' } });
