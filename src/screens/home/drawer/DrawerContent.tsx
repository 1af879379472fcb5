import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { cartRemoved } from '@/context/shopping/cart';
import { openWebLink } from '@/platform/links';
import { deepAccent } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { BrandLogo } from '@/ui/media/BrandLogo';
import { Glow } from '@/ui/motion/GlowHalo';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { RotatingTagline } from './RotatingTagline';
import { resolveWebsite } from './website';
import { catLabel, type Category } from '../categories';
import { CategoryImage } from '../CategoryImage';
import { firstNameOf } from '../firstName';

export interface DrawerContentProps {
  categories: readonly Category[];
  onClose: () => void;
  onCategory: (category: Category) => void;
  onNav: (key: string) => void;
  onSupport: () => void;
}

const MENU: { key: string; label: string; icon: IconName }[] = [
  { key: 'home', label: 'Home', icon: 'home-outline' },
  { key: 'shop', label: 'Shop All', icon: 'bag-handle-outline' },
  { key: 'wishlist', label: 'Wishlist', icon: 'heart-outline' },
  { key: 'cart', label: 'Cart', icon: 'cart-outline' },
  { key: 'orders', label: 'My Orders', icon: 'cube-outline' },
  { key: 'offers', label: 'Offers', icon: 'pricetag-outline' },
  { key: 'account', label: 'My Account', icon: 'person-outline' },
];

export function DrawerContent({
  categories,
  onClose,
  onCategory,
  onNav,
  onSupport,
}: DrawerContentProps) {
  const { gold } = useTheme();
  const styles = useStyles(makeStyles);
  const closing = (action: () => void) => () => {
    onClose();
    action();
  };
  return (
    <>
      <Brand onClose={onClose} />
      <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.list}>
        <Text variant="overline" tone="sub" style={styles.heading}>
          SHOP BY CATEGORY
        </Text>
        {categories.map((category, index) => (
          <Row
            key={index}
            label={catLabel(category.name)}
            onPress={closing(() => onCategory(category))}
          >
            <CategoryImage category={category} size={32} iconSize={18} />
          </Row>
        ))}
        {categories.length ? null : (
          <Text variant="small" tone="sub">
            Categories loading…
          </Text>
        )}
        <View style={styles.divider} />
        <Text variant="overline" tone="sub" style={styles.heading}>
          MENU
        </Text>
        {MENU.filter(({ key }) => key !== 'cart' || !cartRemoved()).map(({ key, label, icon }) => (
          <Row key={key} label={label} onPress={closing(() => onNav(key))}>
            <View style={styles.disc}>
              <Icon name={icon} size={17} color={gold} />
            </View>
          </Row>
        ))}
      </ScrollView>
      <Footer onSupport={closing(onSupport)} />
    </>
  );
}

function Brand({ onClose }: { onClose: () => void }) {
  const { config, store } = useConfig();
  const name = firstNameOf(useSession().user);
  const { gold } = useTheme();
  const styles = useStyles(makeStyles);
  const { app, branding } = config;
  const appName = app.app_name || app.name;
  const logo = branding.logo_light || branding.logo || store?.logo_light || store?.logo;
  return (
    <HStack gap={12} style={styles.brand}>
      <Glow color={gold} size={78} strength={0.35}>
        <View style={styles.logoCircle}>
          <BrandLogo uri={logo} style={styles.logo} />
        </View>
      </Glow>
      <View style={styles.fill}>
        {appName ? (
          <Text variant="heading" numberOfLines={1} translate={false}>
            {appName}
          </Text>
        ) : null}
        {name ? (
          <Text variant="label" numberOfLines={1} style={styles.deep}>
            <Text>{'Hello, '}</Text>
            <Text translate={false}>{name}</Text>
          </Text>
        ) : null}
      </View>
      <IconButton icon="close" label="Close" onPress={onClose} />
    </HStack>
  );
}

function Row({
  label,
  onPress,
  children,
}: {
  label: string;
  onPress: () => void;
  children: ReactNode;
}) {
  const { faint } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable onPress={onPress} style={styles.row}>
      {children}
      <Text variant="body" weight="600" numberOfLines={1} style={styles.fill}>
        {label}
      </Text>
      <Icon name="chevron-forward" size={15} color={faint} />
    </Touchable>
  );
}

function Footer({ onSupport }: { onSupport: () => void }) {
  const { store } = useConfig();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <HStack gap={6} style={styles.footer}>
      <View style={styles.fill}>
        <Text variant="caption" tone="sub" maxFontSizeMultiplier={1}>
          {'Managed by '}
          <Text weight="800" translate={false} style={styles.deep}>
            TVR
          </Text>
        </Text>
        <RotatingTagline color={deepAccent(theme)} />
      </View>
      <IconButton
        variant="round"
        icon="globe-outline"
        label="Website"
        size={38}
        iconSize={18}
        color={theme.gold}
        onPress={() => void openWebLink(resolveWebsite(store))}
      />
      <Touchable hitSlop={{ top: 5, bottom: 5 }} onPress={onSupport} style={styles.support}>
        <Icon name="headset-outline" size={15} color={theme.onPrimary} />
        <Text variant="caption" weight="700" tone="onPrimary" maxFontSizeMultiplier={1.1}>
          Support
        </Text>
      </Touchable>
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    fill: { flex: 1, minWidth: 0 },
    deep: { color: deepAccent(t) },
    brand: { paddingLeft: 16, paddingRight: 2, paddingVertical: 14 },
    logoCircle: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 22,
      borderWidth: 1,
      borderColor: alpha(t.gold, 0.3),
      backgroundColor: t.card,
    },
    logo: { width: 32, height: 32, borderRadius: 8 },
    list: { paddingHorizontal: 16, paddingBottom: 12 },
    heading: { marginVertical: 6 },
    row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
    disc: {
      width: 32,
      height: 32,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 16,
      backgroundColor: alpha(t.gold, 0.1),
    },
    divider: { height: 1, marginVertical: 10, backgroundColor: alpha(t.gold, 0.2) },
    footer: {
      paddingVertical: 12,
      paddingLeft: 16,
      paddingRight: 10,
      borderTopWidth: 1,
      borderTopColor: alpha(t.gold, 0.2),
    },
    support: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 5,
      minHeight: 38,
      paddingHorizontal: 11,
      borderRadius: 19,
      backgroundColor: t.gold,
    },
  });
