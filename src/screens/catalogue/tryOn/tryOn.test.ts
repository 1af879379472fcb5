/*
 * Checks which categories can be tried on and how the page and image URLs are built.
 */
import { describe, expect, it, vi } from 'vitest';

// url.ts works out its origin once, while loading, so the address must be replaced before the
// imports below.
vi.mock('@/config', async (original) => ({
  ...(await original<object>()),
  API_ORIGIN: 'http://192.168.0.20:3500',
}));
const { pageImage, tryOnUrl } = await import('./url');
const { canTryOn } = await import('./piece');
const { readPiece } = await import('@/net/piece');

// "diamond" rules a piece out only at the end of the joined text, so "Diamond Rings" passes and
// "Solitaire Diamond" doesn't.
it.each([
  ['Rings', '', true],
  ['Diamond Rings', '', true],
  ['', '', true],
  ['Diamond', '', false],
  ['', 'Solitaire Diamond', false],
  ['Gemstone Pendants', '', false],
  ['Rings', 'Semi-Mount', false],
  ['Parcel Goods', '', false],
])('%j, %j can be tried on: %j', (category_name, sub_category_name, can) => {
  expect(canTryOn({ category_name, sub_category_name })).toBe(can);
});

describe('the try-on page', () => {
  it('uses the shop’s host on a local network, with the piece in the query', () => {
    const fields = { category_name: 'Rings', design_code: 'R-1', title: 'Diamond Ring' };
    expect(tryOnUrl(readPiece({ id: 12, ...fields })!, '/lusterno/a.jpg')).toBe(
      'http://192.168.0.20:3612/tryon' +
        '?img=%2Flusterno%2Fa.jpg&cat=Rings&sub=&code=R-1&name=Diamond+Ring&id=12',
    );
  });

  // `%E0` can't be decoded, so that URL falls through to the file check and comes back unchanged.
  it.each([
    ['https://x.test/api/custapp/asset?p=rings%2Fa.jpg&w=400', '/lusterno/rings/a.jpg'],
    ['http://localhost:80/lusterno/a.jpg?v=1', '/lusterno/a.jpg?v=1'],
    ['https://elsewhere.test/lusterno/a.jpg', 'https://elsewhere.test/lusterno/a.jpg'],
    ['https://x.test/api/custapp/asset?p=%E0', 'https://x.test/api/custapp/asset?p=%E0'],
    [null, ''],
  ])('loads %j as %j', (image, url) => expect(pageImage(image)).toBe(url));
});
