/*
 * Registers the `ScanTag` route, without parameters, and loads its screen's module only when the
 * loader is called.
 */
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    ScanTag: NoParams;
  }
}

export const routes = {
  ScanTag: () => import('./quickScan/ScanTagScreen').then((m) => m.ScanTagScreen),
} satisfies Partial<Loaders>;
