export { FormulaChip, FormulaSheet } from './pricing/FormulaSheet';
export { formulaPrices, useFormulas } from './pricing/formulas';
