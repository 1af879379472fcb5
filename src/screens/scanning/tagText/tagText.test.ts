/*
 * Checks the route from a tag photo to its fields: the parsing of recognised text, the comparison
 * of a printed serial with a barcode, the crop, and the repeated reading attempts. The parsing and
 * crop tests call plain functions. The last test queues one recogniser answer for each attempt on
 * the `__device` fake, then inspects the diagnostics and the fake's call log.
 */
import { beforeEach, expect, test, vi } from 'vitest';

import { resetDevice } from '@/platform/device';

import { matricolaAgreesWithBarcode, parseTagText } from './parseTagText';
import { __cropRect, readTagText } from './readTagText';

// Every edited copy gets the same address, "edited", which lets the last test tell copies from the
// original "photo".
vi.mock('@/platform/imageEditor', () => ({ editImage: async () => ({ uri: 'edited' }) }));
// The exact call counts below need a log without the calls of an earlier case.
beforeEach(resetDevice);

// `toMatchObject` compares only the fields listed, so a case can leave the others open. Among
// digits, a letter O is read as 0 and an L as 1: "S12345L" gives "S123451". The line "mat 1a2b"
// yields a serial beside an item code, but null when it stands alone.
test.each([
  [
    'SD 12O45 (1250 EUR)\nGW: 12,50\nMAT 1A2B',
    { itemCode: 'SD12045', amount: '1250EUR', gw: '12.50', matricola: '1A2B' },
  ],
  ['mat 1a2b\r\nsd 12345', { itemCode: 'SD12345', matricola: '1A2B', matricolaPrefix: 'MAT' }],
  ['S12345L x [9O,5]', { itemCode: 'S123451', amount: '90.5', matricola: null }],
  ['G.W.\n3.2O', { gw: '3.20', itemCode: null }],
  ['ABC DEF', { matricola: null }],
  ['mat 1a2b', { matricola: null }],
])('the fields of %j', (text, fields) => expect(parseTagText(text)).toMatchObject(fields));

// The tag prints the serial in hexadecimal and the barcode holds it in decimal: 1A2B is 4096 +
// 2560 + 32 + 11 = 6699. Leading zeros don't count, and a barcode that isn't a number gives
// "unknown", not "differs".
test.each([
  ['1A2B', '00006699', 'match'],
  ['1A2B', '6698', 'differs'],
  ['1A2B', 'abc', 'unknown'],
])('the printed serial %s and the barcode %s: %s', (serial, barcode, verdict) =>
  expect(matricolaAgreesWithBarcode(serial, barcode)).toBe(verdict),
);

const photo = { uri: 'photo', width: 3000, height: 4000 };
const view = { width: 400, height: 800 };
const frame = { x: 100, y: 350, width: 200, height: 100 };

test('the crop is the widened frame, in the middle of the photo that the view shows', () => {
  // The view shows the photo at the larger of 400/3000 and 800/4000, so at 0.2, which hides 500
  // photo pixels on the left. The frame then starts at 500 + 100/0.2 = 1000 and 350/0.2 = 1750,
  // and measures 1000 by 500. The crop adds 200 on the left and right, and 600 above and below.
  const crop = { originX: 800, originY: 1150, width: 1400, height: 1700 };
  expect(__cropRect(photo, frame, view)).toEqual(crop);
  // Here the scale is 10, so the frame covers just 20 by 10 photo pixels, and there is no crop at
  // all.
  expect(__cropRect({ width: 60, height: 80 }, frame, view)).toBeNull();
});

// The third answer belongs to the rotated attempt, and an error in the second doesn't stop it.
// When no attempt finds a field, the longest text wins, and "blur" keeps its place against the
// equally long "haze". An error is reported in preference to "no text found".
test.each([
  [['GW 3.20'], { how: 'cropped', cropErr: '' }],
  [['', { error: 'busy' }, 'GW 3.20'], { how: 'rotated 90°', chars: 7 }],
  [['so', 'blur', 'haze'], { how: 'full frame', chars: 4 }],
  [['', '', ''], { how: 'cropped', error: 'no text found' }],
  [[{ error: 'busy' }, '', ''], { error: 'busy' }],
])('attempts that read %j', async (texts, diagnostics) => {
  for (const text of texts) __device.answer('ocr', 'recognize', text);
  expect((await readTagText(photo, frame, view))._ocr).toMatchObject(diagnostics);
  const calls = (service: string) => __device.log.filter((call) => call.service === service);
  // One recognition for each queued answer: a good first reading must end the attempts.
  expect(calls('ocr')).toHaveLength(texts.length);
  // The photo is the caller's; the copies are deleted.
  expect(new Set(calls('files').map(({ name }) => name))).toEqual(new Set(['edited']));
});
