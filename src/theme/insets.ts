/** The room that a page with a top bar of its own leaves for the phone's bars. */
import { StatusBar } from 'react-native';

export const topInset = (extra = 0) => (StatusBar.currentHeight || 24) + extra;
export const bottomInset = (extra = 0) => 18 + extra;
