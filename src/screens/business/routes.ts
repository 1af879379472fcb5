/*
 * Adds the business screens to the app's typed navigation. Each route has its parameters, which
 * exist for the type checker alone, and a loader that imports the screen at run time. A new screen
 * needs an entry in both places under the same name.
 */
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

/**
 * Declarations of the same interface merge, so this extends `RouteParams` rather than replacing
 * it.
 */
declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    BusinessHub: NoParams;
    BizSummary: NoParams;
    BizInvoices: NoParams;
    BizReports: NoParams;
    BizProfile: NoParams;
    BizTeam: NoParams;
    BizLinesheet: NoParams;
    /**
     * The same values as the `type` of each entry in `REQUEST_KINDS`; nothing here ties the two
     * together, so change both.
     */
    BizRequests: { type?: 'custom_order' | 'reorder' | 'repair' | 'return' };
    BizProduction: NoParams;
    BizOrderStatus: NoParams;
    BizMemo: NoParams;
    BizShipments: NoParams;
    BizCertificates: NoParams;
    BizMetal: NoParams;
    /** `po` is the number or the id of a document, which opens in its list. */
    BizDocs: { type?: 'sales' | 'qo' | 'po'; po?: string };
  }
}

/**
 * Shared by `BizSummary` and `BizInvoices`, so both names open the same component.
 */
const loadSummary = () => import('./account/BizSummaryScreen').then((m) => m.BizSummaryScreen);

/**
 * An `import()` runs when its loader is called, and `then` picks the named export from the module.
 * `satisfies` checks the loaders yet keeps the exact keys in the type.
 */
export const routes = {
  BusinessHub: () => import('./hub/BusinessHubScreen').then((m) => m.BusinessHubScreen),
  BizSummary: loadSummary,
  BizInvoices: loadSummary,
  BizReports: () => import('./reports/BizReportsScreen').then((m) => m.BizReportsScreen),
  BizProfile: () => import('./profile/BizProfileScreen').then((m) => m.BizProfileScreen),
  BizTeam: () => import('./team/BizTeamScreen').then((m) => m.BizTeamScreen),
  BizLinesheet: () => import('./linesheet/BizLinesheetScreen').then((m) => m.BizLinesheetScreen),
  BizRequests: () => import('./requests/BizRequestsScreen').then((m) => m.BizRequestsScreen),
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
