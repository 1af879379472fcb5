import { Dimensions, PanResponder } from 'react-native';

import { deviceStorage } from '@/platform/deviceStorage';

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

/** `margins` is the space that the anchor and the system bars take. */
interface DragArea {
  window: { width: number; height: number };
  margins: Offset;
}

/** Keeps a view anchored to the bottom right inside the window; offsets are never positive. */
export function clampOffset({ x, y }: Offset, size: number, { window, margins }: DragArea): Offset {
  const clamp = (value: number, extent: number, margin: number) =>
    Math.min(0, Math.max(value, -(extent - size - Math.max(MARGIN, margin))));
  return { x: clamp(x, window.width, margins.x), y: clamp(y, window.height, margins.y) };
}

/** On the web, releasing a mouse drag also fires a click on the dragged element. */
export function suppressNextClick() {
  const stop = (event: Event) => event.stopPropagation();
  globalThis.addEventListener?.('click', stop, true);
  setTimeout(() => globalThis.removeEventListener?.('click', stop, true));
}

/** Pan handlers and an animated position that is persisted across restarts. */
export function createDrag(storageKey: string, size: number) {
  const storage = deviceStorage.fabPosition.of(storageKey);
  const position = new Animated.ValueXY(ANCHOR);
  let area: DragArea = { window: Dimensions.get('window'), margins: ANCHOR };
  // The persisted position, perhaps from a larger window.
  let last = ANCHOR;
  const shown = () => clampOffset(last, size, area);
  const moved = (dx: number, dy: number) => ({ x: shown().x + dx, y: shown().y + dy });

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
    onPanResponderMove: (_event, { dx, dy }) => position.setValue(moved(dx, dy)),
    onPanResponderRelease: (_event, { dx, dy }) => {
      last = clampOffset(moved(dx, dy), size, area);
      springTo(last);
      suppressNextClick();
      void storage.write(last);
    },
    onPanResponderTerminate: () => springTo(shown()),
  });

  return {
    position,
    panHandlers,
    /** Keeps the view inside when the window has changed. */
    fitInto(next: DragArea) {
      area = next;
      position.setValue(shown());
    },
    async restore() {
      const stored = await storage.read();
      if (!stored) return;
      last = stored;
      position.setValue(shown());
    },
  };
}
