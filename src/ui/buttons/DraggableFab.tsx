import { useEffect, useState, type ReactNode } from 'react';
import { type StyleProp, type ViewStyle } from 'react-native';

import { keyValue } from '@/platform/store';

import { Animated } from '../Animated';
import { createDrag } from './drag';

interface DraggableFabProps {
  /** Where the device keeps the place that the person gave it. */
  storageKey: string;
  size?: number;
  /** Its place before it was moved: in the bottom right corner. */
  style?: StyleProp<ViewStyle>;
  /** Its face, as a rule something to press. */
  children?: ReactNode;
}

/** A round button that floats over the page and can be dragged out of the way. */
export function DraggableFab({ storageKey, size = 44, style, children }: DraggableFabProps) {
  const [drag] = useState(() => createDrag(storageKey, size));
  const [ready, setReady] = useState(false);
  useEffect(() => {
    void drag.restore().then(() => setReady(true));
  }, [drag]);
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

/** Back into the corner, from the next time it shows. */
export const resetFabPosition = (storageKey: string) =>
  keyValue.removeItem(storageKey).catch(() => undefined);
