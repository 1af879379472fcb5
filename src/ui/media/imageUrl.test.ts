/*
 * Checks which image addresses are handed to `mediaUrl` and which pass through untouched.
 */
import { describe, expect, it } from 'vitest';

import { mediaUrl } from '@/config/media';

import { imageUrl } from './imageUrl';

describe('imageUrl', () => {
  it.each([
    '/uploads/a.jpg',
    'HTTP://LOCALHOST:8080/lusterno/a.jpg',
    'https://127.0.0.1/a.jpg',
    'http://192.168.1.4/local_image_bridge/a.jpg',
  ])('resolves %s', (uri) => expect(imageUrl(uri)).toBe(mediaUrl(uri)));

  // A leading `//` names another host, and `localhost.example.com` fails because a dot may not
  // follow the matched host name.
  it.each([
    '//media.example.com/a.jpg',
    'https://localhost.example.com/a.jpg',
    '',
    null,
    undefined,
  ])('leaves %s as it is', (uri) => expect(imageUrl(uri)).toBe(uri));
});
