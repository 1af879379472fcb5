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
      /** The server has queued it for the register, so it may not exist there yet. */
      offlineDraft?: boolean;
      /** It has just been saved, which must be clear also if it can't be shown. */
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
