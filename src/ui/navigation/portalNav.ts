/** Each staff portal provides a navigator of its own; null in builds without that portal. */
import { createContext, use } from 'react';

import type { NavValue } from './nav';

export const HrmNavCtx = createContext<NavValue | null>(null);
export const RiderNavCtx = createContext<NavValue | null>(null);
export const OnboardingNavCtx = createContext<NavValue | null>(null);

export const useHrmNav = () => use(HrmNavCtx);
export const useRiderNav = () => use(RiderNavCtx);
export const useOnboardingNav = () => use(OnboardingNavCtx);
