import { Dimensions, PanResponder } from 'react-native';

import { keyValue } from '@/platform/store';

import { Animated } from '../Animated';
import { NATIVE_DRIVER } from '../motion/useLoop';

export interface Offset {
  x: number;
  y: number;
}

const ANCHOR: Offset = { x: 0, y: 0 };
/** A finger that moves less than this taps. */
const THRESHOLD = 5;
const MARGIN = 16;

export function readOffset(text: string | null): Offset | null {
  try {
    const { x, y } = (JSON.parse(text ?? 'null') ?? {}) as Partial<Offset>;
    return typeof x === 'number' && typeof y === 'number' ? { x, y } : null;
  } catch {
    return null;
  }
}

/** Keeps something that hangs in the bottom right corner inside the window: it goes left and up. */
export function clampOffset({ x, y }: Offset, size: number, window: Window): Offset {
  const within = (value: number, room: number) =>
    Math.min(0, Math.max(value, -(room - size - MARGIN)));
  return { x: within(x, window.width), y: within(y, window.height) };
}
type Window = { width: number; height: number };

/** A browser takes the end of a drag with the mouse for a click on what was dragged. */
function ignoreClick() {
  const stop = (event: Event) => event.stopPropagation();
  globalThis.addEventListener?.('click', stop, true);
  setTimeout(() => globalThis.removeEventListener?.('click', stop, true));
}

/** Something that follows the finger, and stays where it was left, also over a restart. */
export function createDrag(storedAs: string, size: number) {
  const position = new Animated.ValueXY(ANCHOR);
  let last = ANCHOR;

  const springTo = (place: Offset) =>
    Animated.spring(position, {
      toValue: place,
      friction: 8,
      tension: 90,
      useNativeDriver: NATIVE_DRIVER,
    }).start();

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => false,
    onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
      Math.abs(dx) > THRESHOLD || Math.abs(dy) > THRESHOLD,
    onPanResponderMove: (_event, { dx, dy }) =>
      position.setValue({ x: last.x + dx, y: last.y + dy }),
    onPanResponderRelease: (_event, { dx, dy }) => {
      last = clampOffset({ x: last.x + dx, y: last.y + dy }, size, Dimensions.get('window'));
      springTo(last);
      ignoreClick();
      keyValue.setItem(storedAs, JSON.stringify(last)).catch(() => undefined);
    },
    onPanResponderTerminate: () => springTo(last),
  });

  return {
    position,
    panHandlers,
    async restore() {
      const stored = readOffset(await keyValue.getItem(storedAs).catch(() => null));
      if (!stored) return;
      last = stored;
      position.setValue(stored);
    },
  };
}
