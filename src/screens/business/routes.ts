import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    BusinessHub: NoParams;
    BizSummary: NoParams;
    BizInvoices: NoParams;
    BizReports: NoParams;
    BizProfile: NoParams;
    BizTeam: NoParams;
    BizLinesheet: NoParams;
    BizRequests: { type?: 'custom_order' | 'reorder' | 'repair' | 'return' };
    BizProduction: NoParams;
    BizOrderStatus: NoParams;
    BizMemo: NoParams;
    BizShipments: NoParams;
    BizCertificates: NoParams;
    BizMetal: NoParams;
    BizDocs: { type?: 'sales' | 'qo' | 'po'; po?: string };
  }
}

export const routes = {
  BusinessHub: () => import('./hub/BusinessHubScreen').then((m) => m.BusinessHubScreen),
  BizSummary: comingSoon('BizSummary'),
  BizInvoices: comingSoon('BizInvoices'),
  BizReports: comingSoon('BizReports'),
  BizProfile: () => import('./profile/BizProfileScreen').then((m) => m.BizProfileScreen),
  BizTeam: comingSoon('BizTeam'),
  BizLinesheet: comingSoon('BizLinesheet'),
  BizRequests: comingSoon('BizRequests'),
  BizProduction: () =>
    import('./production/BizProductionScreen').then((m) => m.BizProductionScreen),
  BizOrderStatus: () =>
    import('./orderStatus/BizOrderStatusScreen').then((m) => m.BizOrderStatusScreen),
  BizMemo: () => import('./memo/BizMemoScreen').then((m) => m.BizMemoScreen),
  BizShipments: () => import('./shipments/BizShipmentsScreen').then((m) => m.BizShipmentsScreen),
  BizCertificates: () =>
    import('./certificates/BizCertificatesScreen').then((m) => m.BizCertificatesScreen),
  BizMetal: () => import('./metal/BizMetalScreen').then((m) => m.BizMetalScreen),
  BizDocs: () => import('./documents/BizDocsScreen').then((m) => m.BizDocsScreen),
} satisfies Partial<Loaders>;
