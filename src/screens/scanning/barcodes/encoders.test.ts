import { readFileSync } from 'node:fs';
import sharp from 'sharp';
import { beforeAll, expect, test, vi } from 'vitest';
import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';

import { detectBarcodes } from '@/platform/browser/barcodeScan';

import { code39Bars, code39SvgMarkup } from './code39';
import { itfBars, itfHtmlMarkup, itfSanitize } from './itf';

// Replaces the webcam module with an empty one, since the scanner is fed an image here and needs
// no camera.
vi.mock('@/platform/browser/webcam', () => ({}));

/**
 * The symbols carry no quiet zone in their markup, so the white space at the sides is added here
 * for the decoder.
 */
const MARGINS = { left: 60, right: 60, background: '#fff' };
const wasm = readFileSync('node_modules/zxing-wasm/dist/reader/zxing_reader.wasm');
// Hands the decoder its binary from disk, so it need not fetch it. The copy gives a buffer that
// holds exactly the file's bytes.
beforeAll(() => {
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm).buffer } });
});

async function scan(svg: string, format: 'Code39' | 'ITF') {
  const png = await sharp(Buffer.from(svg)).flatten(MARGINS).extend(MARGINS).png().toBuffer();
  return (await readBarcodes(png, { formats: [format] })).map(({ text }) => text);
}

/** What a browser's image offers, for the scanner of the browser build. */
class Pixels {
  readonly data;
  constructor(
    data: Buffer,
    readonly width: number,
    readonly height: number,
  ) {
    this.data = new Uint8ClampedArray(data);
  }
}

test('the browser’s scanner reads a slash as it stands', async () => {
  vi.stubGlobal('ImageData', Pixels);
  vi.stubGlobal('DOMRectReadOnly', class {});
  // Answers any request with the local binary, under the content type that streaming compilation
  // of WebAssembly requires.
  vi.stubGlobal(
    'fetch',
    async () => new Response(wasm, { headers: { 'Content-Type': 'application/wasm' } }),
  );
  const { data, info } = await sharp(Buffer.from(code39SvgMarkup('ring/a')))
    .flatten(MARGINS)
    .extend(MARGINS)
    .ensureAlpha()
    .raw()
    .toBuffer({ resolveWithObject: true });
  const image = new Pixels(data, info.width, info.height);
  const [found] = await detectBarcodes(image as never, ['code39']);
  expect(found).toMatchObject({ data: 'RING/A', type: 'code39' });
  vi.unstubAllGlobals();
});

/** The drawing of an HTML page, with a size instead of its container's. */
const itfAsSvg = (value: string) =>
  itfHtmlMarkup(value)
    .replace(/^<div.*?>|<\/div>$/g, '')
    .replace('width="100%" height="100%"', 'width="800" height="60"');

test.each([
  ['0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ', '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ'],
  ['A-. $1/2+3%4', 'A-. $1/2+3%4'],
  ['ab-12*x', 'AB-12X'],
])('Code 39 of %s scans as %s', async (text, read) => {
  expect(await scan(code39SvgMarkup(text), 'Code39')).toEqual([read]);
});

// "A-12" keeps its two digits and is padded to six; seven digits gain one zero, because ITF
// encodes digits in pairs.
test.each([
  ['0123456789', '0123456789'],
  ['1032547698', '1032547698'],
  ['A-12', '000012'],
  ['1234567', '01234567'],
])('ITF of %s scans as %s', async (value, read) => {
  expect(await scan(itfAsSvg(value), 'ITF')).toEqual([read]);
});

test('symbols have no margin, and no digits make no ITF', () => {
  // For 12 the digits are 000012: start 4, three pairs of 16 and stop 4.5 make 56.5 units.
  expect([code39Bars('A', 1).totalWidth, itfBars(12, 1).totalWidth]).toEqual([47, 56.5]);
  expect([itfSanitize(0), itfHtmlMarkup('abc')]).toEqual(['000000', '']);
});
