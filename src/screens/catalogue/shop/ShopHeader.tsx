import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { deepAccent } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { useLargeText } from '@/ui/displayPrefs';
import { Icon, type IconName } from '@/ui/Icon';
import { CountBadge } from '@/ui/layout/Badge';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { SHOP_SORTS } from './shop';
import { SHOP_FONT } from './shopTheme';
import type { Shop } from './useShop';
import { HeaderActions } from '../HeaderActions';

interface ShopHeaderProps {
  shop: Shop;
  columns: number;
  onColumns: (columns: number) => void;
  onFilters: () => void;
  onSort: () => void;
}

export function ShopHeader({ shop, columns, onColumns, onFilters, onSort }: ShopHeaderProps) {
  const styles = useStyles(makeStyles);
  const { feat } = useConfig();
  const isLarge = useLargeText();
  const sort = SHOP_SORTS.find(({ key }) => key === shop.sort) ?? SHOP_SORTS[0];
  return (
    <View style={[styles.header, { paddingTop: useTopInset(12) }]}>
      <TitleRow />
      <SearchBar />
      <HStack wrap={isLarge} gap={8}>
        {feat('shop', 'filter_pills') ? (
          <Pill
            icon="options-outline"
            text="Filters"
            active={shop.activeCount > 0}
            onPress={onFilters}
          >
            <CountBadge count={shop.activeCount} />
          </Pill>
        ) : null}
        {feat('shop', 'sort_dropdown') ? (
          <Pill icon="swap-vertical" label="Sort" text={sort.label} shrinks onPress={onSort} />
        ) : null}
        <View style={styles.trailing}>
          <Pill
            icon={columns === 2 ? 'grid-outline' : 'apps-outline'}
            label="Columns"
            text={`${columns}/row`}
            onPress={() => onColumns(columns === 2 ? 3 : 2)}
          />
        </View>
      </HStack>
      {feat('shop', 'result_count') && !shop.error ? <CountLine shop={shop} /> : null}
    </View>
  );
}

function TitleRow() {
  const styles = useStyles(makeStyles);
  const switchTab = useTabSwitch();
  const { dark } = useTheme();
  const { gold } = useAccent();
  return (
    <View>
      <HStack gap={16} justify="space-between">
        <Text accessibilityRole="header" aria-level={1} style={styles.title}>
          Shop
        </Text>
        <HeaderActions
          gold={gold}
          dark={dark}
          showCart={false}
          onWishlist={() => switchTab('wishlist')}
        />
      </HStack>
      <Text variant="caption" tone="sub">
        Discover exquisite designs crafted for every moment ✨
      </Text>
    </View>
  );
}

function SearchBar() {
  const styles = useStyles(makeStyles);
  const { primary, sub } = useTheme();
  const nav = useNav();
  return (
    <Touchable onPress={() => nav?.navigate('Search')} style={styles.search}>
      <Icon name="search-outline" size={19} color={primary} />
      <Text variant="small" tone="faint" numberOfLines={1} style={styles.fill}>
        Search jewellery, collections, designs…
      </Text>
      <Icon name="options-outline" size={18} color={sub} />
    </Touchable>
  );
}

interface PillProps {
  icon: IconName;
  text: string;
  /** For screen readers, before the text. */
  label?: string;
  active?: boolean;
  /** Gives way when the row is too narrow. */
  shrinks?: boolean;
  onPress: () => void;
  children?: ReactNode;
}

function Pill({ icon, text, label, active, shrinks, onPress, children }: PillProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const color = active ? deepAccent(theme) : theme.ink;
  return (
    <Touchable
      accessibilityLabel={label && `${label}: ${text}`}
      hitSlop={4}
      onPress={onPress}
      style={[styles.pill, active && styles.activePill, shrinks && styles.shrink]}
    >
      <Icon name={icon} size={15} color={color} />
      <Text variant="label" numberOfLines={1} style={[styles.shrink, { color }]}>
        {text}
      </Text>
      {children}
    </Touchable>
  );
}

function CountLine({ shop: { pieces, total, loading, stale } }: { shop: Shop }) {
  const count = `${groupNumber(pieces.length)} of ${groupNumber(total)} Designs`;
  return (
    <HStack aria-live="polite" gap={4}>
      <Text variant="small" tone="sub">
        {total > 0 ? count : loading ? 'Loading…' : 'No designs'}
      </Text>
      {stale ? (
        <Text variant="small" tone="warn">
          · offline copy
        </Text>
      ) : null}
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    header: { gap: 12, paddingBottom: 4 },
    fill: { flex: 1 },
    shrink: { flexShrink: 1 },
    trailing: { marginLeft: 'auto' },
    title: { fontFamily: SHOP_FONT, color: t.ink, fontSize: 28, lineHeight: 38 },
    search: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 50,
      paddingHorizontal: 12,
      borderWidth: 1.3,
      borderRadius: 13,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    pill: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 5,
      minHeight: 40,
      paddingHorizontal: 11,
      borderWidth: 1,
      borderRadius: 20,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    activePill: { borderColor: t.primary, backgroundColor: t.fill },
  });
