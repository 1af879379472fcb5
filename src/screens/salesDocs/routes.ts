import type { Id } from '@/net/reading';
import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    SalesDocs: { type?: 'quotation' | 'po' };
    SalesDocDetail: { type?: 'quotation' | 'po'; id: Id };
    SalesDocBuilder: { type?: 'quotation' | 'po'; items: readonly object[] };
    MyDocuments: { kind?: 'normalquotation' | 'normalpo' };
  }
}

export const routes = {
  SalesDocs: comingSoon('SalesDocs'),
  SalesDocDetail: comingSoon('SalesDocDetail'),
  SalesDocBuilder: comingSoon('SalesDocBuilder'),
  MyDocuments: comingSoon('MyDocuments'),
} satisfies Partial<Loaders>;
