/*
 * Adds the params of the catalogue's screens to the app's route types, and maps the same names to
 * loaders. Each screen is imported only when its loader is called, and satisfies checks the
 * loaders against those types while keeping their exact ones.
 */
import type { Query } from '@/net/path';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

import type { BizStockProps } from './stock/BizStockScreen';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    BizStock: BizStockProps;
    Search: { q?: string };
    ProductList: {
      title?: string;
      query?: Query | null;
      items?: readonly object[] | null;
    };
    Categories: NoParams;
  }
}

export const routes = {
  BizStock: () => import('./stock/BizStockScreen').then((m) => m.BizStockScreen),
  Search: () => import('./search/SearchScreen').then((m) => m.SearchScreen),
  ProductList: () => import('./productList/ProductListScreen').then((m) => m.ProductListScreen),
  Categories: () => import('./categories/CategoriesScreen').then((m) => m.CategoriesScreen),
} satisfies Partial<Loaders>;
