import { useEffect, useEffectEvent, useState } from 'react';
import { Dimensions, Easing, PanResponder } from 'react-native';

import { Animated } from '../Animated';
import { NATIVE_DRIVER, useReducedEffects } from '../motion/useLoop';

/** Animates a sheet in and out and handles drag-to-dismiss. */
export function useSlide(visible: boolean, onClose: () => void, onClosed: () => void) {
  const reducedEffects = useReducedEffects();
  const [slide] = useState(createSlide);
  const handleClosed = useEffectEvent(onClosed);

  useEffect(() => {
    slide.configure(onClose, reducedEffects);
  });
  useEffect(() => {
    if (visible) slide.open();
    else slide.close(() => handleClosed());
  }, [slide, visible]);
  return slide;
}

function createSlide() {
  const offscreen = Dimensions.get('window').height;
  const offset = new Animated.Value(offscreen);
  const backdropOpacity = new Animated.Value(0);
  let height = 0;
  let isOpen = false;
  let skipAnimation = false;
  let requestClose = () => {};

  const animate = (open: boolean, onDone?: () => void) => {
    const timing = {
      duration: skipAnimation ? 0 : open ? 240 : 180,
      useNativeDriver: NATIVE_DRIVER,
    };
    const easing = open ? Easing.out(Easing.cubic) : Easing.in(Easing.quad);
    Animated.parallel([
      Animated.timing(offset, { ...timing, toValue: open ? 0 : height || offscreen, easing }),
      Animated.timing(backdropOpacity, { ...timing, toValue: open ? 1 : 0 }),
    ]).start(({ finished }) => finished && onDone?.());
  };

  const release = (shouldClose: boolean) => {
    if (shouldClose) requestClose();
    // The parent may keep the sheet open, for instance while saving; then it snaps back.
    setTimeout(() => isOpen && animate(true), shouldClose ? 60 : 0);
  };
  const panHandlers = PanResponder.create({
    // Android's modal takes every touch that nobody claims at its start, and then keeps it.
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: (_, { dx, dy }) => dy > 4 && dy > Math.abs(dx),
    onPanResponderMove: (_, { dy }) => offset.setValue(Math.max(0, dy)),
    onPanResponderRelease: (_, { dy, vy }) => release(dy > height * 0.3 || vy > 0.8),
    onPanResponderTerminate: () => release(false),
  }).panHandlers;

  return {
    offset,
    backdropOpacity,
    panHandlers,
    configure(onClose: () => void, reducedEffects: boolean) {
      requestClose = onClose;
      skipAnimation = reducedEffects;
    },
    /** The entrance waits for the first layout, so that it can start just below the window. */
    measure(measured: number) {
      const isFirstLayout = height === 0;
      height = measured;
      if (!isFirstLayout || !isOpen) return;
      offset.setValue(height);
      animate(true);
    },
    open() {
      isOpen = true;
      if (height) animate(true);
    },
    close(onDone: () => void) {
      if (!isOpen) return;
      isOpen = false;
      animate(false, () => {
        height = 0;
        offset.setValue(offscreen);
        onDone();
      });
    },
  };
}
