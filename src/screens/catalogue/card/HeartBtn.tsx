import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { useAnimatedValue, useCanAnimate, NATIVE_DRIVER } from '@/ui/motion/useLoop';
import { Touchable } from '@/ui/Touchable';

interface HeartBtnProps {
  /** The button's diameter. */
  size?: number;
  /** The icon's size. */
  icon?: number;
  on: boolean;
  onPress: () => unknown;
}

const RED = '#e11d48';

/** The round wishlist button. In a recycled row it needs its piece's id as its `key`. */
export function HeartBtn({ size = 34, icon = 17, on, onPress }: HeartBtnProps) {
  const { primary } = lightCardTheme(useTheme());
  // Animates only after a tap, not when a saved piece scrolls into view.
  const [savedByTap, setSavedByTap] = useState(false);
  const press = () => {
    setSavedByTap(!on);
    return onPress();
  };
  const glyph = (
    <Icon name={on ? 'heart' : 'heart-outline'} size={icon} color={on ? RED : primary} />
  );
  return (
    <Touchable
      accessibilityLabel={on ? 'Remove from wishlist' : 'Save to wishlist'}
      accessibilityState={{ selected: on }}
      hitSlop={hitSlopFor(size)}
      onPress={press}
      style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }]}
    >
      {on && savedByTap ? <Spring>{glyph}</Spring> : glyph}
    </Touchable>
  );
}

function Spring({ children }: { children: React.ReactNode }) {
  const canAnimate = useCanAnimate();
  const scale = useAnimatedValue(canAnimate ? 0.6 : 1);
  useEffect(() => {
    Animated.spring(scale, {
      toValue: 1,
      friction: 3,
      tension: 180,
      useNativeDriver: NATIVE_DRIVER,
    }).start();
  }, [scale]);
  return <Animated.View style={{ transform: [{ scale }] }}>{children}</Animated.View>;
}

/** White in every theme, because photos have a light background. */
const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.94)',
    boxShadow: '0 1px 4px rgba(20,16,8,0.16)',
  },
});
