/*
 * Registers the Exhibitions route: its type, without parameters, and a loader that imports the
 * screen on demand.
 */
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Exhibitions: NoParams;
  }
}

export const routes = {
  Exhibitions: () => import('./exhibitions/ExhibitionsScreen').then((m) => m.ExhibitionsScreen),
} satisfies Partial<Loaders>;
