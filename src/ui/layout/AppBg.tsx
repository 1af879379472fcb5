import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';

import { View } from '../View';

interface AppBgProps {
  /** For pages that draw a background of their own. */
  passthrough?: boolean;
}

/** The ground of a page. It comes first, and everything after it lies on top. */
export function AppBg({ passthrough = false }: AppBgProps) {
  const { bg } = useTheme();
  if (passthrough) return null;
  return <View style={[StyleSheet.absoluteFill, { backgroundColor: bg, pointerEvents: 'none' }]} />;
}
