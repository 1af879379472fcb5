import { useEffect, useState } from 'react';
import { Easing, Platform } from 'react-native';

import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { useIsFocused } from '../navigation/nav';

/** For `useNativeDriver`; the web has no native driver. */
export const NATIVE_DRIVER = Platform.OS !== 'web';

/** True when the user's or the device's reduce-motion setting is on. */
export const useReducedEffects = () => useTheme().reducedEffects;

/** False on an unfocused screen and with reduced effects. */
export function useCanAnimate(): boolean {
  const focused = useIsFocused();
  const reducedEffects = useReducedEffects();
  return focused && !reducedEffects;
}

export const useAnimatedValue = (initial: number) => useState(() => new Animated.Value(initial))[0];

export const yoyoTiming = (value: Animated.Value, duration: number) => {
  const half = (toValue: number) =>
    Animated.timing(value, {
      toValue,
      duration,
      easing: Easing.inOut(Easing.sin),
      useNativeDriver: NATIVE_DRIVER,
    });
  return Animated.sequence([half(1), half(0)]);
};

export const linearTiming = (value: Animated.Value, duration: number) =>
  Animated.timing(value, {
    toValue: 1,
    duration,
    easing: Easing.linear,
    useNativeDriver: NATIVE_DRIVER,
  });

/**
 * Loops from 0 to 1 and back, or restarts at 0 without `yoyo`. Stays at 0.5 while
 * animations are off.
 */
export function useLoop(duration: number, { delay = 0, yoyo = true } = {}): Animated.Value {
  const value = useAnimatedValue(0);
  const canAnimate = useCanAnimate();
  useEffect(() => {
    if (!canAnimate) {
      value.setValue(0.5);
      return;
    }
    value.setValue(0);
    const cycle = yoyo ? yoyoTiming(value, duration) : linearTiming(value, duration);
    const loop = Animated.loop(delay ? Animated.sequence([Animated.delay(delay), cycle]) : cycle);
    loop.start();
    return () => loop.stop();
  }, [value, canAnimate, duration, delay, yoyo]);
  return value;
}

/** Interpolates a 0 to 1 value to `from` to `to`. */
export const between = (value: Animated.Value, from: number, to: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [from, to] });
