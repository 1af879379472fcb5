export type { PieceActions, PieceActionsOnPage } from './actions/pieceActions';
export { enquiryOf, sendEnquiry, type QuoteKind } from './quote/enquiry';
export { HeartBtn, type HeartBtnProps } from './card/HeartBtn';
export type { PieceHold } from './actions/holds';
export { useIsSaved, useIsSelected, useMyHold } from './actions/usePieceStatus';
export { PieceCard, type PieceCardProps } from './card/PieceCard';
export { PieceRail, type PieceRailProps } from './card/PieceRail';
export { HeaderActions, type HeaderActionsProps } from './HeaderActions';
export { JewelCard, type JewelCardProps } from './storefrontCard/JewelCard';
export { listPrice } from './storefrontCard/listPrice';
export { RecoRow, type RecoRowProps } from './storefrontCard/RecoRow';
export { useIsAdminUser, useShowPrice } from './prices';
export { usePieceActions } from './actions/usePieceActions';
export { canTryOn } from './tryOn/piece';

/** The catalogue's tabs of the main screen; each is loaded when it is first shown. */
export const tabs = {
  shop: () => import('./tabs').then((m) => m.ShopTab),
  search: () => import('./search/SearchScreen').then((m) => m.SearchTab),
  savedPieces: () => import('./tabs').then((m) => m.SavedPiecesTab),
};
