import type { FastifyInstance, FastifyReply } from 'fastify';

import { pieceOfId } from '../data/pieces';
import { filmed, photograph } from '../images/studio';
import type { ShopState } from '../state';

/** Photos and films of the pieces, drawn when somebody first looks at them. */
export function media(_shop: ShopState, app: FastifyInstance) {
  const lasting = (reply: FastifyReply) => reply.header('cache-control', 'public, max-age=86400');

  app.get<{ Params: { file: string }; Querystring: { w?: string } }>(
    '/media/pieces/:file',
    async ({ params, query }, reply) => {
      const [, id, number] = /^(\d+)-(\d+)\.jpg$/.exec(params.file) ?? [];
      const piece = pieceOfId(id);
      const index = Number(number) - 1;
      if (!piece || index < 0 || index >= piece.photos) return reply.callNotFound();
      const picture = await photograph(piece.look, index, piece.photos, Number(query.w) || 640);
      return lasting(reply).type('image/jpeg').send(picture);
    },
  );

  app.get<{ Params: { file: string } }>(
    '/media/films/:file',
    async ({ params, headers }, reply) => {
      const piece = pieceOfId(params.file.replace('.webm', ''));
      if (!piece?.film) return reply.callNotFound();
      const film = await filmed(piece.look);
      void lasting(reply).type('video/webm').header('accept-ranges', 'bytes');
      // Players ask for a part at a time.
      const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(headers.range ?? '') ?? [];
      const start = Number(from);
      const end = Math.min(film.length - 1, to ? Number(to) : Infinity);
      if (!from || start > end) return reply.send(film);
      const range = `bytes ${start}-${end}/${film.length}`;
      return reply
        .code(206)
        .header('content-range', range)
        .send(film.subarray(start, end + 1));
    },
  );
}
