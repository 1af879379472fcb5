import { useEffect, useState } from 'react';
import { Easing, Platform } from 'react-native';

import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { useIsFocused } from '../navigation/nav';

/** The phone moves things away from the app's own thread; the browser has no such driver. */
export const NATIVE_DRIVER = Platform.OS !== 'web';

/** Whether things may move here: not on a covered page, and not for those who ask for calm. */
export function useCanAnimate(): boolean {
  const focused = useIsFocused();
  const { reducedEffects } = useTheme();
  return focused && !reducedEffects;
}

export const useAnimated = (initial: number) => useState(() => new Animated.Value(initial))[0];

export const swing = (value: Animated.Value, duration: number) => {
  const half = (toValue: number) =>
    Animated.timing(value, {
      toValue,
      duration,
      easing: Easing.inOut(Easing.sin),
      useNativeDriver: NATIVE_DRIVER,
    });
  return Animated.sequence([half(1), half(0)]);
};

export const turn = (value: Animated.Value, duration: number) =>
  Animated.timing(value, {
    toValue: 1,
    duration,
    easing: Easing.linear,
    useNativeDriver: NATIVE_DRIVER,
  });

/**
 * A value that goes from 0 to 1 and back without end, or jumps back without `yoyo`. It rests in
 * the middle while nothing may move.
 */
export function useLoop(duration: number, { delay = 0, yoyo = true } = {}): Animated.Value {
  const value = useAnimated(0);
  const moving = useCanAnimate();
  useEffect(() => {
    if (!moving) {
      value.setValue(0.5);
      return;
    }
    value.setValue(0);
    const cycle = yoyo ? swing(value, duration) : turn(value, duration);
    const loop = Animated.loop(delay ? Animated.sequence([Animated.delay(delay), cycle]) : cycle);
    loop.start();
    return () => loop.stop();
  }, [value, moving, duration, delay, yoyo]);
  return value;
}

/** A loop's value on a range of its own. */
export const between = (value: Animated.Value, from: number, to: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
