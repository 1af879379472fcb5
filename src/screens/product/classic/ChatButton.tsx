/*
 * Draws a round gradient button fixed above the bottom inset, with a pulsing halo behind it when
 * animation is allowed. The halo comes first in the anchor, so the button is painted over it, and
 * it takes no touches.
 */
import { useEffect } from 'react';
import { Easing, StyleSheet } from 'react-native';

import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Animated } from '@/ui/Animated';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { useBottomInset } from '@/ui/layout/insets';
import { between, NATIVE_DRIVER, useAnimatedValue, useCanAnimate } from '@/ui/motion/useLoop';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

const SIZE = 46;

/** The floating button that opens the support chat. */
export function ChatButton({ onPress }: { onPress: () => void }) {
  const bottom = useBottomInset() + 20;
  const canAnimate = useCanAnimate();
  return (
    <View style={[styles.anchor, { bottom }]}>
      {canAnimate ? <Halo /> : null}
      <Touchable
        accessibilityLabel="Chat about this piece"
        hitSlop={hitSlopFor(SIZE)}
        onPress={onPress}
      >
        <Gradient
          colors={['#67e8f9', '#818cf8', '#7c3aed']}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.face}
        >
          <Icon name="planet" size={22} color="#ffffff" />
          <Icon name="sparkles" size={10} color="#ffffff" style={styles.sparkles} />
        </Gradient>
      </Touchable>
    </View>
  );
}

/**
 * Being a separate component, it starts its loop when mounted and stops it when unmounted, so no
 * animation runs while motion is off.
 */
function Halo() {
  const progress = useAnimatedValue(0);
  useEffect(() => {
    const loop = Animated.loop(
      Animated.timing(progress, {
        toValue: 1,
        duration: 1800,
        easing: Easing.out(Easing.ease),
        useNativeDriver: NATIVE_DRIVER,
      }),
    );
    loop.start();
    return () => loop.stop();
  }, [progress]);
  // Each 1.8 second pass fades the halo out completely, which hides the jump back to the start. At
  // progress 0.3, halfway to 0.6, the opacity is 0.375.
  const opacity = progress.interpolate({ inputRange: [0, 0.6, 1], outputRange: [0.55, 0.2, 0] });
  const transform = [{ scale: between(progress, 1, 2) }];
  return <Animated.View style={[styles.halo, { opacity, transform }]} />;
}

/**
 * Shared by the face and the halo so that both begin at the same size; a radius of 23 makes the 46
 * point square a circle.
 */
const circle = { width: SIZE, height: SIZE, borderRadius: SIZE / 2 };

const styles = StyleSheet.create({
  anchor: { position: 'absolute', alignSelf: 'center' },
  face: { ...circle, alignItems: 'center', justifyContent: 'center' },
  sparkles: { position: 'absolute', top: 8, right: 8 },
  halo: { ...circle, position: 'absolute', backgroundColor: '#818cf8', pointerEvents: 'none' },
});
