/** The tab of the main screen; it is loaded when it is first shown. */
export const tabs = {
  wishlist: () => import('./WishlistTab').then((m) => m.loadWishlistTab()),
};
