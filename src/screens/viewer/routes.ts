import type { Loaders } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    /** A server document by `url`, or a local file, which wins. */
    PdfViewer: { url?: string; title?: string; fileUri?: string };
    ReportView: { url: string; title?: string };
  }
}

export const routes = {
  PdfViewer: () => import('./PdfViewerScreen').then((m) => m.PdfViewerScreen),
  ReportView: () => import('./WebViewScreen').then((m) => m.WebViewScreen),
} satisfies Partial<Loaders>;
