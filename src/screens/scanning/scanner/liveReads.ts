/** Decides when a barcode seen by the live camera counts. */
import type { Barcode, Size } from '@/platform/barcodeTypes';

import type { ScanProfile } from './profiles';
import { ITF_MIN_DIGITS } from '../barcodes/itf';
import type { Rect } from '../tagText/readTagText';

export const TAG_BARCODE_TYPES = [
  'qr',
  'code128',
  'code39',
  'itf14',
  'datamatrix',
  'pdf417',
  'ean13',
] as const;

const TWO_DIMENSIONAL = ['qr', 'datamatrix', 'pdf417'];
const VOTE_WINDOW_MS = 2000;

export const isItf = (type: string) => type === 'itf14' || type === 'interleaved2of5';
export const digitCount = (value: string) => value.replace(/\D/g, '').length;

/** ITF has no checksum, so part of a barcode reads as a shorter, valid one. */
export const leastDigits = (type: string, { minDigits = 0 }: ScanProfile) =>
  isItf(type) || minDigits ? Math.max(ITF_MIN_DIGITS, minDigits) : 0;

/** The on-screen frame, centred in the camera view. */
export function frameIn(view: Size): Rect {
  const width = Math.max(0, Math.min(340, view.width - 48));
  const height = width / 2.1;
  return { x: (view.width - width) / 2, y: (view.height - height) / 2, width, height };
}

function horizontalEdges({ bounds, cornerPoints = [] }: Barcode): number[] {
  if (bounds?.origin && bounds.size?.width > 1) {
    return [bounds.origin.x, bounds.origin.x + bounds.size.width];
  }
  return cornerPoints.map(({ x }) => x).filter(Number.isFinite);
}

/** "ok", "no-box" when there is nothing to judge, or what is wrong. */
export function fitsFrame(read: Barcode, frame: Rect): string {
  const edges = horizontalEdges(read);
  const left = Math.min(...edges);
  const right = Math.max(...edges);
  if (!frame.width || right - left <= 1) return 'no-box';
  const margin = Math.max(8, frame.width * 0.04);
  if (left < frame.x + margin || right > frame.x + frame.width - margin) {
    return 'crosses the frame edge';
  }
  const share = (right - left) / frame.width;
  const percent = Math.round(share * 100);
  if (share < 0.6) return `too small in frame (${percent}%)`;
  return share > 0.85 ? `too close (${percent}% of frame)` : 'ok';
}

/** Why a read can't count, or null. */
export function rejectionOf(read: Barcode, profile: ScanProfile, frame: Rect): string | null {
  const { data, type } = read;
  const { pattern, minDigits = 0, geometry } = profile;
  if (pattern && !pattern.test(data)) return 'wrong shape for this label';
  if (digitCount(data) < minDigits) return `partial read (<${minDigits} digits)`;
  const fit = geometry ? fitsFrame(read, frame) : 'ok';
  if (fit !== 'ok' && fit !== 'no-box') return fit;
  if (!TWO_DIMENSIONAL.includes(type) && data.length < 4) return 'too short';
  const least = leastDigits(type, profile);
  return digitCount(data) < least ? `below ITF minimum (<${least} digits)` : null;
}

/** Counts the frames of each value in a fixed window that starts with its first frame. */
export function createFrameVotes() {
  const counts = new Map<string, number>();
  let start = 0;
  return {
    clear: () => counts.clear(),
    add({ data, type }: Barcode, { votes = 0 }: ScanProfile) {
      if (!counts.size || Date.now() - start > VOTE_WINDOW_MS) {
        counts.clear();
        start = Date.now();
      }
      const count = (counts.get(data) ?? 0) + 1;
      counts.set(data, count);
      if (!isItf(type)) return { count, needed: Math.max(2, votes) };
      const hasRival = [...counts].some(([value, frames]) => value !== data && frames >= 2);
      const needed = Math.max(digitCount(data) < 10 ? 4 : 3, votes) + (hasRival ? 2 : 0);
      return { count, needed };
    },
  };
}
