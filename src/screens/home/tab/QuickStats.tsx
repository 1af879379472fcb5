/*
 * Shows a wrapping grid of tiles, each with a count and a press that switches to a tab. The
 * configured keys choose the tiles and their order, and `STATS` supplies the icon, label and tab
 * for the keys it knows. The counts are looked up under the same keys, so the parent has to use
 * these names.
 */
import { StyleSheet } from 'react-native';

import { asList, asText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface Stat {
  icon: IconName;
  label: string;
  tab: string;
}

/**
 * The insertion order is the default order of the tiles. Being a Map, it finds nothing for a
 * configured key such as `constructor`, which a plain object would inherit.
 */
const STATS = new Map<string, Stat>([
  ['orders', { icon: 'bag-handle-outline', label: 'Total Orders', tab: 'orders' }],
  ['wishlist', { icon: 'heart-outline', label: 'Wishlist', tab: 'wishlist' }],
  ['offers', { icon: 'pricetag-outline', label: 'Offers', tab: 'shop' }],
  ['rewards', { icon: 'gift-outline', label: 'Rewards', tab: 'account' }],
]);

interface QuickStatsProps {
  /** The configured keys; anything but a list, or an empty one, shows all four. */
  keys: unknown;
  /** Undefined where a count isn't known. */
  counts: Record<string, string | number | undefined>;
}

export function QuickStats({ keys, counts }: QuickStatsProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  const switchTab = useTabSwitch();
  // An entry without text becomes null here, not an empty key.
  const configured = asList(keys, (key) => asText(key) || null);
  return (
    <HStack wrap gap={10} align="stretch" style={styles.grid}>
      {(configured.length ? configured : [...STATS.keys()]).map((key, index) => {
        const known = STATS.get(key);
        // An unknown key still gets a tile: `returns` would show a plain ellipse, the label
        // "returns" and a link to the shop tab.
        const { icon, label, tab }: Stat = known ?? {
          icon: 'ellipse-outline',
          label: key,
          tab: 'shop',
        };
        // A known stat without a count stays undefined and shows a dash, while an unknown key
        // shows 0. The two differ because `??` below replaces undefined but keeps a real 0.
        const count = known ? counts[key] : 0;
        // The index as key allows the same stat to be configured twice. The spoken label is
        // "Orders: 3" in form, and leaves the count out when it is unknown, so the dash isn't part
        // of it.
        return (
          <Touchable
            key={index}
            accessibilityLabel={count === undefined ? label : `${label}: ${count}`}
            onPress={() => switchTab(tab)}
            style={styles.tile}
          >
            <View style={styles.disc}>
              <Icon name={icon} size={18} color={primary} />
            </View>
            <View style={styles.texts}>
              <Text variant="subheading" numberOfLines={1} translate={false}>
                {count ?? '—'}
              </Text>
              <Text variant="caption" tone="sub" numberOfLines={2} maxFontSizeMultiplier={1.5}>
                {label}
              </Text>
            </View>
          </Touchable>
        );
      })}
    </HStack>
  );
}

/**
 * Two tiles at 46% and the gap of 10 fit in a row, but a third doesn't, so the grid has two
 * columns. `flexGrow` fills the remaining width and stretches a lone last tile across its row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    grid: { marginTop: 14, paddingHorizontal: SCREEN_MARGIN },
    tile: {
      flexGrow: 1,
      flexBasis: '46%',
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      padding: 10,
      borderRadius: 14,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    disc: {
      width: 36,
      height: 36,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 18,
      backgroundColor: alpha(t.primary, 0.1),
    },
    texts: { flex: 1, minWidth: 0 },
  });
