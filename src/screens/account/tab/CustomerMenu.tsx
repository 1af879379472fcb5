/*
 * Draws the customer's account menu as one card of rows under a heading. A table holds the
 * possible rows in display order, the configuration's account switches filter it, and what remains
 * becomes menu rows. Logout stands outside the table because it is drawn as a DangerRow, and it
 * affects which row counts as the last. Language, appearance and logout are handled by the caller;
 * the other rows navigate, change the tab or switch the app from here.
 */
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { switchToErpApp } from '@/screens/auth';
import type { BizAccountMenuProps } from '@/screens/business';
import { useStyles } from '@/theme/current';
import type { IconName } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { MenuRow } from '@/ui/layout/MenuRow';
import { Ornament } from '@/ui/layout/Ornament';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';

import { DangerRow } from '../kit/DangerRow';
import { accountStyles } from '../kit/styles';

/**
 * The feature is both the name looked up with feat and the row's React key, so it must be unique
 * in the table.
 */
type Row = [feature: string, label: string, icon: IconName, onPress: () => unknown];

/**
 * Required makes the caller pass every prop, so no row can end up without its action.
 */
export function CustomerMenu({
  canSwitchApp,
  onLanguage,
  onAppearance,
  onLogout,
}: Required<BizAccountMenuProps>) {
  const { feat } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  // The wishlist is reached as a tab, unlike the screens that nav opens.
  const switchTab = useTabSwitch();
  const shared = useStyles(accountStyles);
  // prettier-ignore
  const all: Row[] = [
    ['app_switch', 'Switch to ERP app', 'swap-horizontal-outline', () => switchToErpApp()],
    ['wishlist', t('wishlist', 'Wishlist'), 'heart-outline', () => switchTab('wishlist')],
    ['quotation', t('quotation', 'My Quotations'), 'pricetag-outline', () => nav?.navigate('MyDocuments', { kind: 'normalquotation' })],
    ['purchase_order', t('purchase_order', 'My PO'), 'cart-outline', () => nav?.navigate('MyDocuments', { kind: 'normalpo' })],
    ['outstanding', t('outstanding', 'My Outstanding'), 'wallet-outline', () => nav?.navigate('MyOutstanding')],
    ['foryou', 'For you ✨', 'sparkles-outline', () => nav?.navigate('ForYou')],
    ['language', t('language', 'Language'), 'language-outline', onLanguage],
    ['profile_edit', t('edit_profile', 'Edit Profile'), 'person-outline', () => nav?.navigate('EditProfile')],
    ['change_password', 'Change Password', 'lock-closed-outline', () => nav?.navigate('ChangePassword')],
    ['appearance', 'Appearance', 'color-palette-outline', onAppearance],
  ];
  // The app_switch row needs two conditions, its switch in the configuration and canSwitchApp; the
  // others need only their switch.
  const rows = all.filter(
    ([key]) => feat('account', key) && (key !== 'app_switch' || canSwitchApp),
  );
  // When logout shows, no menu row is marked as last, because the DangerRow follows them.
  // Otherwise the mark goes to the final index: 3 when four rows are left.
  const hasLogout = feat('account', 'logout');
  return (
    <>
      <HStack gap={12} justify="center" style={styles.heading}>
        <Ornament line={18} />
        <Text variant="heading" accessibilityRole="header" aria-level={2}>
          Menu
        </Text>
        <Ornament line={18} />
      </HStack>
      <Card style={shared.list}>
        {rows.map(([key, label, icon, onPress], index) => (
          <MenuRow
            key={key}
            icon={icon}
            label={label}
            last={!hasLogout && index === rows.length - 1}
            onPress={onPress}
          />
        ))}
        {hasLogout ? (
          <DangerRow icon="log-out-outline" label="Logout" color="#b9542f" onPress={onLogout} />
        ) : null}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({ heading: { marginTop: 6 } });
