export interface Point {
  x: number;
  y: number;
}
export interface Size {
  width: number;
  height: number;
}

export interface Barcode {
  data: string;
  /** "qr", "code128", "code39", "itf14" (any ITF), "datamatrix", "pdf417", "ean13" … */
  type: string;
  /** Its place in the camera view, in points; only for a live scan. */
  bounds?: { origin: Point; size: Size };
  cornerPoints?: Point[];
}

const NAMES: Record<number, string> = {
  1: 'code128',
  2: 'code39',
  4: 'code93',
  8: 'codabar',
  16: 'datamatrix',
  32: 'ean13',
  64: 'ean8',
  128: 'itf14',
  256: 'qr',
  512: 'upc_a',
  1024: 'upc_e',
  2048: 'pdf417',
  4096: 'aztec',
};

/** Android reports some barcode types by name and others by number. */
export const barcodeTypeName = (type: string | number | undefined): string =>
  typeof type === 'number' ? (NAMES[type] ?? String(type)) : (type ?? '');
