import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    /** `item` is the piece to open: a record with at least its `id`. */
    ItemCertificates: { item?: object };
    CertifiedStones: NoParams;
    ImageCatalogue: { q?: string };
  }
}

export const routes = {
  ItemCertificates: () =>
    import('./certificates/ItemCertificatesScreen').then((m) => m.ItemCertificatesScreen),
  CertifiedStones: () =>
    import('./stones/CertifiedStonesScreen').then((m) => m.CertifiedStonesScreen),
  ImageCatalogue: () =>
    import('./catalogue/ImageCatalogueScreen').then((m) => m.ImageCatalogueScreen),
} satisfies Partial<Loaders>;
