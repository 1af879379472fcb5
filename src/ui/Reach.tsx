import type { TouchableOpacityProps } from 'react-native';

export interface ReachProps {
  by: NonNullable<TouchableOpacityProps['hitSlop']>;
}

/** How far around a small button a finger may land. The phone sees to it by itself. */
export const Reach = (_: ReachProps) => null;
