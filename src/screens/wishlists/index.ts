/** A tab of the main screen, loaded when it is first shown. */
export const tabs = {
  wishlist: () => import('./WishlistTab').then((m) => m.loadWishlistTab()),
};
