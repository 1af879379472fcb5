/**
 * How a photo follows the fingers: two zoom it, one moves it or turns to the next. What runs while
 * they move runs beside the app's own thread, and is marked as a worklet for that.
 */
import { Gesture } from 'react-native-gesture-handler';
import { makeMutable, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export const DOUBLE_TAP_ZOOM = 2.4;
const MOST = 5;
const MOVE = { duration: 220 };

/** The photos lie side by side, each as large as the stage. */
export interface Row {
  at: number;
  count: number;
  width: number;
  height: number;
}

/** A photo as it was left. */
export interface Left {
  at: number;
  scale: number;
  x: number;
  y: number;
}

export interface Told {
  onTurn: (to: number) => void;
  /** The photo is shown larger from now on. */
  onZoom: () => void;
}

/** Which way an arrow key moves what is seen. */
const ARROWS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};
const KEY_ZOOM: Record<string, number> = { '+': 1.5, '=': 1.5, '-': 1 / 1.5 };
const KEY_WAY = 80;

const within = (value: number, limit: number) => {
  'worklet';
  return Math.max(-limit, Math.min(limit, value));
};

export function createZoom() {
  let told: Told | null = null;
  const onTurn = (to: number) => told?.onTurn(to);
  const onZoom = () => told?.onZoom();

  const row = makeMutable<Row>({ at: 0, count: 0, width: 1, height: 1 });
  /** How far the whole row is moved. */
  const slide = makeMutable(0);
  const scale = makeMutable(1);
  /** Where a smooth change will end: the next key press goes on from there. */
  const goal = makeMutable(1);
  const x = makeMutable(0);
  const y = makeMutable(0);

  /** A photo is never pushed further than its own edge. */
  const place = (size: number, left: number, top: number, smooth: boolean) => {
    'worklet';
    const { width, height } = row.get();
    const to = {
      x: within(left, (width * (size - 1)) / 2),
      y: within(top, (height * (size - 1)) / 2),
    };
    if (size > 1 && scale.get() === 1) scheduleOnRN(onZoom);
    goal.set(size);
    scale.set(smooth ? withTiming(size, MOVE) : size);
    x.set(smooth ? withTiming(to.x, MOVE) : to.x);
    y.set(smooth ? withTiming(to.y, MOVE) : to.y);
  };

  /** Zooms so that what lies under a point of the stage stays under it. */
  const zoomAbout = (wanted: number, left: number, top: number, smooth = false) => {
    'worklet';
    const size = Math.max(1, Math.min(MOST, wanted));
    const { width, height } = row.get();
    const [fromX, fromY] = [left - width / 2, top - height / 2];
    const growth = size / scale.get();
    place(size, fromX - (fromX - x.get()) * growth, fromY - (fromY - y.get()) * growth, smooth);
  };

  const pinch = Gesture.Pinch().onChange((event) => {
    'worklet';
    zoomAbout(scale.get() * event.scaleChange, event.focalX, event.focalY);
  });

  const pan = Gesture.Pan()
    .maxPointers(1)
    .minDistance(4)
    .onChange(({ changeX, changeY }) => {
      'worklet';
      if (scale.get() > 1) place(scale.get(), x.get() + changeX, y.get() + changeY, false);
      else if (row.get().count > 1) slide.set(slide.get() + changeX);
    })
    .onEnd(({ translationX, velocityX }) => {
      'worklet';
      const { at, count, width } = row.get();
      const far = translationX + velocityX * 0.15;
      const by = scale.get() > 1 || Math.abs(far) < width / 3 ? 0 : -Math.sign(far);
      const to = Math.max(0, Math.min(count - 1, at + by));
      slide.set(withTiming(-to * width, MOVE));
      if (to !== at) scheduleOnRN(onTurn, to);
    });

  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .maxDelay(300)
    .onEnd((event) => {
      'worklet';
      zoomAbout(scale.get() > 1 ? 1 : DOUBLE_TAP_ZOOM, event.x, event.y, true);
    });

  return {
    row,
    slide,
    scale,
    x,
    y,
    gesture: Gesture.Race(doubleTap, Gesture.Simultaneous(pinch, pan)),
    tell: (listener: Told) => void (told = listener),
    /** For a wheel, which turns in small steps. */
    wheel: (by: number, left: number, top: number) =>
      zoomAbout(scale.get() * Math.exp(by), left, top),
    /** For a keyboard: plus and minus zoom, the arrows move the photo or turn to the next. */
    key(name: string): boolean {
      const { at, count, width, height } = row.get();
      const growth = KEY_ZOOM[name];
      const [right, down] = ARROWS[name] ?? [0, 0];
      const to = at + right;
      if (growth) zoomAbout(goal.get() * growth, width / 2, height / 2, true);
      else if (!right && !down) return false;
      else if (goal.get() > 1) {
        place(goal.get(), x.get() - right * KEY_WAY, y.get() - down * KEY_WAY, true);
      } else if (to !== at && to >= 0 && to < count) onTurn(to);
      return true;
    },
    now: (): Left => ({ at: row.get().at, scale: goal.get(), x: x.get(), y: y.get() }),
    /** The photo that was looked at last is found as it was left; another one whole. */
    restore(left: Left | null) {
      if (!left || left.at !== row.get().at) return;
      goal.set(left.scale);
      scale.set(left.scale);
      x.set(left.x);
      y.set(left.y);
    },
    /** Brings a photo into sight, whole. */
    show(next: Row, smooth: boolean) {
      const before = row.get();
      if (before.at !== next.at) place(1, 0, 0, false);
      row.set(next);
      const to = -next.at * next.width;
      slide.set(smooth && before.width === next.width ? withTiming(to, MOVE) : to);
    },
  };
}

export type Zoom = ReturnType<typeof createZoom>;
