export { FormulaChip, FormulaSheet } from './pricing/FormulaSheet';
export { createFormulaPrices, useFormulas } from './pricing/formulas';
export { MissingPrices } from './pricing/MissingPrices';
export type { PricedPiece } from './pricing/prices';
