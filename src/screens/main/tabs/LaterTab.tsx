/*
 * Shows a notice in the middle of the screen in place of a tab's page, under an optional header
 * and above any children. Icon and title come from the dock item with the tab's key.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import { ComingSoon } from '@/ui/feedback/ComingSoon';
import { Screen } from '@/ui/layout/Screen';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { dockItem } from '../dock/items';

interface LaterTabProps extends Pick<MainTabProps, 'tabKey'> {
  header?: ReactNode;
  children?: ReactNode;
}

/** A tab whose page this version doesn't have yet. */
export function LaterTab({ tabKey, header = null, children }: LaterTabProps) {
  const { t } = useLanguage();
  // A key outside the dock's list finds nothing, hence the optional access below.
  const item = dockItem(tabKey);
  return (
    <Screen header={header} style={styles.middle}>
      <ComingSoon icon={item?.icon} title={t(tabKey, item?.label)} />
      {children}
    </Screen>
  );
}

const styles = StyleSheet.create({ middle: { justifyContent: 'center' } });
