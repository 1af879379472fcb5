/*
 * Registers the parameters of the orders screens and loads each screen's module only when its
 * loader is called.
 */
import type { Id } from '@/net/reading';
import type { Loaders, NoParams } from '@/ui/navigation/routeTypes';

declare module '@/ui/navigation/routeTypes' {
  interface RouteParams {
    /** The main screen's tab, opened above another screen. */
    Orders: NoParams;
    OrderDetail: { id: Id };
    Cart: NoParams;
  }
}

/**
 * `satisfies` checks the loaders against `Loaders` without widening their own types.
 */
export const routes = {
  Orders: () => import('./list/OrdersTab').then((m) => m.OrdersTab),
  OrderDetail: () => import('./detail/OrderDetailScreen').then((m) => m.OrderDetailScreen),
  Cart: () => import('./cart/CartScreen').then((m) => m.CartScreen),
} satisfies Partial<Loaders>;
