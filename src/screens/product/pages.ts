/** The pages of one piece by their route names. */
export const pages = {
  Product: () => import('./detail/PieceDetailScreen').then((m) => m.PieceDetailScreen),
};
