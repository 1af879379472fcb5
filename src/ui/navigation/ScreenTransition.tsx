import { createContext, useLayoutEffect, useRef, type ReactNode, type RefObject } from 'react';
import { Easing, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { Animated } from '../Animated';
import { between, useAnimatedValue, useReducedEffects, NATIVE_DRIVER } from '../motion/useLoop';

interface ScreenTransitionProps {
  /** Changing it replays the entrance. */
  routeKey?: unknown;
  /** "forward", "back", or anything else for a neutral entrance. */
  dir?: string;
  /** A covered screen doesn't animate; the entrance replays when it is uncovered. */
  covered?: boolean;
  /** Skips the first entrance, as for the initial screen. */
  skipEntrance?: boolean;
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

/** True during the first render of a screen that skips its entrance, so that its children do too. */
export const SkipEntranceContext = createContext<RefObject<boolean> | null>(null);

/** Animates a screen or tab in from the direction of navigation. */
export function ScreenTransition({
  routeKey,
  dir = 'none',
  covered = false,
  skipEntrance = false,
  style,
  children,
}: ScreenTransitionProps) {
  const reducedEffects = useReducedEffects();
  const progress = useAnimatedValue(reducedEffects || skipEntrance ? 1 : 0);
  const direction = useRef(dir);
  const skipEntranceRef = useRef(skipEntrance);
  useLayoutEffect(() => void (direction.current = dir));
  useLayoutEffect(() => {
    if (covered) return;
    if (reducedEffects || skipEntranceRef.current) {
      skipEntranceRef.current = false;
      progress.setValue(1);
      return;
    }
    progress.setValue(0);
    const entrance = Animated.timing(progress, {
      toValue: 1,
      duration: direction.current === 'back' ? 160 : 200,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    });
    entrance.start();
    return () => entrance.stop();
  }, [progress, reducedEffects, covered, routeKey]);

  const from = entrances[dir] ?? neutral;
  const motion = {
    opacity: between(progress, from.opacity, 1),
    transform: [
      { translateX: between(progress, from.x, 0) },
      { translateY: between(progress, from.y, 0) },
      { scale: between(progress, from.scale, 1) },
    ],
  };
  return (
    <Animated.View style={[styles.screen, style, motion]}>
      <SkipEntranceContext value={skipEntranceRef}>{children}</SkipEntranceContext>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
