import type { ReactNode } from 'react';

import { useTurn } from '@/ui/turns';

/** A part of the page that may come a moment after those above it. */
export const InTurn = ({ children }: { children: ReactNode }) => (useTurn() ? children : null);
