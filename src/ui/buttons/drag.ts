import { Dimensions, PanResponder } from 'react-native';

import { keyValue } from '@/platform/store';

import { Animated } from '../Animated';
import { NATIVE_DRIVER } from '../motion/useLoop';

interface Offset {
  x: number;
  y: number;
}

const ANCHOR: Offset = { x: 0, y: 0 };
/** Smaller movements count as a tap. */
const DRAG_THRESHOLD = 5;
const MARGIN = 16;

export function readOffset(text: string | null): Offset | null {
  try {
    const { x, y } = (JSON.parse(text ?? 'null') ?? {}) as Partial<Offset>;
    return typeof x === 'number' && typeof y === 'number' ? { x, y } : null;
  } catch {
    return null;
  }
}

/** Keeps a view anchored to the bottom right inside the window; offsets are never positive. */
export function clampOffset({ x, y }: Offset, size: number, window: WindowSize): Offset {
  const clamp = (value: number, extent: number) =>
    Math.min(0, Math.max(value, -(extent - size - MARGIN)));
  return { x: clamp(x, window.width), y: clamp(y, window.height) };
}
type WindowSize = { width: number; height: number };

/** On the web, releasing a mouse drag also fires a click on the dragged element. */
export function suppressNextClick() {
  const stop = (event: Event) => event.stopPropagation();
  globalThis.addEventListener?.('click', stop, true);
  setTimeout(() => globalThis.removeEventListener?.('click', stop, true));
}

/** Pan handlers and an animated position that is persisted across restarts. */
export function createDrag(storageKey: string, size: number) {
  const position = new Animated.ValueXY(ANCHOR);
  let last = ANCHOR;

  const springTo = (offset: Offset) =>
    Animated.spring(position, {
      toValue: offset,
      friction: 8,
      tension: 90,
      useNativeDriver: NATIVE_DRIVER,
    }).start();

  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => false,
    onMoveShouldSetPanResponder: (_event, { dx, dy }) =>
      Math.abs(dx) > DRAG_THRESHOLD || Math.abs(dy) > DRAG_THRESHOLD,
    onPanResponderMove: (_event, { dx, dy }) =>
      position.setValue({ x: last.x + dx, y: last.y + dy }),
    onPanResponderRelease: (_event, { dx, dy }) => {
      last = clampOffset({ x: last.x + dx, y: last.y + dy }, size, Dimensions.get('window'));
      springTo(last);
      suppressNextClick();
      keyValue.setItem(storageKey, JSON.stringify(last)).catch(() => undefined);
    },
    onPanResponderTerminate: () => springTo(last),
  });

  return {
    position,
    panHandlers,
    async restore() {
      const stored = readOffset(await keyValue.getItem(storageKey).catch(() => null));
      if (!stored) return;
      last = stored;
      position.setValue(stored);
    },
  };
}
