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
  BizProfile: comingSoon('BizProfile'),
  BizTeam: comingSoon('BizTeam'),
  BizLinesheet: comingSoon('BizLinesheet'),
  BizRequests: comingSoon('BizRequests'),
  BizProduction: comingSoon('BizProduction'),
  BizOrderStatus: comingSoon('BizOrderStatus'),
  BizMemo: comingSoon('BizMemo'),
  BizShipments: comingSoon('BizShipments'),
  BizCertificates: comingSoon('BizCertificates'),
  BizMetal: comingSoon('BizMetal'),
  BizDocs: comingSoon('BizDocs'),
} satisfies Partial<Loaders>;
