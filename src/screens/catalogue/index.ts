export type { PieceActions, PieceActionsOnPage, PieceHold } from './actions';
export { HeartBtn, type HeartBtnProps } from './HeartBtn';
export * from './piece';
export { PieceCard, type PieceCardProps } from './PieceCard';
export { PieceRail, type PieceRailProps } from './PieceRail';
export { useIsAdminUser, useShowPrice } from './prices';
export { useIsSaved, useIsSelected, useMyHold, usePieceActions } from './usePieceActions';
