import type { Id } from '@/net/reading';
import { comingSoon } from '@/ui/navigation/comingSoon';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    OrderDetail: { id: Id };
    Cart: NoParams;
  }
}

export const routes = {
  OrderDetail: comingSoon('OrderDetail'),
  Cart: comingSoon('Cart'),
} satisfies Partial<Loaders>;
