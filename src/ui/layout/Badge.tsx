import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { mix } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';

import { Text } from '../Text';
import { View } from '../View';

interface BadgeProps {
  text: string;
  /** Of the state it tells, as #rrggbb; without it, the accent. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

/** A short word on a state, such as "Approved". */
export function Badge({ text, color, style }: BadgeProps) {
  const theme = useTheme();
  const tint = color ?? theme.primary;
  const ground = mix(tint, theme.card, 0.89);
  return (
    <View
      style={[
        styles.badge,
        { backgroundColor: ground, borderColor: mix(tint, theme.card, 0.67) },
        style,
      ]}
    >
      <Text numberOfLines={1} style={[styles.text, { color: legible(tint, ground) }]}>
        {text}
      </Text>
    </View>
  );
}

interface CountBadgeProps {
  count: number;
  style?: StyleProp<ViewStyle>;
}

/** How many, at the corner of a button; nothing for none. */
export function CountBadge({ count, style }: CountBadgeProps) {
  const { gold, onPrimary } = useTheme();
  if (!(count > 0)) return null;
  return (
    <View style={[styles.count, { backgroundColor: gold }, style]}>
      <Text translate={false} style={[styles.number, { color: onPrimary }]}>
        {count > 99 ? '99+' : count}
      </Text>
    </View>
  );
}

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
