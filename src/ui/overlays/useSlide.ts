import { useEffect, useRef, useState } from 'react';
import { Dimensions, Easing, PanResponder } from 'react-native';

import { useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { NATIVE_DRIVER } from '../motion/useLoop';

/** Slides a sheet in and out, and lets it follow the finger. */
export function useSlide(visible: boolean, onClose: () => void, onGone: () => void) {
  const { reducedEffects } = useTheme();
  const [slide] = useState(createSlide);
  const gone = useRef(onGone);

  useEffect(() => {
    gone.current = onGone;
    slide.listen(onClose, reducedEffects);
  });
  useEffect(() => {
    if (visible) slide.open();
    else slide.close(() => gone.current());
  }, [slide, visible]);
  return slide;
}

function createSlide() {
  const outside = Dimensions.get('window').height;
  const offset = new Animated.Value(outside);
  const shade = new Animated.Value(0);
  let height = 0;
  let isOpen = false;
  let calm = false;
  let askToClose = () => {};

  const move = (open: boolean, then?: () => void) => {
    const timing = { duration: calm ? 0 : open ? 240 : 180, useNativeDriver: NATIVE_DRIVER };
    const easing = open ? Easing.out(Easing.cubic) : Easing.in(Easing.quad);
    Animated.parallel([
      Animated.timing(offset, { ...timing, toValue: open ? 0 : height || outside, easing }),
      Animated.timing(shade, { ...timing, toValue: open ? 1 : 0 }),
    ]).start(({ finished }) => finished && then?.());
  };

  const release = (far: boolean) => {
    if (far) askToClose();
    // The page may keep the sheet open, for instance while it saves.
    setTimeout(() => isOpen && move(true), far ? 60 : 0);
  };
  const drag = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx, dy }) => dy > 4 && dy > Math.abs(dx),
    onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(0, dy)),
    onPanResponderRelease: (_, { dy, vy }) => release(dy > height * 0.3 || vy > 0.8),
    onPanResponderTerminate: () => release(false),
  }).panHandlers;

  return {
    offset,
    shade,
    drag,
    listen(onClose: () => void, reducedEffects: boolean) {
      askToClose = onClose;
      calm = reducedEffects;
    },
    /** The sheet comes in once its height is known: it starts just below the window's edge. */
    measure(measured: number) {
      const first = height === 0;
      height = measured;
      if (!first || !isOpen) return;
      offset.setValue(height);
      move(true);
    },
    open() {
      isOpen = true;
      if (height) move(true);
    },
    close(then: () => void) {
      if (!isOpen) return;
      isOpen = false;
      move(false, () => {
        height = 0;
        offset.setValue(outside);
        then();
      });
    },
  };
}
