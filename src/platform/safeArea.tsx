import { use, type ReactNode } from 'react';
import {
  initialWindowMetrics,
  SafeAreaProvider as NativeProvider,
  SafeAreaInsetsContext,
} from 'react-native-safe-area-context';

import type { Insets } from './types';

const NONE: Insets = { top: 0, right: 0, bottom: 0, left: 0 };

export const SafeAreaProvider = ({ children }: { children: ReactNode }): ReactNode => (
  <NativeProvider initialMetrics={initialWindowMetrics}>{children}</NativeProvider>
);

/** What the system bars and the camera cutout cover; changes when the phone rotates. */
export const useInsets = (): Insets => use(SafeAreaInsetsContext) ?? NONE;
