import { useEffectEvent, useLayoutEffect, type ReactNode } from 'react';
import { Easing } from 'react-native';

import { Animated } from '@/ui/Animated';
import { between, NATIVE_DRIVER, useAnimatedValue, useCanAnimate } from '@/ui/motion/useLoop';

/** The items whose animation has started; a list recycles its rows, so a row can't remember it. */
const entered = new WeakSet<object>();

/** Fades and slides a row in, the first time that its `item` shows. */
export function AnimBubble({ item, children }: { item: object; children: ReactNode }) {
  const progress = useAnimatedValue(1);
  const canAnimate = useCanAnimate();
  const shouldAnimate = useEffectEvent(() => canAnimate && !entered.has(item));
  useLayoutEffect(() => {
    const animate = shouldAnimate();
    entered.add(item);
    if (!animate) return;
    progress.setValue(0);
    Animated.timing(progress, {
      toValue: 1,
      duration: 320,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    }).start();
    return () => progress.setValue(1);
  }, [item, progress]);
  return (
    <Animated.View
      style={{ opacity: progress, transform: [{ translateY: between(progress, 14, 0) }] }}
    >
      {children}
    </Animated.View>
  );
}
