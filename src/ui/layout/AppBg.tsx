import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';

import { View } from '../View';

interface AppBgProps {
  /** For screens that render their own background. */
  passthrough?: boolean;
}

/** A screen's background. Render it first so that its siblings stack on top. */
export function AppBg({ passthrough = false }: AppBgProps) {
  const { bg } = useTheme();
  if (passthrough) return null;
  return <View style={[StyleSheet.absoluteFill, { backgroundColor: bg, pointerEvents: 'none' }]} />;
}
