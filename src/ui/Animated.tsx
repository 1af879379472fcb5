/** Import `Animated` from here, not from React Native: the web build swaps in its own. */
export { Animated } from 'react-native';
