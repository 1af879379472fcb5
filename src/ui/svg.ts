/** SVG primitives. The web build uses DOM elements and leaves react-native-svg out. */
export {
  Circle,
  Defs,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
  Svg,
} from 'react-native-svg';
