export { code39Bars, code39Sanitize, code39SvgMarkup } from './barcodes/code39';
export { itfBars, itfHtmlMarkup, itfSanitize } from './barcodes/itf';
export { fixText } from './pieces/fixText';
export {
  formulaLabel,
  readFormulaPrice,
  readFormulas,
  readRegisterCurrency,
  type PriceBreakdown,
  type PriceFormula,
  type RegisterCurrency,
} from '@/net/storefront/formulas';
export {
  readExhibitionItem,
  readRegisterPiece,
  registerItem,
  scannedItem,
  selectionRecord,
  type ExhibitionItem,
  type RegisterPiece,
} from './pieces/items';
export {
  CODE_SEPARATOR,
  exactFirst,
  MORE_FOUND,
  OLD_COPY,
  pieceCodes,
  scannedPiece,
} from './pieces/matching';
export {
  copiesOf,
  net,
  r100,
  registerAmount,
  TAX_PERCENT,
  totalsOf,
  type Lines,
} from './pieces/pricing';
export type {
  ProformaPreviewDraft,
  ProformaPreviewItem,
  RegisterLine,
} from './pieces/proformaDraft';
export { scanRegister } from './pieces/registerLookup';
export { digitsFromCategoryPrefix, distinctCodes, normalizeScanCode } from './pieces/scanCode';
export { allowScanning } from './scanner/permission';
export { scanProfile } from './scanner/profiles';
export { TagScanner } from './scanner/TagScanner';
export type { ScanCard } from './scanner/types';
export type { PrintedTag } from './tagText/readTagText';
