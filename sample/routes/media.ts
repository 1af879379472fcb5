/*
 * Serves photos, banners and turntable videos of the pieces. The two image routes parse piece and
 * photo number from the file name, start the rendering and hand its promise to `sendPhoto`, which
 * sends the image or redirects the browser to ask again. Videos are awaited in full and can then
 * be sent in byte ranges.
 */
import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { setTimeout as sleep } from 'node:timers/promises';

import { banner } from '../banners';
import { pieceOfId } from '../data/pieces';
import { turntableVideo, photograph } from '../images/studio';
import type { ShopState } from '../state';

/**
 * The wait grows by this step per attempt: 300 ms, 600 ms and so on to 4.8 s at the sixteenth,
 * about 41 s in all.
 */
const WAIT_STEP_MS = 300;
/** Browsers give up after twenty. */
const MAX_REDIRECTS = 16;

const lasting = (reply: FastifyReply) => reply.header('cache-control', 'public, max-age=86400');

/**
 * A browser has six connections to a server, and photos that are still being rendered would hold
 * them all while API calls time out. So it is redirected to ask again, after a growing wait.
 */
async function sendPhoto(request: FastifyRequest, reply: FastifyReply, rendering: Promise<Buffer>) {
  // `request.url` has no host, so a placeholder base is needed to parse it.
  const { pathname, searchParams } = new URL(request.url, 'http://shop');
  const attempt = Number(searchParams.get('attempt')) || 1;
  // Only requests for an image element are redirected. Other clients, and a browser past its last
  // redirect, wait for the rendering itself.
  const mayRedirect = request.headers['sec-fetch-dest'] === 'image' && attempt <= MAX_REDIRECTS;
  // `sleep` resolves to undefined, so an empty `image` below means that the timer won.
  const image = await (mayRedirect
    ? Promise.race([rendering, sleep(WAIT_STEP_MS * attempt)])
    : rendering);
  if (image) return lasting(reply).type('image/jpeg').send(image);
  // The new attempt number makes each redirect a different URL, while the other parameters, such
  // as the width, are kept.
  searchParams.set('attempt', String(attempt + 1));
  return reply.redirect(`${pathname}?${searchParams}`, 307);
}

/** Photos and videos of the pieces, rendered on first request. */
export function media(_shop: ShopState, app: FastifyInstance) {
  app.get<{ Params: { file: string }; Querystring: { w?: string } }>(
    '/media/pieces/:file',
    async (request, reply) => {
      const { params, query } = request;
      const [, id, number] = /^(\d+)-(\d+)\.jpg$/.exec(params.file) ?? [];
      const piece = pieceOfId(id);
      // File names count photos from 1: `12-3.jpg` is piece 12, index 2. A name that doesn't match
      // makes this NaN, which neither comparison below catches, so that case rests on the piece
      // lookup.
      const index = Number(number) - 1;
      if (!piece || index < 0 || index >= piece.photos) return reply.callNotFound();
      const image = photograph(piece.look, index, piece.photos, Number(query.w) || 640);
      return sendPhoto(request, reply, image);
    },
  );

  app.get<{ Params: { file: string }; Querystring: { w?: string } }>(
    '/media/banners/:file',
    async (request, reply) => {
      const { params, query } = request;
      const [, id, number, place = ''] =
        /^(\d+)-(\d+)-(right|centre)\.jpg$/.exec(params.file) ?? [];
      const piece = pieceOfId(id);
      const index = Number(number) - 1;
      if (!piece || index < 0 || index >= piece.photos) return reply.callNotFound();
      return sendPhoto(request, reply, banner(piece, index, place, Number(query.w) || 960));
    },
  );

  app.get<{ Params: { file: string } }>(
    '/media/videos/:file',
    async ({ params, headers }, reply) => {
      const piece = pieceOfId(params.file.replace('.webm', ''));
      if (!piece?.video) return reply.callNotFound();
      const video = await turntableVideo(piece.look);
      void lasting(reply).type('video/webm').header('accept-ranges', 'bytes');
      // Players ask for a part at a time.
      const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(headers.range ?? '') ?? [];
      const start = Number(from);
      // An open range such as `bytes=200-` runs to the last byte, and an end beyond the video is
      // cut back to it.
      const end = Math.min(video.length - 1, to ? Number(to) : Infinity);
      // Without a usable range the whole video is sent with status 200.
      if (!from || start > end) return reply.send(video);
      const range = `bytes ${start}-${end}/${video.length}`;
      // `end` is inclusive in the header but exclusive in `subarray`, hence the 1: `bytes=200-299`
      // sends 100 bytes.
      return reply
        .code(206)
        .header('content-range', range)
        .send(video.subarray(start, end + 1));
    },
  );
}
