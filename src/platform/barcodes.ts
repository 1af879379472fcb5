import { scanFromURLAsync, type BarcodeType } from 'expo-camera';

import { barcodeTypeName, type Barcode } from './barcodeTypes';

/** The barcodes of these types in an image file. */
export async function readBarcodes(uri: string, types: readonly string[]): Promise<Barcode[]> {
  const found = await scanFromURLAsync(uri, [...types] as BarcodeType[]);
  return found.map(({ data, type }) => ({ data, type: barcodeTypeName(type) }));
}
