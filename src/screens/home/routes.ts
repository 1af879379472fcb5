import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Exhibitions: NoParams;
  }
}

export const routes = {
  Exhibitions: comingSoon('Exhibitions'),
} satisfies Partial<Loaders>;
