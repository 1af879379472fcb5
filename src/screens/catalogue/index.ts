export type { OpenedCard, PieceActions, PieceActionsOnPage } from './actions';
export { enquiryOf, sendEnquiry, type QuoteKind } from './enquiry';
export { HeartBtn, type HeartBtnProps } from './HeartBtn';
export type { PieceHold } from './holds';
export { useIsSaved, useIsSelected, useMyHold } from './usePieceStatus';
export * from './piece';
export { PieceCard, type PieceCardProps } from './PieceCard';
export { PieceRail, type PieceRailProps } from './PieceRail';
export { useIsAdminUser, useShowPrice } from './prices';
export { usePieceActions } from './usePieceActions';

/** The catalogue's tabs of the main screen; each is loaded when it is first shown. */
export const tabs = {
  shop: () => import('./tabs').then((m) => m.ShopTab),
  wishlist: () => import('./tabs').then((m) => m.WishlistTab),
};
