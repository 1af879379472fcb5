import type { FastifyInstance } from 'fastify';

import { portal, refuse, storefront, text } from '../router';
import { shopData, type ShopState } from '../state';

/** Safe to open in the browser. HTML, XML and SVG could run scripts on the app's origin. */
const INLINE_TYPE = /^((image|audio|video)\/[\w.-]+|application\/pdf)(;[\w=. -]*)?$/;

/** The transcripts to return for the next recordings, in order. By default, a fixed sentence. */
export const transcriptsOf = shopData((): string[] => []);
const STOCK_TRANSCRIPT = 'Show me diamond rings in rose gold.';

/** File uploads, served at the URL that the shop returns. */
export function uploads(shop: ShopState, app: FastifyInstance) {
  storefront(shop, app).open.post('/upload', async ({ body }) => {
    if (!(body.file instanceof Blob) || !body.file.size) refuse('There is no file.');
    const data = Buffer.from(await body.file.arrayBuffer());
    const url = shop.storeFile(data, body.file.type);
    return { url, path: url, size: data.length };
  });

  portal(shop, app).post('/upload', ({ body }) => {
    const dataUrl = text(body.dataUrl);
    if (!/^data:image\/\w+;base64,./i.test(dataUrl)) refuse('Only photos can be attached.');
    return { url: shop.storeFile(dataUrl) };
  });

  storefront(shop, app).post('/chat/upload', ({ body }) => {
    const file = text(body.dataUrl);
    if (!file.startsWith('data:')) refuse('There is no file.');
    const url = shop.storeFile(file);
    if (!text(body.mime).startsWith('audio/')) return { url };
    return { url, transcript: transcriptsOf(shop).shift() ?? STOCK_TRANSCRIPT };
  });

  app.get<{ Params: { name: string } }>('/media/uploads/:name', (request, reply) => {
    const file = shop.files.get(request.url.split('?')[0]!);
    if (!file) return reply.callNotFound();
    void reply.header('x-content-type-options', 'nosniff');
    if (INLINE_TYPE.test(file.type)) return reply.type(file.type).send(file.data);
    return reply
      .type('application/octet-stream')
      .header('content-disposition', 'attachment')
      .send(file.data);
  });
}
