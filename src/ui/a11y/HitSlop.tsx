import type { TouchableOpacityProps } from 'react-native';

export interface HitSlopProps {
  insets: NonNullable<TouchableOpacityProps['hitSlop']>;
}

/** Renders nothing on native, where the `hitSlop` prop does the job. */
export const HitSlop = (_: HitSlopProps) => null;
