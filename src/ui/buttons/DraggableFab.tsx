import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, type StyleProp, type ViewStyle } from 'react-native';

import { deviceStorage } from '@/platform/deviceStorage';

import { createDrag } from './drag';
import { Animated } from '../Animated';
import { useTopInset } from '../layout/insets';

interface DraggableFabProps {
  /** The key under which its position is persisted. */
  storageKey: string;
  size?: number;
  /** Its default position, which must be anchored to the bottom right. */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** A floating action button that the user can drag out of the way. */
export function DraggableFab({ storageKey, size = 44, style, children }: DraggableFabProps) {
  const [drag] = useState(() => createDrag(storageKey, size));
  const [ready, setReady] = useState(false);
  useEffect(() => {
    void drag.restore().then(() => setReady(true));
  }, [drag]);
  const { width, height } = useWindowDimensions();
  const top = useTopInset();
  const { right, bottom } = StyleSheet.flatten([style]);
  useEffect(() => {
    const margins = { x: Number(right ?? 0), y: Number(bottom ?? 0) + top };
    drag.fitInto({ window: { width, height }, margins });
  }, [drag, width, height, right, bottom, top]);
  if (!ready) return null;
  return (
    <Animated.View
      {...drag.panHandlers}
      style={[style, { transform: drag.position.getTranslateTransform() }]}
    >
      {children}
    </Animated.View>
  );
}

/** Clears the persisted position; takes effect on the next mount. */
export const resetFabPosition = (storageKey: string) =>
  deviceStorage.fabPosition.of(storageKey).remove();
