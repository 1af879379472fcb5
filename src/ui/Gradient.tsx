import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';

import { useCornerShape } from './displayPrefs';

/** A fill that runs from one colour to another, with the person's chosen corner shape. */
export function Gradient(props: LinearGradientProps) {
  return <LinearGradient {...props} style={useCornerShape(props.style)} />;
}
