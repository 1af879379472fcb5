import type { Id } from '@/net/reading';
import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Proforma: NoParams;
    ProformaInvoice: { id: Id; number?: string; source?: string };
    ProformaPreview: { draft: object };
    Stock: { tab?: 'sold' | 'approval' | 'available' };
  }
}

export const routes = {
  Proforma: comingSoon('Proforma'),
  ProformaInvoice: comingSoon('ProformaInvoice'),
  ProformaPreview: comingSoon('ProformaPreview'),
  Stock: comingSoon('Stock'),
} satisfies Partial<Loaders>;
