export { readExhibitionDocument, type ExhibitionDocument } from './document/document';
export { FormulaChip, FormulaSheet } from './pricing/FormulaSheet';
export { formulaPrices, useFormulas, type PricedPiece } from './pricing/formulas';
