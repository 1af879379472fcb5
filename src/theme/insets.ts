/** System bar insets for screens that render their own header. */
import { StatusBar } from 'react-native';

export const topInset = (extra = 0) => (StatusBar.currentHeight || 24) + extra;
export const bottomInset = (extra = 0) => 18 + extra;
