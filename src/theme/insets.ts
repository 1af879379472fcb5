/** The insets at start-up. In a component use `ui/layout/insets`, which follows rotation. */
import { StatusBar } from 'react-native';

export const topInset = (extra = 0) => (StatusBar.currentHeight || 24) + extra;
export const bottomInset = (extra = 0) => 18 + extra;
