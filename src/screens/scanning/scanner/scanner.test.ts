/*
 * Drives a real scanner store frame by frame, and checks the build names and frame geometry it
 * depends on directly. `start` opens a scanner with spies for `resolve` and `onConfirm`; its
 * `show` feeds identical reads and then lets pending promises settle, so the state can be asserted
 * straight away. Time moves only when a test advances it, which makes the vote window, cooldown
 * and resume delays exact to the millisecond.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { resetDevice } from '@/platform/device';
import { Failure } from '@/ui/data/unwrap';

import { fitsFrame } from './liveReads';
import { brandOf, PROFILES } from './profiles';
import { createScanner } from './scannerStore';
import type { ScanCard } from './types';

// The fake clock also replaces `Date.now`, which the vote window and the cooldown compare against.
beforeEach(() => {
  resetDevice();
  vi.useFakeTimers();
});
afterEach(() => void vi.useRealTimers());

const RING = { name: 'Ring' };

/**
 * The frames of one `show` arrive at the same instant, so they share a vote window unless the test
 * moves the clock between calls. The reads carry no bounds, so a profile with `geometry` judges
 * them "no-box" and lets them through.
 */
function start(options: Partial<Parameters<typeof createScanner<ScanCard>>[0]> = {}) {
  const resolve = vi.fn(options.resolve ?? (async () => RING));
  const onConfirm = vi.fn();
  const view = { width: 360, height: 780 };
  const scanner = createScanner({ ...options, resolve, onConfirm, view });
  const close = scanner.open();
  const show = async (data: string, type: string, frames: number) => {
    for (let frame = 0; frame < frames; frame++) scanner.onBarcode({ data, type });
    await vi.advanceTimersByTimeAsync(0);
  };
  return { scanner, state: scanner.state.get, resolve, onConfirm, close, show };
}

// The first row names two brands, and the one tested first wins. In the last row neither short
// name stands alone: an underscore and a letter both count as word characters, so `\b` finds no
// boundary.
test.each([
  ['com.hlc.app quenza', 'halcyra'],
  ['com.a.b key QZ', 'quenza'],
  ['com.a.b qv-customer', 'velmora'],
  ['hlc_app qzone', 'default'],
])('the build %s is %s', (names, brand) => expect(brandOf(names)).toBe(brand));

// ITF with fewer than 10 digits needs 4 frames, longer ITF 3, other types 2; a profile's `votes`
// can only raise that, as the `velmora` row shows.
test.each([
  ['default', 'A1', 'qr', 2],
  ['velmora', 'A1', 'qr', 3],
  ['default', '00006699', 'itf14', 4],
  ['halcyra', '0000006699', 'itf14', 3],
] as const)('%s: %s as %s takes %d frames', async (brand, data, type, frames) => {
  const { show, state } = start({ strict: PROFILES[brand] });
  await show(data, type, frames - 1);
  expect(state().phase).toBe('scan');
  await show(data, type, 1);
  expect(state()).toMatchObject({ phase: 'found', code: data });
});

// The first photo is taken by `accept` for the printed text, the second by `capture`; each path
// does its own deleting.
test('the photos of a tag are deleted once they are read', async () => {
  let photos = 0;
  const takePicture = async () => ({ uri: `photo ${++photos}`, width: 3000, height: 4000 });
  const { scanner, show } = start({
    strict: PROFILES.halcyra,
    camera: { current: { takePicture } },
  });
  __device.answer('ocr', 'recognize', 'GW 3.20');
  await show('0000006699', 'itf14', 3);
  scanner.reset();
  scanner.capture();
  await vi.advanceTimersByTimeAsync(0);
  const deleted = __device.log.filter(({ action }) => action === 'delete');
  expect(deleted.map(({ name }) => name)).toEqual(['photo 1', 'photo 2']);
});

// Two frames make the first value a rival, so 8 ITF digits need 4 + 2 = 6. After 2001 ms the 2000
// ms window is over, and both values are forgotten.
test('a rival ITF value costs two more frames, and votes expire with their window', async () => {
  const { show, state } = start();
  await show('00006690', 'itf14', 2);
  await show('00006699', 'itf14', 5);
  expect(state().log[0]?.verdict).toBe('frame 5/6');
  vi.advanceTimersByTime(2001);
  await show('00006699', 'itf14', 1);
  expect(state().log[0]?.verdict).toBe('frame 1/4');
});

// The 40 refused frames also show that the log stops at 30 entries.
test.each([
  ['default', 'AB1', 'code128', 'too short'],
  ['default', '6699', 'itf14', 'below ITF minimum (<6 digits)'],
  ['halcyra', '6699', 'itf14', 'partial read (<6 digits)'],
  ['halcyra', 'SD120450', 'itf14', 'wrong shape for this label'],
] as const)('%s refuses %s as %s', async (brand, data, type, verdict) => {
  const { show, state } = start({ strict: PROFILES[brand] });
  await show(data, type, 40);
  expect(state().log.map((entry) => entry.verdict)).toEqual(Array(30).fill(verdict));
});

// The margin is 4% of 300, so edges must lie within 22 to 298. From 40 to 217 is 177 / 300 = 59%,
// just under the 60% limit.
test.each([
  [[40, 250], 'ok'],
  [[40, 217], 'too small in frame (59%)'],
  [[30, 288], 'too close (86% of frame)'],
  [[20, 240], 'crosses the frame edge'],
  [[], 'no-box'],
])('a barcode across %j: %s', (xs, verdict) => {
  const read = { data: '1', type: 'itf14', cornerPoints: xs.map((x) => ({ x, y: 0 })) };
  expect(fitsFrame(read, { x: 10, y: 0, width: 300, height: 140 })).toBe(verdict);
});

// The cooldown ends at exactly 4000 ms. Frames ignored before then earn no votes, so two fresh
// ones are needed.
test('a tag that stays in view is confirmed again only after the cooldown', async () => {
  const { show, state, onConfirm } = start({ autoConfirm: true, stayOpen: true });
  await show('A1', 'qr', 2);
  expect(state()).toMatchObject({ phase: 'scan', flash: 'Ring — scan the next tag' });
  vi.advanceTimersByTime(3999);
  await show('A1', 'qr', 2);
  expect(onConfirm).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(1);
  await show('A1', 'qr', 2);
  expect(onConfirm).toHaveBeenCalledTimes(2);
});

// The profile's automatic resume applies to misses only, so ten seconds change nothing here.
test('a failed lookup shows its message until it is repeated', async () => {
  const resolve = vi.fn(async () => RING).mockRejectedValueOnce(new Failure('Offline'));
  const { scanner, show, state } = start({ resolve, strict: PROFILES.halcyra });
  await show('00006699', 'itf14', 4);
  vi.advanceTimersByTime(10_000);
  expect(state()).toMatchObject({ phase: 'failed', error: 'Offline' });
  scanner.retry();
  await vi.advanceTimersByTimeAsync(0);
  expect(state()).toMatchObject({ phase: 'found', code: '00006699', found: RING });
});

test('a profile scans on by itself after a miss', async () => {
  const { show, state } = start({ resolve: async () => null, strict: PROFILES.halcyra });
  await show('00006699', 'itf14', 4);
  expect(state().phase).toBe('miss');
  vi.advanceTimersByTime(2200);
  expect(state().phase).toBe('scan');
});

// "SD12045" has five digits and the profile wants six. The refusal comes before anything
// asynchronous, so nothing is awaited.
test('a typed code with too few digits is refused, and the bar emptied', () => {
  const { scanner, state, resolve } = start({ strict: PROFILES.halcyra });
  scanner.setTyped('SD12045');
  scanner.submitTyped();
  expect(state()).toMatchObject({ phase: 'scan', showsPhotoHint: true, typed: '' });
  expect(resolve).not.toHaveBeenCalled();
});

// The lookup ends after the scanner was closed and reopened: it must leave the new opening's state
// alone, yet still confirm when no card was needed.
test.each([false, true])(
  'a lookup from an earlier opening (autoConfirm %s)',
  async (autoConfirm) => {
    const resolve = () => new Promise<ScanCard>((done) => setTimeout(done, 500, RING));
    const { scanner, show, state, close, onConfirm } = start({ resolve, autoConfirm });
    await show('A1', 'qr', 2);
    close();
    scanner.open();
    scanner.setTyped('B');
    await vi.advanceTimersByTimeAsync(500);
    expect(state()).toMatchObject({ phase: 'scan', found: null, typed: 'B' });
    expect(onConfirm).toHaveBeenCalledTimes(autoConfirm ? 1 : 0);
  },
);
