/*
 * Checks that an image request is answered with a redirect while its photo is unfinished, and that
 * following the redirect delivers the photo.
 */
import Fastify from 'fastify';
import { expect, it, vi } from 'vitest';

import { media } from './routes/media';
import { ShopState } from './state';

/**
 * Hoisted because `vi.mock` is moved above the imports and its factory needs this mock.
 */
const photograph = vi.hoisted(() => vi.fn());
vi.mock('./images/studio', () => ({ photograph }));

it("frees a browser's connection while a photo is being rendered", async () => {
  const app = Fastify();
  media(new ShopState(), app);
  const asImage = (url: string) => app.inject({ url, headers: { 'sec-fetch-dest': 'image' } });

  // Never settles, so an answer can't have waited for the photo.
  photograph.mockReturnValue(new Promise(() => {}));
  const { statusCode, headers } = await asImage('/media/pieces/1001-1.jpg?w=160');
  expect([statusCode, headers['cache-control']]).toEqual([307, undefined]);

  photograph.mockResolvedValue(Buffer.from('photo'));
  expect((await asImage(String(headers.location))).body).toBe('photo');
  // The redirect must ask for the same photo with the same arguments.
  expect(photograph.mock.lastCall).toEqual(photograph.mock.calls[0]);
});
