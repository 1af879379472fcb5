/** Hooks for the ERP palette. `ERP` is mutated in place, which a memoised component wouldn't see. */
import { createStore, useStore } from '@/lib/store';

import { ERP, onErpThemeChange, type ErpPalette } from './erpPalette';

const snapshot = createStore<ErpPalette>({ ...ERP });
const sheets = new Map<unknown, { erp: ErpPalette; styles: unknown }>();
onErpThemeChange(() => snapshot.set({ ...ERP }));

export const useErpPalette = () => useStore(snapshot);

function stylesFor<Styles>(erp: ErpPalette, factory: (erp: ErpPalette) => Styles): Styles {
  if (sheets.get(factory)?.erp !== erp) sheets.set(factory, { erp, styles: factory(erp) });
  return sheets.get(factory)?.styles as Styles;
}

/** Like `useStyles`, for the ERP palette. Declare the factory at module level. */
export const useErpStyles = <Styles>(factory: (erp: ErpPalette) => Styles): Styles =>
  stylesFor(useErpPalette(), factory);
