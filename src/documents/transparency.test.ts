/*
 * Checks `canBeTransparent` on images that sharp encodes during the run, so the byte offsets it
 * reads are tried on real headers.
 */
import sharp from 'sharp';
import { expect, it } from 'vitest';

import { canBeTransparent } from './transparency';

/**
 * Three channels leave no alpha in the file, although the background names one.
 */
const drawn = (channels: 3 | 4) =>
  sharp({
    create: { width: 9, height: 9, channels, background: { r: 9, g: 9, b: 9, alpha: 0.5 } },
  });

// A palette PNG has colour type 3, which counts as possibly transparent; a JPEG matches none of
// the signatures.
it.each([
  ['a JPEG', drawn(3).jpeg(), false],
  ['an opaque PNG', drawn(3).png(), false],
  ['a PNG', drawn(4).png(), true],
  ['a PNG with a palette', drawn(4).png({ palette: true }), true],
  ['a GIF', drawn(4).gif(), true],
  ['an opaque WebP', drawn(3).webp(), false],
  ['a WebP', drawn(4).webp(), true],
  ['an opaque lossless WebP', drawn(3).webp({ lossless: true }), false],
  ['a lossless WebP', drawn(4).webp({ lossless: true }), true],
])('tells whether %s can be transparent', async (_, image, expected) => {
  expect(canBeTransparent(await image.toBuffer())).toBe(expected);
});
