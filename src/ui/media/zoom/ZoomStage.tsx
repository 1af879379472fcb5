/*
 * Draws the photos as a row that slides sideways, with the zoom and pan applied to the current
 * one. `createZoom` holds the shared values that gestures, wheel and keys change; animated styles
 * read them without a React render. A change of photo goes out through `onIndexChange` and returns
 * as `current`, which an effect passes to `show`. The effects depend on their order: the photo is
 * shown first, then the saved zoom is restored.
 */
import { useEffect, useImperativeHandle, useRef, useState, type Ref, type RefObject } from 'react';
import { StyleSheet } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { View } from '@/ui/View';

import { listenToKeys, listenToWheel } from './desktopInput';
import { Photo } from './Photo';
import { createZoom, DOUBLE_TAP_ZOOM, type ZoomState, type Zoom } from './zoom';

interface ZoomStageProps {
  images: readonly string[];
  current: number;
  size: { width: number; height: number };
  onIndexChange: (to: number) => void;
  onZoom: () => void;
  /** Keeps the zoom between openings of the viewer. */
  savedZoom: RefObject<ZoomState | null>;
  /**
   * Lets the parent animate the zoom back to 1.
   */
  ref?: Ref<Pick<Zoom, 'reset'>>;
}

/** The gesture surface. Import it lazily, as it pulls in Reanimated and Gesture Handler. */
export function ZoomStage({
  images,
  current,
  size,
  onIndexChange,
  onZoom,
  savedZoom,
  ref,
}: ZoomStageProps) {
  // Passed as an initializer, so one zoom object lasts for the life of the component.
  const [zoom] = useState(createZoom);
  useImperativeHandle(ref, () => zoom, [zoom]);
  // Has no dependency list on purpose: it runs after every render, so the long-lived zoom object
  // calls the latest callbacks.
  useEffect(() => zoom.setHandlers({ onIndexChange, onZoom }));
  const { width, height } = size;
  const count = images.length;
  // False for the first `show`, so the viewer opens directly at its photo instead of sliding there
  // from the first.
  const hasShown = useRef(false);
  useEffect(() => {
    zoom.show({ index: current, count, width, height }, hasShown.current);
    hasShown.current = true;
  }, [zoom, current, count, width, height]);
  // Must stay below the `show` effect. Opening at index 3 changes the row's index from 0 and
  // resets the scale to 1, which would wipe out a zoom restored earlier. The cleanup saves the
  // zoom on unmounting.
  useEffect(() => {
    zoom.restore(savedZoom.current);
    return () => void (savedZoom.current = zoom.snapshot());
  }, [zoom, savedZoom]);

  const stage = useRef(null);
  useEffect(() => listenToWheel(stage.current, zoom.wheel), [zoom]);
  useEffect(() => listenToKeys(zoom.key), [zoom]);

  // A worklet copies all that it references, and `zoom.gesture` cannot be copied.
  const { slide } = zoom;
  const slideStyle = useAnimatedStyle(() => {
    'worklet';
    return { transform: [{ translateX: slide.get() }] };
  });
  // Only the current photo and its direct neighbours are mounted: at index 5, photos 4 to 6. A
  // neighbour is thus in place when a drag brings it into view.
  return (
    <GestureHandlerRootView style={size}>
      <GestureDetector gesture={zoom.gesture}>
        <View ref={stage} collapsable={false} style={[size, styles.stage]}>
          <Animated.View style={[StyleSheet.absoluteFill, slideStyle]}>
            {images.map((url, index) =>
              Math.abs(index - current) > 1 ? null : (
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
  // Translation precedes scale, so `x` and `y` remain stage points that the scale doesn't
  // multiply, as the limits in `zoomAround` assume.
  const zoomStyle = useAnimatedStyle(() => {
    'worklet';
    // All photos share one set of zoom values, so the others must ignore them and stay at scale 1.
    const isCurrent = row.get().index === index;
    return {
      transform: [
        { translateX: isCurrent ? x.get() : 0 },
        { translateY: isCurrent ? y.get() : 0 },
        { scale: isCurrent ? scale.get() : 1 },
      ],
    };
  });
  // At a width of 400, photo 2 sits at 800 and a slide of -800 brings it into view. The image is
  // requested for 2.4 times its width, to stay sharp after a double tap.
  return (
    <Animated.View style={[styles.photo, { left: index * size.width }, zoomStyle]}>
      <Photo url={url} size={size} resolution={DOUBLE_TAP_ZOOM} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  stage: { overflow: 'hidden' },
  photo: { position: 'absolute', top: 0 },
});
