import type { FastifyInstance, FastifyReply } from 'fastify';

import { banner } from '../banners';
import { pieceOfId } from '../data/pieces';
import { turntableVideo, photograph } from '../images/studio';
import type { ShopState } from '../state';

/** Photos and videos of the pieces, rendered on first request. */
export function media(_shop: ShopState, app: FastifyInstance) {
  const lasting = (reply: FastifyReply) => reply.header('cache-control', 'public, max-age=86400');

  app.get<{ Params: { file: string }; Querystring: { w?: string } }>(
    '/media/pieces/:file',
    async ({ params, query }, reply) => {
      const [, id, number] = /^(\d+)-(\d+)\.jpg$/.exec(params.file) ?? [];
      const piece = pieceOfId(id);
      const index = Number(number) - 1;
      if (!piece || index < 0 || index >= piece.photos) return reply.callNotFound();
      const image = await photograph(piece.look, index, piece.photos, Number(query.w) || 640);
      return lasting(reply).type('image/jpeg').send(image);
    },
  );

  app.get<{ Params: { file: string }; Querystring: { w?: string } }>(
    '/media/banners/:file',
    async ({ params, query }, reply) => {
      const [, id, number, place = ''] =
        /^(\d+)-(\d+)-(right|centre)\.jpg$/.exec(params.file) ?? [];
      const piece = pieceOfId(id);
      const index = Number(number) - 1;
      if (!piece || index < 0 || index >= piece.photos) return reply.callNotFound();
      const image = await banner(piece, index, place, Number(query.w) || 960);
      return lasting(reply).type('image/jpeg').send(image);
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
      const end = Math.min(video.length - 1, to ? Number(to) : Infinity);
      if (!from || start > end) return reply.send(video);
      const range = `bytes ${start}-${end}/${video.length}`;
      return reply
        .code(206)
        .header('content-range', range)
        .send(video.subarray(start, end + 1));
    },
  );
}
