/*
 * Starts a shop server: it builds the state, an interceptor and a Fastify app, installs hooks and
 * error handlers, registers each group of routes and begins to listen. A request first passes the
 * `onRequest` hooks, which set the CORS headers, record it and take its override. The `preHandler`
 * hook may then answer or drop it before the route runs, and `onSend` may delay or garble the
 * answer. The request object carries `recorded` and `override` from hook to hook. Errors, and URLs
 * that nothing serves, end in JSON with `success: false`.
 */
import Fastify, { type FastifyInstance, type FastifyRequest } from 'fastify';
import type { AddressInfo } from 'node:net';
import path from 'node:path';

import { garbled, Interceptor, pause, type Override, type RecordedRequest } from './interceptor';
import { HttpError } from './router';
import { access } from './routes/access';
import { account } from './routes/account';
import { addresses } from './routes/addresses';
import { appointments } from './routes/appointments';
import { appSwitch } from './routes/appSwitch';
import { assistant } from './routes/assistant';
import { businessProfile } from './routes/businessProfile';
import { care } from './routes/care';
import { catalogue } from './routes/catalogue';
import { certificates } from './routes/certificates';
import { chat } from './routes/chat';
import { config } from './routes/config';
import { counterDocuments } from './routes/counterDocuments';
import { counterPieces } from './routes/counterPieces';
import { counterRegister } from './routes/counterRegister';
import { devices } from './routes/devices';
import { documents } from './routes/documents';
import { erpCatalogues } from './routes/erpCatalogues';
import { erpStock } from './routes/erpStock';
import { forYou } from './routes/forYou';
import { home } from './routes/home';
import { live } from './routes/live';
import { loyalty } from './routes/loyalty';
import { mail } from './routes/mail';
import { media } from './routes/media';
import { notifications } from './routes/notifications';
import { orders } from './routes/orders';
import { pages } from './routes/pages';
import { businessPortal } from './routes/portal';
import { portalDocuments } from './routes/portalDocuments';
import { production } from './routes/production';
import { purchases } from './routes/purchases';
import { registerProformas } from './routes/registerProformas';
import { registerStock } from './routes/registerStock';
import { requests } from './routes/requests';
import { salesDocs } from './routes/salesDocs';
import { staff } from './routes/staff';
import { stock } from './routes/stock';
import { tagSheet } from './routes/tagSheet';
import { tasks } from './routes/tasks';
import { team } from './routes/team';
import { translate } from './routes/translate';
import { uploads } from './routes/uploads';
import { wishlist } from './routes/wishlist';
import { ShopState } from './state';
import { serveWeb } from './web';

export type { Override } from './interceptor';

/** A new group of endpoints is one more file in `routes/` and one more name here. */
const ROUTES = [
  config,
  account,
  access,
  addresses,
  notifications,
  loyalty,
  pages,
  appSwitch,
  devices,
  staff,
  catalogue,
  certificates,
  counterPieces,
  counterRegister,
  counterDocuments,
  registerProformas,
  registerStock,
  wishlist,
  orders,
  salesDocs,
  businessPortal,
  purchases,
  team,
  production,
  portalDocuments,
  businessProfile,
  stock,
  requests,
  uploads,
  chat,
  assistant,
  appointments,
  tasks,
  care,
  forYou,
  documents,
  mail,
  erpStock,
  erpCatalogues,
  media,
  home,
  tagSheet,
  translate,
];

/**
 * With no options the shop takes a free port on this machine, adds no delay and records bodies.
 */
interface ShopOptions {
  /** Each request arrives up to this many milliseconds late, so that they overtake one another. */
  jitter?: number;
  /** A free one when not given. */
  port?: number;
  /** This machine alone when not given; '0.0.0.0' lets phones in. */
  host?: string;
  /** The folder of the browser build, served beside the API. */
  webRoot?: string;
  /** Receives what a real shop would send by mail or text message. */
  log?: (line: string) => void;
  /** False for a long-running shop, where `requests` would keep every upload in memory. */
  recordBodies?: boolean;
}

export interface Shop {
  url: string;
  port: number;
  close(): Promise<void>;
  /** What came in, oldest first. */
  requests: RecordedRequest[];
  /** Overrides, delays or breaks the next response for a URL; returns the undo function. */
  next(address: string | RegExp, override: Override): () => void;
  state: ShopState;
}

/**
 * These are types only; the `onRequest` hook in `intercept` sets the values, and both stay
 * undefined for OPTIONS requests.
 */
declare module 'fastify' {
  interface FastifyRequest {
    override?: Override;
    recorded?: RecordedRequest;
  }
}

export async function startShop(options: ShopOptions = {}): Promise<Shop> {
  const { port = 0, host = '127.0.0.1', webRoot, log, recordBodies = true, jitter } = options;
  const state = new ShopState(log);
  const interceptor = new Interceptor();
  // Bodies may reach 64 MiB, against Fastify's default of 1 MiB. Open connections are cut on
  // closing, so that `close()` does not wait for clients that keep theirs alive.
  const app = Fastify({ bodyLimit: 64 << 20, forceCloseConnections: true });

  parseForms(app);
  // Registered before `intercept`, so requests are recorded, and take their overrides, in the
  // order in which the delays end, not the order of sending.
  if (jitter) app.addHook('onRequest', () => pause({ delay: Math.random() * jitter }));
  intercept(app, interceptor, recordBodies);
  // A relative folder is resolved once, at the start; without a folder the value stays undefined
  // and the not-found handler skips the browser build.
  handleErrors(app, webRoot && path.resolve(webRoot));
  for (const routes of ROUTES) routes(state, app);
  live(state, app, interceptor);

  await app.listen({ port, host });
  // With port 0 the system picks the port, so it is known only after `listen`.
  const address = app.server.address() as AddressInfo;
  return {
    url: `http://${host === '0.0.0.0' ? 'localhost' : host}:${address.port}`,
    port: address.port,
    close: () => app.close(),
    requests: interceptor.requests,
    next: (where, override) => interceptor.next(where, override),
    state,
  };
}

/** A form with files comes in as a record: texts as they are, files as `File`. */
function parseForms(app: FastifyInstance) {
  app.addContentTypeParser(
    'multipart/form-data',
    { parseAs: 'buffer' },
    async (request: FastifyRequest, body: Buffer) => {
      // The header holds the boundary between the parts, without which `formData` cannot split the
      // body.
      const type = request.headers['content-type'] ?? '';
      const form = await new Response(new Uint8Array(body), {
        headers: { 'content-type': type },
      }).formData();
      // Of several fields with one name, only the last survives.
      return Object.fromEntries(form as unknown as Iterable<[string, unknown]>);
    },
  );
}

function intercept(app: FastifyInstance, interceptor: Interceptor, recordBodies: boolean) {
  app.addHook('onRequest', async (request, reply) => {
    // Phones and hot reload come from other origins; tokens travel in a header.
    void reply.headers({
      'access-control-allow-origin': '*',
      'access-control-allow-headers': request.headers['access-control-request-headers'] ?? '*',
      'access-control-allow-methods': 'GET,POST,PUT,DELETE',
      'access-control-max-age': '7200',
    });
    // The request ends here, so a preflight is not recorded and uses up no override.
    if (request.method === 'OPTIONS') return reply.code(204).send();
    request.recorded = interceptor.record(request.method, request.url, request.headers);
    request.override = interceptor.take(request.method, request.url);
  });

  // The body is parsed only by this stage, so it is recorded here and not on arrival. An answer
  // sent from here keeps the route's handler from running: a login that is overridden with a 503
  // signs nobody in.
  app.addHook('preHandler', async ({ override, recorded, body, raw }, reply) => {
    if (recorded && recordBodies) recorded.body = body;
    if (!override) return;
    if (override.drop) {
      await pause(override);
      // `hijack` tells Fastify to send no reply of its own; the cut socket then reaches the client
      // as a network failure.
      reply.hijack();
      raw.socket.destroy();
    } else if (override.status !== undefined || override.body !== undefined) {
      // A body without a status goes out with 200. A status without a body gets a refusal, so 503
      // alone yields the message "The shop answers 503."
      const status = override.status ?? 200;
      const message = `The shop answers ${status}.`;
      const refused = { success: false, message, error: message };
      return reply.code(status).send(override.body === undefined ? refused : override.body);
    }
  });

  app.addHook('onSend', async ({ override, url }, reply, payload) => {
    if (!override) return payload;
    // Where the route was not overridden, its handler has already run, so a held request has taken
    // effect while the client still waits.
    await pause(override);
    if (!override.garble) return payload;
    if (override.garble === 'html') void reply.type('text/html');
    // The garbled text can differ in length, and a header set for the old payload would mislead
    // the client about where the body ends.
    void reply.removeHeader('content-length');
    return garbled[override.garble](String(payload), url);
  });

  app.addHook('onResponse', async ({ recorded }, reply) => {
    if (recorded) recorded.status = reply.statusCode;
  });
}

function handleErrors(app: FastifyInstance, webRoot?: string) {
  app.setErrorHandler((error: Error & { statusCode?: number }, request, reply) => {
    // An `HttpError` brings its own status, Fastify's errors carry a `statusCode`, such as 413 for
    // too large a body, and anything else counts as 500.
    const status = error instanceof HttpError ? error.status : (error.statusCode ?? 500);
    // An `HttpError` is a deliberate answer, so it is not logged even at 500 or above.
    if (status >= 500 && !(error instanceof HttpError)) console.error(request.url, error);
    const more = error instanceof HttpError ? error.more : {};
    // The storefront's clients read the message, those of the staff servers the error.
    const { message } = error;
    return reply.code(status).send({ success: false, message, error: message, ...more });
  });

  app.setNotFoundHandler(async (request, reply) => {
    // An unknown URL such as `/api/none` gets JSON and not a page of the browser build. The prefix
    // must be a whole path segment, so `/apiary` is not taken for the API.
    const isApi = /^\/(api|auth|media|socket\.io)(\/|$)/.test(request.url);
    if (webRoot && !isApi && request.method === 'GET') {
      const served = await serveWeb(webRoot, request, reply);
      if (served) return served;
    }
    const message = `There is nothing at ${request.url.split('?')[0]}.`;
    return reply.code(404).send({ success: false, message, error: message });
  });
}
