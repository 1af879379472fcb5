/** The tabs of the main screen; each is loaded when it is first shown. */
export const tabs = {
  orders: () => import('./list/OrdersTab').then((m) => m.OrdersTab),
  cart: () => import('./cart/CartScreen').then((m) => m.CartScreen),
};
