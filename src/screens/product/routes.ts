import type { Id } from '@/net/reading';
import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Product: { id: Id };
    ProductClassic: { id: Id };
    Compare: NoParams;
  }
}

export const routes = {
  Product: () => import('./detail/PieceDetailScreen').then((m) => m.PieceDetailScreen),
  ProductClassic: comingSoon('ProductClassic'),
  Compare: comingSoon('Compare'),
} satisfies Partial<Loaders>;
