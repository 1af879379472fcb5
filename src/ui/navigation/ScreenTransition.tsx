import { createContext, useLayoutEffect, useRef, type ReactNode, type RefObject } from 'react';
import { Easing, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { between, useAnimated, NATIVE_DRIVER } from '../motion/useLoop';

interface ScreenTransitionProps {
  /** A change plays the entrance again. */
  routeKey?: unknown;
  /** "forward", "back", or anything else for a neutral entrance. */
  dir?: string;
  /** A covered page stands still; it comes in again when it returns to the top. */
  covered?: boolean;
  /** There from the start, as the first page of a launch. */
  still?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

interface Entrance {
  opacity: number;
  x: number;
  y: number;
  scale: number;
}
const neutral: Entrance = { opacity: 0, x: 0, y: 14, scale: 0.985 };
const entrances: Record<string, Entrance> = {
  forward: { opacity: 0, x: 36, y: 0, scale: 0.985 },
  back: { opacity: 0.55, x: -26, y: 0, scale: 0.99 },
};

/** True while a page that was there from the start is first drawn: nothing in it comes in, either. */
export const SkipEntranceContext = createContext<RefObject<boolean> | null>(null);

/** Lets a page or a tab come in from the side that the person moves to. */
export function ScreenTransition({
  routeKey,
  dir = 'none',
  covered = false,
  still = false,
  style,
  children,
}: ScreenTransitionProps) {
  const { reducedEffects } = useTheme();
  const shown = useAnimated(reducedEffects || still ? 1 : 0);
  const direction = useRef(dir);
  const isThere = useRef(still);
  useLayoutEffect(() => void (direction.current = dir));
  useLayoutEffect(() => {
    if (covered) return;
    if (reducedEffects || isThere.current) {
      isThere.current = false;
      shown.setValue(1);
      return;
    }
    shown.setValue(0);
    const entrance = Animated.timing(shown, {
      toValue: 1,
      duration: direction.current === 'back' ? 160 : 200,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    entrance.start();
    return () => entrance.stop();
  }, [shown, reducedEffects, covered, routeKey]);

  const from = entrances[dir] ?? neutral;
  const motion = {
    opacity: between(shown, from.opacity, 1),
    transform: [
      { translateX: between(shown, from.x, 0) },
      { translateY: between(shown, from.y, 0) },
      { scale: between(shown, from.scale, 1) },
    ],
  };
  return (
    <Animated.View style={[styles.page, style, motion]}>
      <SkipEntranceContext value={isThere}>{children}</SkipEntranceContext>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
