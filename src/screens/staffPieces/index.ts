export { fixText } from './fixText';
export {
  readExhibitionItem,
  readRegisterPiece,
  registerItem,
  scannedItem,
  selectionRecord,
  type ExhibitionItem,
  type RegisterPiece,
} from './items';
export {
  CODE_SEPARATOR,
  codeMatchRank,
  exactFirst,
  exactPiece,
  MORE_FOUND,
  OLD_COPY,
  pieceCodes,
  scannedPiece,
  type Verdict,
} from './matching';
export { copiesOf, net, r100, registerAmount, TAX_PERCENT, totalsOf, type Lines } from './pricing';
export type { ProformaPreviewDraft, ProformaPreviewItem, RegisterLine } from './proformaDraft';
export { scanRegister } from './registerLookup';
export {
  digitsFromCategoryPrefix,
  distinctCodes,
  normalizeScanCode,
  withoutLeadingZeros,
} from './scanCode';
