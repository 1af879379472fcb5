/*
 * Checks which host and path each kind of media URL ends up with, using a made-up API origin and
 * company in place of the build's constants.
 */
import { expect, it, vi } from 'vitest';

vi.mock('.', () => ({
  API_ORIGIN: 'https://shop.test',
  COMPANY_CODE: 'HLC',
  deployment: (name: string) => `https://${name.toLowerCase().split('_')[0]}.test`,
}));

const { mediaUrl } = await import('./media');

it.each([
  [
    'http://localhost:81/lusterno/shop/local_image_bridge/a.jpg',
    'https://halcyra.test/local_image_bridge/a.jpg',
  ],
  ['https://shop.test/local_image_bridge/a.jpg', 'https://halcyra.test/local_image_bridge/a.jpg'],
  ['http://127.0.0.1/lusterno/x/y z.png', 'https://shop.test/api/custapp/asset?p=x%2Fy%20z.png'],
  ['/uploads/p.jpg?w=2', 'https://shop.test/uploads/p.jpg?w=2'],
  ['/uploads/rosé 1%20.jpg', 'https://shop.test/uploads/ros%C3%A9%201%20.jpg'],
  ['http://localhost:3000/p.jpg', 'https://shop.test/p.jpg'],
  ['https://cdn.test/p.jpg', 'https://cdn.test/p.jpg'],
  ['data:image/png;base64,AA', 'data:image/png;base64,AA'],
  ['', ''],
  [null, null],
  [7, 7],
])('resolves %s to %s', (url, expected) => {
  // The last rows show that empty and non-string values come back unchanged.
  expect(mediaUrl(url)).toBe(expected);
});
