/** The catalogue's pages by their route names. */
export const pages = {
  BizStock: () => import('./stock/BizStockScreen').then((m) => m.BizStockScreen),
};
