import type { TouchableOpacityProps } from 'react-native';

export interface HitSlopProps {
  by: NonNullable<TouchableOpacityProps['hitSlop']>;
}

/** How far around a small button a finger may land. The phone sees to it by itself. */
export const HitSlop = (_: HitSlopProps) => null;
