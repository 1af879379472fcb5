import { useRef } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';

/** Doubling the distance between the fingers adds this much to the zoom. */
const ZOOM_PER_DOUBLING = 0.3;

function fingerDistance({ nativeEvent }: GestureResponderEvent) {
  const [a, b] = nativeEvent.touches;
  return a && b ? Math.hypot(a.pageX - b.pageX, a.pageY - b.pageY) : 0;
}

/** Responder props that turn a pinch into a camera zoom from 0 to 1. */
export function usePinchZoom(zoom: number, onChange?: (zoom: number) => void): ViewProps {
  const start = useRef({ distance: 0, zoom });
  if (!onChange) return {};
  const onFingersChange = (event: GestureResponderEvent) => {
    start.current = { distance: fingerDistance(event), zoom };
  };
  return {
    // Android's modal takes every touch that nobody claims at its start, and then keeps it.
    onStartShouldSetResponder: () => true,
    onResponderStart: onFingersChange,
    onResponderEnd: onFingersChange,
    onResponderMove: (event) => {
      const scale = fingerDistance(event) / start.current.distance;
      if (!scale || !Number.isFinite(scale)) return;
      const next = start.current.zoom + Math.log2(scale) * ZOOM_PER_DOUBLING;
      onChange(Math.min(1, Math.max(0, next)));
    },
  };
}
