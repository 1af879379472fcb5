import type { ReactNode } from 'react';
import { type StyleProp, type ViewStyle } from 'react-native';

import { Animated } from '../Animated';
import { View } from '../View';

interface ParallaxLayerProps {
  /** The screen's animated scroll offset. */
  scrollY?: Animated.Value;
  factor?: number;
  /** The offset at which the layer has faded; 0 disables fading. */
  fadeAt?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Scrolls more slowly than the content around it. */
export function ParallaxLayer({
  scrollY,
  factor = 0.35,
  fadeAt = 0,
  style,
  children,
}: ParallaxLayerProps) {
  if (!scrollY) return <View style={style}>{children}</View>;
  const translateY = scrollY.interpolate({
    inputRange: [-200, 600],
    outputRange: [-200 * factor, 600 * factor],
    extrapolate: 'clamp',
  });
  const fade = fadeAt > 0 && {
    opacity: scrollY.interpolate({
      inputRange: [0, fadeAt],
      outputRange: [1, 0.25],
      extrapolate: 'clamp',
    }),
  };
  return (
    <Animated.View style={[style, fade, { transform: [{ translateY }] }]}>{children}</Animated.View>
  );
}
