export { code39Bars, code39Sanitize, code39SvgMarkup } from './barcodes/code39';
export { itfBars, itfHtmlMarkup, itfSanitize } from './barcodes/itf';
export { allowScanning } from './scanner/permission';
export { scanProfile } from './scanner/profiles';
export { TagScanner } from './scanner/TagScanner';
export type { ScanCard } from './scanner/types';
export type { PrintedTag } from './tagText/readTagText';
