/*
 * Declares the params of the route `Main` by merging into `RouteParams`, and loads its screen on
 * demand.
 */
import type { Loaders } from '@/ui/navigation/routeTypes';

import type { MainParams } from './selectedTab';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Main: MainParams;
  }
}

export const routes = {
  Main: () => import('./MainScreen').then((m) => m.MainScreen),
} satisfies Partial<Loaders>;
