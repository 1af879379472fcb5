/*
 * Renders two small pills: a status text and a count for the corner of another element. `Badge`
 * derives its background, border and text colours from a single tint, while `CountBadge` uses the
 * theme's primary colour. Both apply the caller's `style` last, so it can override the defaults.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { mix } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';

import { Text } from '../Text';
import { View } from '../View';

interface BadgeProps {
  text: string;
  /** The status colour as #rrggbb. Defaults to the theme's primary colour. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** A status pill, such as "Approved". */
export function Badge({ text, color, style }: BadgeProps) {
  const theme = useTheme();
  const tint = color ?? theme.primary;
  // Kept in a variable because the text colour depends on it too: `legible` gets the tint along
  // with the surface behind it.
  const background = mix(tint, theme.card, 0.89);
  return (
    <View
      style={[
        styles.badge,
        { backgroundColor: background, borderColor: mix(tint, theme.card, 0.67) },
        style,
      ]}
    >
      <Text numberOfLines={1} style={[styles.text, { color: legible(tint, background) }]}>
        {text}
      </Text>
    </View>
  );
}

interface CountBadgeProps {
  count: number;
  /** A greater count shows as "99+". */
  max?: number;
  style?: StyleProp<ViewStyle>;
}

/** A count on the corner of a button; hidden at zero. */
export function CountBadge({ count, max = 99, style }: CountBadgeProps) {
  const { primary } = useTheme();
  // Written as a negation so that NaN, which fails every comparison, is hidden like zero and
  // negative counts.
  if (!(count > 0)) return null;
  // With the default `max`, 99 shows as it is and 100 becomes "99+".
  return (
    <View style={[styles.count, { backgroundColor: primary }, style]}>
      <Text translate={false} tone="onPrimary" style={styles.number}>
        {count > max ? `${max}+` : count}
      </Text>
    </View>
  );
}

/**
 * `count` is positioned absolutely and sticks out by 4 at the top right, so it takes no room in
 * its parent's layout. Its minimum width equals its height, and longer numbers widen it.
 */
const styles = StyleSheet.create({
  badge: {
    alignSelf: 'flex-start',
    paddingHorizontal: 9,
    paddingVertical: 3,
    borderWidth: 1,
    borderRadius: 99,
  },
  text: { fontSize: 11, lineHeight: 15, fontWeight: '700', letterSpacing: 0.2 },
  count: {
    position: 'absolute',
    top: -4,
    right: -4,
    minWidth: 18,
    height: 18,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 4,
    borderRadius: 9,
  },
  number: { fontSize: 10, lineHeight: 14, fontWeight: '800' },
});
