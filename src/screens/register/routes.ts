import type { Id } from '@/net/reading';
import type { ProformaPreviewDraft } from '@/screens/staffPieces';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Proforma: NoParams;
    ProformaInvoice: {
      id: Id;
      number?: string;
      source?: 'goldlab' | 'proforma' | 'documenti';
      /** The server has queued it, so it may not be in the register yet. */
      offlineDraft?: boolean;
      /** It has just been saved. The screen says so even if the document can't be loaded. */
      saved?: boolean;
    };
    ProformaPreview: { draft: ProformaPreviewDraft };
    Stock: { tab?: 'sold' | 'approval' | 'available' };
  }
}

export const routes = {
  Proforma: () => import('./list/ProformaScreen').then((m) => m.ProformaScreen),
  ProformaInvoice: () =>
    import('./invoice/ProformaInvoiceScreen').then((m) => m.ProformaInvoiceScreen),
  ProformaPreview: () =>
    import('./preview/ProformaPreviewScreen').then((m) => m.ProformaPreviewScreen),
  Stock: () => import('./stock/StockScreen').then((m) => m.StockScreen),
} satisfies Partial<Loaders>;
