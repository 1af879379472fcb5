/*
 * Draws a round badge with a diagonal gradient made from the theme's primary colour, and on it
 * either one character of the name or a person icon. The measures follow from `size`, so the badge
 * scales as a whole: at the default 48 the corner radius is 24, the letter 17.28 and the icon 24.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { darken, lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { readableOn } from '@/theme/readableOn';

import { Gradient } from '../Gradient';
import { Icon } from '../Icon';
import { Text } from '../Text';
import { View } from '../View';

/**
 * The type of `name` decides, not its content: null and undefined give the icon, while a blank
 * string still counts as a name and gives "?".
 */
interface AvatarProps {
  /** Without a name, a person icon is shown. */
  name?: string | null;
  size?: number;
  /**
   * Applied last, so it can override the circle's own size and radius; the letter and the icon
   * still follow `size`.
   */
  style?: StyleProp<ViewStyle>;
}

/** A person's initial. Hidden from screen readers: show the name beside it. */
export function Avatar({ name, size = 48, style }: AvatarProps) {
  const { primary } = useTheme();
  return (
    <View
      aria-hidden
      style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }, style]}
    >
      <Gradient
        colors={[lighten(primary, 0.3), darken(primary, 0.15)]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.fill}
      >
        {typeof name === 'string' ? (
          <Text
            translate={false}
            maxFontSizeMultiplier={1}
            weight="700"
            style={{ color: readableOn(primary), fontSize: size * 0.36 }}
          >
            {initial(name)}
          </Text>
        ) : (
          <Icon name="person" size={size / 2} color="#ffffff" />
        )}
      </Gradient>
    </View>
  );
}

/** The first character, in upper case; "?" for an empty name. */
const initial = (name: string) => (Array.from(name.trim())[0] ?? '?').toUpperCase();

const styles = StyleSheet.create({
  circle: { overflow: 'hidden' },
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
