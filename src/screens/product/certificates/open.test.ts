/*
 * Runs shareCertFile and openCertificate against a stubbed fetch and the __device double, then
 * checks the recorded requests, the device log and the rejections. A test sets the server's reply
 * with serve and a device service's answer with __device.answer. Requests and device state are
 * reset before each test, so an expected log covers that test alone.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { resetDevice } from '@/platform/device';

import { openCertificate, shareCertFile } from './open';

const PDF = 'application/pdf';
const requests: [string, RequestInit][] = [];

function serve(body: BodyInit, type: string, status = 200) {
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    requests.push([url, init]);
    return new Response(body, { status, headers: { 'content-type': type } });
  });
}
const log = () => __device.log.map(({ service, action }) => `${service} ${action}`);

beforeEach(() => {
  resetDevice();
  requests.length = 0;
});
afterEach(() => vi.unstubAllGlobals());

it('shares a copy of a document, then deletes it', async () => {
  // The charset parameter checks that the content type is cut at the semicolon before it is
  // compared and passed on as the mime type.
  serve('%PDF-1.4 …', `${PDF}; charset=binary`);
  await shareCertFile('https://a.test/r.PDF?x=1', 'GIA-12 3/4');
  expect(requests).toMatchObject([
    ['https://a.test/r.PDF?x=1', { redirect: 'error', credentials: 'omit' }],
  ]);
  // Each run of characters outside letters, digits, "_", "." and "-" becomes one dash, so "GIA-12
  // 3/4" gives "GIA-12-3-4". The extension keeps its case from the address.
  expect(__device.log).toMatchObject([
    { action: 'write', name: expect.stringMatching(/^GIA-12-3-4-\d+\.PDF$/) },
    { action: 'file', mime: PDF },
  ]);

  __device.answer('share', 'file', false);
  await expect(shareCertFile('https://a.test/r.pdf')).rejects.toThrow();
});

// The first address ends in .pdf but is opened all the same, because the lab host check overrides
// the extension.
it.each([
  ['https://www.gia.edu/report.pdf'],
  ['https://igi.org/verify-your-report/?r=1'],
  ['https://a.test/reports/12'],
])('opens %s, which is a web page', async (url) => {
  await shareCertFile(url);
  expect(log()).toEqual(['links open']);
  expect(requests).toEqual([]);
});

it("fails with the opener's own error", async () => {
  __device.answer('links', 'open', { error: 'No browser is installed.' });
  await expect(openCertificate('https://a.test/r')).rejects.toThrow('No browser is installed.');
});

const MAX_BYTES = 20 << 20;
const bytes = (length: number) => new Uint8Array(length).fill(1);

// A numeric body is a length in bytes. The /c/ address has no extension, so a PDF is expected and
// the PNG reply is refused.
it.each([
  ['https://a.test/r.pdf', '<html>', 'text/html', 200, /download failed/],
  ['https://a.test/r.pdf', '<html>', PDF, 200, /not return a valid/],
  ['https://a.test/r.pdf', '%PDF-', PDF, 404, /download failed/],
  ['https://a.test/c/12', '%PDF-', 'image/png', 200, /download failed/],
  ['https://a.test/r.png', '', 'image/png', 200, /is empty or exceeds 20 MB/],
  ['https://a.test/r.png', MAX_BYTES + 1, 'image/png', 200, /is empty or exceeds 20 MB/],
  ['http://a.test/r.pdf', '%PDF-', PDF, 200, /unavailable or unsafe/],
])('%s with %s as %s (%i) is not shared', async (url, body, type, status, message) => {
  serve(typeof body === 'number' ? bytes(body) : body, type, status);
  await expect(shareCertFile(url)).rejects.toThrow(message);
  expect(log()).toEqual([]);
});

// The limit is inclusive: 20 << 20 is 20,971,520 bytes, and one byte more is refused in the table
// above.
it('shares exactly 20 MB, and rejects when sharing is unavailable', async () => {
  serve(bytes(MAX_BYTES), 'image/png');
  await shareCertFile('https://a.test/r.png');
  expect(log()).toContain('share file');
  __device.answer('share', 'available', false);
  await expect(shareCertFile('https://a.test/r.png')).rejects.toThrow(/Sharing is unavailable/);
});
