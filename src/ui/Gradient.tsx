import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';

import { useCornerShape } from './displayPrefs';

/** A `LinearGradient` that applies the user's corner shape. */
export function Gradient(props: LinearGradientProps) {
  return <LinearGradient {...props} style={useCornerShape(props.style)} />;
}
