import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

import type { BizStockProps } from './stock/BizStockScreen';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    BizStock: BizStockProps;
    Search: { q?: string };
    ProductList: {
      title?: string;
      query?: Record<string, unknown> | null;
      items?: readonly object[] | null;
    };
    Categories: NoParams;
  }
}

export const routes = {
  BizStock: () => import('./stock/BizStockScreen').then((m) => m.BizStockScreen),
  Search: comingSoon('Search'),
  ProductList: comingSoon('ProductList'),
  Categories: comingSoon('Categories'),
} satisfies Partial<Loaders>;
