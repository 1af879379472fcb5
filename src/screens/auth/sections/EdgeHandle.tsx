/*
 * Draws a small tab that reacts to a press and follows a vertical drag. The drag handlers write
 * its position to a module-level store, and the component reads it back with `useStore`, so a move
 * redraws the tab. Both sides pass the value through `topIn`, which fits it to the current window.
 */
import { useState } from 'react';
import { Dimensions, PanResponder, StyleSheet, useWindowDimensions } from 'react-native';

import { createStore, useStore } from '@/lib/store';
import { useTheme } from '@/theme/current';
import { suppressNextClick } from '@/ui/buttons/drag';
import { Icon } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

/**
 * Movement of up to 4 stays a press; beyond that the track takes the gesture over from the button
 * inside it.
 */
const DRAG_THRESHOLD = 4;
const HIT_SLOP = { top: 5, bottom: 5, right: 8 };

/** Where the user left the handle; it outlives the component but isn't persisted. */
const position = createStore<number | null>(null);

/**
 * In a window 800 high the default is 496 and the range 70 to 650. The outer `Math.max` lets 70
 * win when the window is too short for both limits.
 */
const topIn = (height: number, top: number | null) =>
  Math.max(70, Math.min(top ?? Math.round(height * 0.62), height - 150));

function createDragHandlers() {
  let start = 0;
  let touchedAt = 0;
  // Reads the height on each call, because the handlers are created once and the window can change
  // size later.
  const clamp = (top: number | null) => topIn(Dimensions.get('window').height, top);
  return PanResponder.create({
    // Only notes where the touch began; returning false leaves the touch to the button, so a plain
    // press still works.
    onStartShouldSetPanResponderCapture: ({ nativeEvent }) => {
      start = clamp(position.get());
      touchedAt = nativeEvent.pageY;
      return false;
    },
    onMoveShouldSetPanResponderCapture: (_event, { dy }) => Math.abs(dy) > DRAG_THRESHOLD,
    onPanResponderTerminationRequest: () => false,
    // With the tab at 300 and the finger down at 500, moving to 540 puts the tab at 340.
    onPanResponderMove: (_event, { moveY }) => position.set(clamp(start + moveY - touchedAt)),
    onPanResponderRelease: suppressNextClick,
  }).panHandlers;
}

/** A tab on the left edge that can be dragged up and down. */
export function EdgeHandle({ onPress }: { onPress: () => void }) {
  const { primary } = useTheme();
  const top = topIn(useWindowDimensions().height, useStore(position));
  // The initialiser runs once, so `start` and `touchedAt` survive the redraws during a drag.
  const [dragHandlers] = useState(createDragHandlers);
  return (
    <View {...dragHandlers} style={[styles.track, { top }]}>
      <Touchable
        accessibilityLabel="Switch section (drag to move)"
        hitSlop={HIT_SLOP}
        onPress={onPress}
        style={[styles.tab, { backgroundColor: primary }]}
      >
        <Icon name="swap-horizontal" size={12} color="#fff" />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  track: { position: 'absolute', left: 0, zIndex: 9998, opacity: 0.55 },
  tab: {
    width: 16,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    borderTopRightRadius: 10,
    borderBottomRightRadius: 10,
  },
});
