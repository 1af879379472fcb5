import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    ItemCertificates: { item?: object };
    CertifiedStones: NoParams;
    ImageCatalogue: { q?: string };
  }
}

export const routes = {
  ItemCertificates: comingSoon('ItemCertificates'),
  CertifiedStones: comingSoon('CertifiedStones'),
  ImageCatalogue: comingSoon('ImageCatalogue'),
} satisfies Partial<Loaders>;
