/** The toolkit's motion. Always take it from here: see what the browser needs. */
export { Animated } from 'react-native';
