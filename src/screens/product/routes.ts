/*
 * Ties route names to their parameters, by extending the shared RouteParams type, and to loaders
 * that import a screen's module only when called.
 */
import type { Id } from '@/net/reading';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Product: { id: Id };
    ProductClassic: { id: Id };
    Compare: NoParams;
  }
}

/**
 * `satisfies` checks the loaders against the shared type but keeps the exact keys of this object.
 */
export const routes = {
  Product: () => import('./detail/PieceDetailScreen').then((m) => m.PieceDetailScreen),
  ProductClassic: () => import('./classic/ProductScreen').then((m) => m.ProductScreen),
  Compare: () => import('./compare/CompareScreen').then((m) => m.CompareScreen),
} satisfies Partial<Loaders>;
