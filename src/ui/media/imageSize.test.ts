/*
 * Checks which image URLs get a `w` for their display width and which come back unchanged.
 */
import { expect, it } from 'vitest';

import { API_ORIGIN } from '@/config';

import { sizedImageUrl } from './imageSize';

// 100 points end up as `w=160`, the smallest listed width. An empty `w=` is filled in too, because
// the pattern accepts zero digits.
it.each([
  ['/media/1.jpg?w=640', '/media/1.jpg?w=160'],
  [`${API_ORIGIN}/media/1.jpg?v=2&w=`, `${API_ORIGIN}/media/1.jpg?v=2&w=160`],
  ['/api/custapp/asset?p=1.jpg', '/api/custapp/asset?p=1.jpg&w=160'],
  ['/media/1.jpg', '/media/1.jpg'],
  ['https://cdn.example/1.jpg?w=640&signature=9f', 'https://cdn.example/1.jpg?w=640&signature=9f'],
])('%s at 100 points is %s', (url, sized) => expect(sizedImageUrl(url, 100)).toBe(sized));
