import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';

import { useShaped } from './look';

/** A fill that runs from one colour to another, with the person's chosen corner shape. */
export function Gradient(props: LinearGradientProps) {
  return <LinearGradient {...props} style={useShaped(props.style)} />;
}
