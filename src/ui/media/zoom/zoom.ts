/** Pinch, pan and double-tap for the photo viewer. The handlers are worklets, run on the UI thread. */
import { Gesture } from 'react-native-gesture-handler';
import { makeMutable, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export const DOUBLE_TAP_ZOOM = 2.4;
const MAX_ZOOM = 5;
const TIMING = { duration: 220 };

/** The photos are laid out in a row, each the size of the stage. */
export interface Row {
  index: number;
  count: number;
  width: number;
  height: number;
}

/** The zoom and pan, saved when the viewer closes. */
export interface ZoomState {
  scale: number;
  x: number;
  y: number;
}

interface ZoomHandlers {
  onIndexChange: (to: number) => void;
  /** Called when the scale first exceeds 1. */
  onZoom: () => void;
}

const ARROWS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
const KEY_ZOOM: Record<string, number> = { '+': 1.5, '=': 1.5, '-': 1 / 1.5 };
const KEY_PAN_STEP = 80;

const clamp = (value: number, limit: number) => {
  'worklet';
  return Math.max(-limit, Math.min(limit, value));
};

export function createZoom() {
  let handlers: ZoomHandlers | null = null;
  const onIndexChange = (to: number) => handlers?.onIndexChange(to);
  const onZoom = () => handlers?.onZoom();

  const row = makeMutable<Row>({ index: 0, count: 0, width: 1, height: 1 });
  /** The row's horizontal offset. */
  const slide = makeMutable(0);
  const scale = makeMutable(1);
  /** The scale at the end of the running animation; taps and key presses continue from it. */
  const targetScale = makeMutable(1);
  const x = makeMutable(0);
  const y = makeMutable(0);

  const setTransform = (size: number, left: number, top: number, animated: boolean) => {
    'worklet';
    if (size > 1 && targetScale.get() === 1) scheduleOnRN(onZoom);
    targetScale.set(size);
    scale.set(animated ? withTiming(size, TIMING) : size);
    x.set(animated ? withTiming(left, TIMING) : left);
    y.set(animated ? withTiming(top, TIMING) : top);
  };

  /** Zooms around a focal point, and brings a photo that was dragged away back to its edges. */
  const zoomAround = (requested: number, left: number, top: number, animated = false) => {
    'worklet';
    const size = Math.max(1, Math.min(MAX_ZOOM, requested));
    const { width, height } = row.get();
    const [fromX, fromY] = [left - width / 2, top - height / 2];
    const factor = size / scale.get();
    setTransform(
      size,
      clamp(fromX - (fromX - x.get()) * factor, (width * (size - 1)) / 2),
      clamp(fromY - (fromY - y.get()) * factor, (height * (size - 1)) / 2),
      animated,
    );
  };

  const pinch = Gesture.Pinch().onChange((event) => {
    'worklet';
    zoomAround(scale.get() * event.scaleChange, event.focalX, event.focalY);
  });

  const pan = Gesture.Pan()
    .maxPointers(1)
    .minDistance(4)
    .onChange(({ changeX, changeY }) => {
      'worklet';
      if (scale.get() > 1) setTransform(scale.get(), x.get() + changeX, y.get() + changeY, false);
      else if (row.get().count > 1) slide.set(slide.get() + changeX);
    })
    .onEnd(({ translationX, velocityX }) => {
      'worklet';
      const { index, count, width } = row.get();
      const projected = translationX + velocityX * 0.15;
      const delta = scale.get() > 1 || Math.abs(projected) < width / 3 ? 0 : -Math.sign(projected);
      const to = Math.max(0, Math.min(count - 1, index + delta));
      slide.set(withTiming(-to * width, TIMING));
      if (to !== index) scheduleOnRN(onIndexChange, to);
    });

  /** When the last tap ended. */
  const tappedAt = makeMutable(0);
  const isQuick = makeMutable(false);
  // Each quick tap toggles the zoom: a double tap zooms in, and a third tap back out.
  const tap = Gesture.Tap()
    .onBegin(() => {
      'worklet';
      isQuick.set(Date.now() - tappedAt.get() < 300);
    })
    .onEnd(({ x: left, y: top }) => {
      'worklet';
      tappedAt.set(Date.now());
      if (isQuick.get()) zoomAround(targetScale.get() > 1 ? 1 : DOUBLE_TAP_ZOOM, left, top, true);
    });

  return {
    row,
    slide,
    scale,
    x,
    y,
    gesture: Gesture.Race(tap, Gesture.Simultaneous(pinch, pan)),
    setHandlers: (listener: ZoomHandlers) => void (handlers = listener),
    wheel: (delta: number, left: number, top: number) =>
      zoomAround(scale.get() * Math.exp(delta), left, top),
    /** Plus and minus zoom; the arrows pan or change the photo. Returns true when handled. */
    key(name: string): boolean {
      const { index, count, width, height } = row.get();
      const factor = KEY_ZOOM[name];
      const [right, down] = ARROWS[name] ?? [0, 0];
      const to = index + right;
      if (factor) zoomAround(targetScale.get() * factor, width / 2, height / 2, true);
      else if (!right && !down) return false;
      else if (targetScale.get() > 1) {
        setTransform(
          targetScale.get(),
          x.get() - right * KEY_PAN_STEP,
          y.get() - down * KEY_PAN_STEP,
          true,
        );
      } else if (to !== index && to >= 0 && to < count) onIndexChange(to);
      return true;
    },
    snapshot: (): ZoomState => ({
      scale: targetScale.get(),
      x: x.get(),
      y: y.get(),
    }),
    restore(saved: ZoomState | null) {
      if (!saved) return;
      targetScale.set(saved.scale);
      scale.set(saved.scale);
      x.set(saved.x);
      y.set(saved.y);
    },
    reset: () => setTransform(1, 0, 0, true),
    /** Moves to a photo; a change of photo resets the zoom. */
    show(next: Row, animated: boolean) {
      const before = row.get();
      if (before.index !== next.index) setTransform(1, 0, 0, false);
      row.set(next);
      const to = -next.index * next.width;
      slide.set(animated && before.width === next.width ? withTiming(to, TIMING) : to);
    },
  };
}

export type Zoom = ReturnType<typeof createZoom>;
