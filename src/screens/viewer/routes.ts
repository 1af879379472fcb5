import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    PdfViewer: { url?: string; title?: string; fileUri?: string };
    ReportView: { url?: string; title?: string };
  }
}

export const routes = {
  PdfViewer: comingSoon('PdfViewer'),
  ReportView: comingSoon('ReportView'),
} satisfies Partial<Loaders>;
