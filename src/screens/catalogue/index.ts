export type { PieceActions, PieceActionsOnPage } from './actions/pieceActions';
export { useMaybeRequested, type QuoteKind } from './quote/enquiry';
export { priceText } from './card/cardText';
export { HeartBtn } from './card/HeartBtn';
export { useIsSaved, useMyHold } from './actions/usePieceStatus';
export { PieceCard } from './card/PieceCard';
export { PieceRail, type PieceRailProps } from './card/PieceRail';
export { HeaderActions } from './HeaderActions';
export { JewelCard } from './storefrontCard/JewelCard';
export { RecoRow } from './storefrontCard/RecoRow';
export { useShowPrice } from './prices';
export { usePieceActions } from './actions/usePieceActions';
export { canTryOn } from './tryOn/piece';

/** The catalogue's tabs of the main screen; each is loaded when it is first shown. */
export const tabs = {
  // This tab and `savedPieces` import the same module, so whichever is shown second finds it
  // already loaded.
  shop: () => import('./tabs').then((m) => m.ShopTab),
  // Has a module of its own, so opening another tab doesn't import it from here. `then` picks the
  // component, because the loader has to resolve to the component and not to the module.
  search: () => import('./search/SearchScreen').then((m) => m.SearchTab),
  savedPieces: () => import('./tabs').then((m) => m.SavedPiecesTab),
};
