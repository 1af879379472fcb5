import type { Id } from '@/net/reading';
import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    Exhibition: NoParams;
    ExhibitionDoc: { doc?: object; id?: Id };
  }
}

export const routes = {
  Exhibition: comingSoon('Exhibition'),
  ExhibitionDoc: comingSoon('ExhibitionDoc'),
} satisfies Partial<Loaders>;
