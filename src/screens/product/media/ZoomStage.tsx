/*
 * Lays photos side by side in a row and lets one zoom object, kept for the component's life, move
 * and scale them. Props reach that object through effects, and gestures, wheel and keys feed it
 * directly. It answers through onTurn and onZoom, while its shared values drive the animated
 * styles, so a moving finger needs no React render. The effects depend on their order: the row has
 * to be shown before an earlier zoom can be restored.
 */
import { useEffect, useRef, useState, type RefObject } from 'react';
import { StyleSheet } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { View } from '@/ui/View';

import { listenToKeys, listenToWheel } from './desktopInput';
import { Photo } from './Photo';
import { createZoom, DOUBLE_TAP_ZOOM, type Left, type Zoom } from './zoom';

export interface ZoomStageProps {
  images: readonly string[];
  at: number;
  size: { width: number; height: number };
  /**
   * Asks the owner for another index; the row counts as turned once `at` comes back changed.
   */
  onTurn: (to: number) => void;
  onZoom: () => void;
  /** How the last photo was left, to be found again. */
  left: RefObject<Left | null>;
}

/** The photos under the fingers. It comes with two libraries, so load it when it is to be seen. */
export function ZoomStage({ images, at, size, onTurn, onZoom, left }: ZoomStageProps) {
  const [zoom] = useState(createZoom);
  // Has no dependency list on purpose: after every render the zoom object gets the newest
  // callbacks, so a gesture never calls an outdated one.
  useEffect(() => zoom.tell({ onTurn, onZoom }));
  const { width, height } = size;
  const count = images.length;
  const isShown = useRef(false);
  // The first run places the row at once, since isShown is still false; later changes of `at` may
  // slide there.
  useEffect(() => {
    zoom.show({ at, count, width, height }, isShown.current);
    isShown.current = true;
  }, [zoom, at, count, width, height]);
  // Must stay below the effect above: restore compares left.at with the row's index, which is 0
  // until show has run.
  useEffect(() => {
    zoom.restore(left.current);
    // On unmount the state goes into the caller's ref, which outlives this component.
    return () => void (left.current = zoom.now());
  }, [zoom, left]);

  const stage = useRef(null);
  useEffect(() => listenToWheel(stage.current, zoom.wheel), [zoom]);
  useEffect(() => listenToKeys(zoom.key), [zoom]);

  // A worklet takes along all that it names, and the gesture beside these values can't go.
  const { slide } = zoom;
  const sliding = useAnimatedStyle(() => {
    'worklet';
    // With a width of 400 and `at` 2 the row rests at -800, which brings the photo whose left is
    // 800 to the stage's edge.
    return { transform: [{ translateX: slide.get() }] };
  });
  return (
    <GestureHandlerRootView style={size}>
      <GestureDetector gesture={zoom.gesture}>
        <View ref={stage} collapsable={false} style={[size, styles.stage]}>
          <Animated.View style={[StyleSheet.absoluteFill, sliding]}>
            {images.map((url, index) =>
              Math.abs(index - at) > 1 ? null : (
                <ZoomedPhoto key={index} zoom={zoom} index={index} url={url} size={size} />
              ),
            )}
          </Animated.View>
        </View>
      </GestureDetector>
    </GestureHandlerRootView>
  );
}

interface ZoomedPhotoProps {
  zoom: Zoom;
  index: number;
  url: string;
  size: { width: number; height: number };
}

function ZoomedPhoto({ zoom, index, url, size }: ZoomedPhotoProps) {
  const { row, x, y, scale } = zoom;
  const moving = useAnimatedStyle(() => {
    'worklet';
    // x, y and scale are shared by the whole row, so only the current photo may take them; its
    // neighbours stay whole.
    const isShown = row.get().at === index;
    return {
      transform: [
        { translateX: isShown ? x.get() : 0 },
        { translateY: isShown ? y.get() : 0 },
        { scale: isShown ? scale.get() : 1 },
      ],
    };
  });
  // The place comes from the index, not from the layout, so leaving out distant photos shifts none
  // of the others.
  return (
    <Animated.View style={[styles.photo, { left: index * size.width }, moving]}>
      <Photo url={url} size={size} detail={DOUBLE_TAP_ZOOM} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  stage: { overflow: 'hidden' },
  photo: { position: 'absolute', top: 0 },
});
