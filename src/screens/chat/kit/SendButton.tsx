/*
 * Draws a round button with a ripple behind its disc. Pressing springs the disc, but not the
 * ripple, to a smaller size, and letting go springs it back.
 */
import { StyleSheet } from 'react-native';

import { useAccent, useTheme } from '@/theme/current';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { NATIVE_DRIVER, useAnimatedValue } from '@/ui/motion/useLoop';
import { Touchable } from '@/ui/Touchable';

import { Disc } from './Disc';
import { Ripple } from './Ripple';

/**
 * Shared with the composer, whose upload spinner takes this button's place.
 */
export const SEND_SIZE = 38;

interface SendButtonProps {
  onPress: () => unknown;
  disabled?: boolean;
  icon?: 'send' | 'mic';
}

/**
 * The icon sets the accessibility label as well as the picture; what a press does is up to
 * `onPress`.
 */
export function SendButton({ onPress, disabled, icon = 'send' }: SendButtonProps) {
  const { onPrimary } = useTheme();
  const { lite } = useAccent();
  const scale = useAnimatedValue(1);
  // A new spring on `scale` replaces the running one, so a quick tap turns round from wherever the
  // disc is. Pressing is fast and has no bounce; the release is slower and overshoots 1 a little.
  const spring = (toValue: number, speed: number, bounciness: number) =>
    Animated.spring(scale, { toValue, speed, bounciness, useNativeDriver: NATIVE_DRIVER }).start();
  return (
    <Touchable
      noPressLoading
      accessibilityLabel={icon === 'mic' ? 'Record a voice note' : 'Send'}
      activeOpacity={1}
      disabled={disabled}
      onPress={onPress}
      onPressIn={() => spring(0.86, 40, 0)}
      onPressOut={() => spring(1, 14, 10)}
      style={[styles.button, disabled && styles.disabled]}
    >
      <Ripple
        size={SEND_SIZE}
        scale={[1, 1.9]}
        fade={[0.5, 0.18, 0.6]}
        duration={1700}
        style={{ backgroundColor: lite }}
      />
      <Animated.View style={{ transform: [{ scale }] }}>
        <Disc size={SEND_SIZE}>
          <Icon name={icon} size={icon === 'mic' ? 20 : 19} color={onPrimary} />
        </Disc>
      </Animated.View>
    </Touchable>
  );
}

/**
 * The touch area of 48 leaves 5 on each side of the 38 wide disc.
 */
const styles = StyleSheet.create({
  button: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.5 },
});
