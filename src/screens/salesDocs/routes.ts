/*
 * Registers the sales document screens with the navigation, pairing the parameters each route
 * takes with a loader that imports its screen on first use.
 */
import type { Id } from '@/net/reading';
import type { Loaders } from '@/ui/navigation/routeTypes';

import type { SalesDocItem } from './salesDoc';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    SalesDocs: { type?: 'quotation' | 'po' };
    SalesDocDetail: { type?: 'quotation' | 'po'; id: Id };
    SalesDocBuilder: {
      type?: 'quotation' | 'po';
      items: readonly SalesDocItem[];
      note?: string;
    };
    MyDocuments: { kind?: 'normalquotation' | 'normalpo' };
  }
}

/**
 * The satisfies check ties these keys and loaders to Loaders while keeping their exact types; a
 * new route also needs its RouteParams entry.
 */
export const routes = {
  SalesDocs: () => import('./SalesDocsScreen').then((m) => m.SalesDocsScreen),
  SalesDocDetail: () => import('./SalesDocDetailScreen').then((m) => m.SalesDocDetailScreen),
  SalesDocBuilder: () => import('./SalesDocBuilderScreen').then((m) => m.SalesDocBuilderScreen),
  MyDocuments: () => import('./MyDocumentsScreen').then((m) => m.MyDocumentsScreen),
} satisfies Partial<Loaders>;
