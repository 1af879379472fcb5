/** Each edition's tags need their own scanner settings. */
import { APP_KEY, APP_PACKAGE_ID, ERP_DEFAULT_CCODE } from '@/config';

type Brand = 'halcyra' | 'quenza' | 'velmora' | 'default';

export interface ScanProfile {
  /** The barcode types to read, in place of `TAG_BARCODE_TYPES`. */
  formats?: readonly string[];
  /** What a live read must look like. */
  pattern?: RegExp;
  minDigits?: number;
  /** How many camera frames must agree, at least. */
  votes?: number;
  /** How long a confirmed code is ignored while the scanner stays open. */
  cooldownMs?: number;
  /** Accept only barcodes that lie well inside the frame. */
  geometry?: boolean;
  /** Also read the tag's printed text. */
  ocr?: boolean;
  missMessage?: string;
  /** Scan again this long after a code wasn't found. */
  autoResumeMs?: number;
}

const CAREFUL: ScanProfile = { votes: 3, cooldownMs: 700 };

export const PROFILES: Record<Brand, ScanProfile | null> = {
  halcyra: {
    ...CAREFUL,
    formats: ['itf14'],
    pattern: /^\d+$/,
    minDigits: 6,
    geometry: true,
    ocr: true,
    missMessage: 'Barcode not recognized — align the full barcode',
    autoResumeMs: 2200,
  },
  quenza: CAREFUL,
  velmora: CAREFUL,
  default: null,
};

export function brandOf(buildNames: string): Brand {
  if (/halcyra|\bhlc\b/i.test(buildNames)) return 'halcyra';
  if (/quenza|\bqz\b/i.test(buildNames)) return 'quenza';
  return /velmora|qv-customer|wyv/i.test(buildNames) ? 'velmora' : 'default';
}

export const appBrand = () => brandOf(`${APP_PACKAGE_ID} ${APP_KEY} ${ERP_DEFAULT_CCODE}`);
export const scanBrand = appBrand;
export const isBrand = (name: Brand) => appBrand() === name;
export const scanProfile = () => PROFILES[scanBrand()];
export const tagTextSupported = () => isBrand('halcyra');
