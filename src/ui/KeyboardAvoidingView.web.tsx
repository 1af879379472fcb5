/*
 * Measures where the view's lower edge lies and pads the view by as much as the keyboard covers.
 */
import { useState } from 'react';
import { useWindowDimensions, type KeyboardAvoidingViewProps } from 'react-native';

import { useKeyboardInset } from './keyboard';
import { View } from './View';

/** Makes room for the simulated keyboard as React Native does on Android, with padding. */
export function KeyboardAvoidingView({ behavior, style, ...rest }: KeyboardAvoidingViewProps) {
  const [bottom, setBottom] = useState(0);
  const window = useWindowDimensions();
  const keyboard = useKeyboardInset();
  // In a window 800 high with a keyboard of 300, an edge at 780 gives 780 - 500 = 280; an edge
  // above 500 gives 0.
  const covered = keyboard && Math.max(0, bottom - (window.height - keyboard));
  return (
    <View
      {...rest}
      onLayout={({ nativeEvent: { layout } }) => setBottom(layout.y + layout.height)}
      style={[style, behavior === 'padding' && covered > 0 && { paddingBottom: covered }]}
    />
  );
}
