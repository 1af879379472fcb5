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
  Text as SvgText,
} from 'react-native-svg';

/** The props that make a shape pressable. */
export const svgPressProps = (onPress: () => void): object => ({ onPress });
