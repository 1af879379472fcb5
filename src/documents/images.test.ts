/*
 * Checks how images become data URIs for documents, whole or as thumbnails. Downloads and the
 * image editor are mocked, so each test sets the size, type and outcome itself; a failure is
 * expected as an empty string, not an error.
 */
import { expect, it, vi } from 'vitest';

import { toDataUri, toThumbDataUri } from './images';

vi.mock('@/config/brandLogo', () => ({ BUNDLED_BRAND_LOGO: undefined }));
const editImage = vi.hoisted(() => vi.fn());
vi.mock('@/platform/imageEditor', () => ({ editImage }));

const serve = (size: number, type = '', status = 200) =>
  vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(
      async () => new Response(new Uint8Array(size), { status, headers: { 'content-type': type } }),
    );

// 4,194,304 bytes, or 4 MiB, is the largest image accepted. A type that is missing or carries a
// quote becomes `image/jpeg`, so it can't break out of the attribute.
it.each([
  [4_194_304, 'image/png; q=1', 200, 'data:image/png;base64'],
  [4_194_305, 'image/png', 200, ''],
  [3, '', 200, 'data:image/jpeg;base64'],
  [3, 'image/png" onerror="x', 200, 'data:image/jpeg;base64'],
  [3, 'image/png', 404, ''],
])('embeds %i bytes of "%s" with status %i as "%s"', async (size, type, status, header) => {
  serve(size, type, status);
  expect((await toDataUri('https://a.test/1')).split(',')[0]).toBe(header);
});

// Base64 turns 3 bytes into 4 characters: 300,000 bytes give 400,000 plus the header, while
// 375,000 give 500,000 and are refused.
it('falls back to the whole image only when it is small', async () => {
  editImage.mockRejectedValue(new Error('This file is not an image.'));
  serve(300_000);
  expect((await toThumbDataUri('https://a.test/1')).length).toBeGreaterThan(400_000);
  serve(375_000);
  expect(await toThumbDataUri('https://a.test/1')).toBe('');
});

it('downloads addresses that end alike into files of their own', async () => {
  editImage.mockImplementation(async (uri: string) => ({ uri }));
  const realFetch = globalThis.fetch;
  // Each body is its own address, so a shared file would show up as a wrong image. Reads of
  // `blob:` addresses still need the real `fetch`.
  vi.spyOn(globalThis, 'fetch').mockImplementation(async (url) =>
    String(url).startsWith('blob:') ? realFetch(url) : new Response(String(url)),
  );
  __device.log.length = 0;
  const addresses = ['a', 'b'].map((piece) => `https://a.test/${piece}/${'x'.repeat(40)}.jpg`);
  expect(await Promise.all(addresses.map((address) => toThumbDataUri(address)))).toEqual(
    addresses.map((address) => `data:image/jpeg;base64,${btoa(address)}`),
  );
  const written = __device.log.filter(({ action }) => action === 'write');
  expect(new Set(written.map(({ name }) => name)).size).toBe(2);
});
