import type { FastifyInstance } from 'fastify';

import { refuse, storefront } from '../router';
import type { ShopState } from '../state';

/** File uploads, served at the URL that the shop returns. */
export function uploads(shop: ShopState, app: FastifyInstance) {
  storefront(shop, app).open.post('/upload', async ({ body }) => {
    if (!(body.file instanceof Blob) || !body.file.size) refuse('There is no file.');
    const data = Buffer.from(await body.file.arrayBuffer());
    const url = shop.storeFile(data, body.file.type);
    return { url, path: url, size: data.length };
  });

  app.get<{ Params: { name: string } }>('/media/uploads/:name', (request, reply) => {
    const file = shop.files.get(request.url.split('?')[0]!);
    return file ? reply.type(file.type).send(file.data) : reply.callNotFound();
  });
}
