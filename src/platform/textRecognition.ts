import { requireOptionalNativeModule } from 'expo';

let isLinked: boolean | undefined;

export const ocrAvailable = (): boolean =>
  (isLinked ??= requireOptionalNativeModule('ExpoMlkitOcr') !== null);

/** The Latin text in an image file, read on the device. */
export async function recognizeText(uri: string): Promise<string> {
  // The package throws on import when its native module isn't linked.
  const ocr = await import('expo-mlkit-ocr');
  return (await ocr.recognizeText(uri)).text;
}
