/*
 * Tests the photo rules at their limits, for both refused and accepted lists.
 */
import { expect, it } from 'vitest';

import { toPortalPhoto, validatePhotos } from './photos';

/**
 * `size` counts base64 characters, each worth 0.75 bytes: 11,184,810 make 8,388,607.5, just under
 * the limit of 8,388,608, and one more exceeds it.
 */
const photo = (mime = 'image/jpeg', size = 4) => ({
  name: 'a.jpg',
  uri: '',
  mime,
  base64: 'A'.repeat(size),
});

// The seven photos also have a wrong type, which proves that the number is checked first.
it.each([
  ['Choose up to 6 photos.', Array.from({ length: 7 }, () => photo('text/html'))],
  ['Choose a supported image with readable photo data.', [photo(), photo('image/jpg')]],
  ['Choose a supported image with readable photo data.', [photo('image/png', 0)]],
  ['Each photo must be 8 MB or smaller.', [photo('image/png', 11_184_811)]],
])('refuses with "%s"', (message, photos) => {
  expect(() => validatePhotos(photos)).toThrow(message);
});

it('accepts the largest photo, and one that came as a data URI', () => {
  const picked = { ...photo('', 0), uri: 'data:image/webp;base64,AAAA', width: 1, height: 1 };
  const photos = [photo('IMAGE/PNG', 11_184_810), toPortalPhoto(picked, 0)];
  expect(() => validatePhotos(photos)).not.toThrow();
});
