import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { useAnimated, useCanAnimate, NATIVE_DRIVER } from '@/ui/motion/useLoop';
import { Touchable } from '@/ui/Touchable';

export interface HeartBtnProps {
  /** Across. */
  size?: number;
  /** Of the glyph. */
  icon?: number;
  on: boolean;
  onPress: () => unknown;
  /** What the heart is of; a list draws one heart for piece after piece. */
  of?: unknown;
}

const RED = '#e11d48';
const NOTHING = Symbol('nothing');

/** The round heart on a picture. It answers at once, and every tap counts. */
export function HeartBtn({ size = 34, icon = 17, on, onPress, of }: HeartBtnProps) {
  const { primary } = lightCardTheme(useTheme());
  // Only what was turned on here springs, not what is saved when it comes in sight.
  const [turnedOn, turnOn] = useState<unknown>(NOTHING);
  const press = () => {
    turnOn(on ? NOTHING : of);
    return onPress();
  };
  const glyph = (
    <Icon name={on ? 'heart' : 'heart-outline'} size={icon} color={on ? RED : primary} />
  );
  return (
    <Touchable
      noPressLoading
      accessibilityLabel={on ? 'Remove from wishlist' : 'Save to wishlist'}
      accessibilityState={{ selected: on }}
      hitSlop={hitSlopFor(size)}
      onPress={press}
      style={[styles.disc, { width: size, height: size, borderRadius: size / 2 }]}
    >
      {on && turnedOn === of ? <Spring>{glyph}</Spring> : glyph}
    </Touchable>
  );
}

function Spring({ children }: { children: React.ReactNode }) {
  const moves = useCanAnimate();
  const scale = useAnimated(moves ? 0.6 : 1);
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

/** White in every look: photos have a light ground. */
const styles = StyleSheet.create({
  disc: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.94)',
    boxShadow: '0 1px 4px rgba(20,16,8,0.16)',
  },
});
