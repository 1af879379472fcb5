/**
 * Barcode reading in a browser. Few browsers have a detector of their own, and expo-camera's needs
 * a CDN and is too slow for frame votes, so this uses ZXing from our own origin.
 */
import type { BarcodeFormat } from 'barcode-detector/ponyfill';

import { grabFrame, toViewPoint } from './webcam';
import type { Barcode, Point } from '../barcodeTypes';
import type { Unsubscribe } from '../types';

const FORMATS: Record<string, BarcodeFormat> = {
  code128: 'code_128',
  itf14: 'itf',
  code39: 'code_39',
  ean13: 'ean_13',
  qr: 'qr_code',
  datamatrix: 'data_matrix',
  pdf417: 'pdf417',
};
/** By default the reader also decodes full ASCII, which turns a label's "/A" into "!". */
const wanted = (type: string) => (type === 'code39' ? 'code_39_standard' : FORMATS[type]);
const typeOf = (format: string) => Object.keys(FORMATS).find((type) => FORMATS[type] === format);

const overrides = { locateFile: () => '/packaged/zxing_reader.wasm' };

const webBarcodeSupported = () => typeof WebAssembly === 'object';

/** The barcodes in an image, nearest to its centre first; their corners are in its pixels. */
export async function detectBarcodes(
  image: HTMLCanvasElement | ImageBitmap,
  types: readonly string[],
) {
  const { BarcodeDetector, prepareZXingModule } = await import('barcode-detector/ponyfill');
  prepareZXingModule({ overrides });
  const detector = new BarcodeDetector({ formats: types.flatMap((type) => wanted(type) ?? []) });
  const offCentre = ({ boundingBox: box }: { boundingBox: DOMRectReadOnly }) =>
    Math.hypot(box.left + box.right - image.width, box.top + box.bottom - image.height);
  const found = await detector.detect(image);
  return found
    .sort((a, b) => offCentre(a) - offCentre(b))
    .map(({ rawValue, format, cornerPoints }) => ({
      data: rawValue,
      type: typeOf(format) ?? format,
      cornerPoints: cornerPoints as Point[],
    }));
}

interface LiveScan {
  getVideo: () => HTMLVideoElement | null;
  getZoom: () => number;
  types: readonly string[];
  onDetected: (barcode: Barcode) => void;
  /** The pause between two frames. */
  intervalMs?: number;
}

/** Reports a barcode for every frame that shows one, until the returned function is called. */
export function startWebBarcodeScan(scan: LiveScan): Unsubscribe {
  const { getVideo, getZoom, types, onDetected, intervalMs = 100 } = scan;
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isStopped = false;
  const readFrame = async () => {
    const video = getVideo();
    const frame = grabFrame(video, getZoom());
    const [found] = frame ? await detectBarcodes(frame, types).catch(() => []) : [];
    if (isStopped) return;
    timer = setTimeout(readFrame, intervalMs);
    if (!video || !frame || !found) return;
    const cornerPoints = found.cornerPoints.map((point) => toViewPoint(point, frame, video));
    onDetected({ ...found, cornerPoints });
  };
  if (webBarcodeSupported()) void readFrame();
  return () => {
    isStopped = true;
    clearTimeout(timer);
  };
}
