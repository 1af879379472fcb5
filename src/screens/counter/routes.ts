import type { Id } from '@/net/reading';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Exhibition: NoParams;
    /** `doc` is the server's record, which is then shown without a request. */
    ExhibitionDoc: { doc?: object; id?: Id };
  }
}

export const routes = {
  Exhibition: () => import('./ExhibitionSearchScreen').then((m) => m.ExhibitionSearchScreen),
  ExhibitionDoc: () => import('./document/ExhibitionDocScreen').then((m) => m.ExhibitionDocScreen),
} satisfies Partial<Loaders>;
