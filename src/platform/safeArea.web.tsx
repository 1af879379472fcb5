import { useSyncExternalStore, type ReactNode } from 'react';

import { deviceStart, on } from './device';
import type { Insets } from './types';

// A browser has no system bars: `__deviceStart.insets` and the "insets change" event simulate them.
const NONE: Insets = { top: 0, right: 0, bottom: 0, left: 0 };
let insets: Insets = { ...NONE, ...deviceStart().insets };
on<Partial<Insets>>('insets', 'change', (next) => (insets = { ...NONE, ...next }));

const subscribe = (listener: () => void) => on('insets', 'change', listener);

export const SafeAreaProvider = ({ children }: { children: ReactNode }): ReactNode => children;

export const useInsets = (): Insets => useSyncExternalStore(subscribe, () => insets);
