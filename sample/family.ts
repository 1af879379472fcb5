import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';

import type { Customer, Staff } from './data/people';
import type { ShopState } from './state';

export type Body = Record<string, unknown>;

/** Thrown by a route that says no. */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly more: Body = {},
  ) {
    super(message);
  }
}
export function refuse(message: string, status = 400, more?: Body): never {
  throw new Refusal(status, message, more);
}

export interface Call<Who> {
  who: Who;
  /** The credential that the request carried, or ''. */
  token: string;
  params: Record<string, string>;
  query: Record<string, string | undefined>;
  body: Body;
  request: FastifyRequest;
  reply: FastifyReply;
}

type Handler<Who> = (call: Call<Who>) => unknown;
const METHODS = ['get', 'post', 'put', 'delete'] as const;
type Routes<Who> = Record<(typeof METHODS)[number], (path: string, handler: Handler<Who>) => void>;

/**
 * The routes of one server family. Those of the family itself need a credential, those under `open`
 * don't (`who` is there when one came along all the same). What a route returns is sent with
 * `success: true`; texts and buffers go out as they are.
 */
export type Family<Who> = Routes<Who> & { open: Routes<Who | undefined> };

function family<Who>(
  app: FastifyInstance,
  root: string,
  whoIs: (token: string) => Who | undefined,
): Family<Who> {
  const add =
    (method: (typeof METHODS)[number], open: boolean) => (path: string, handler: Handler<never>) =>
      void app[method](root + path, async (request, reply) => {
        const token = tokenOf(request);
        const who = token ? whoIs(token) : undefined;
        if (!who && !open) {
          refuse(token ? 'Your session has expired.' : 'Sign-in required.', 401);
        }
        const call = {
          who: who as never,
          token,
          params: request.params as Record<string, string>,
          query: request.query as Record<string, string>,
          body: (request.body ?? {}) as Body,
          request,
          reply,
        };
        const answer = await handler(call);
        if (reply.sent || typeof answer === 'string' || Buffer.isBuffer(answer)) return answer;
        return { success: true, ...(answer as object | undefined) };
      });
  const routes = (open: boolean) =>
    Object.fromEntries(METHODS.map((method) => [method, add(method, open)]));
  return { ...routes(false), open: routes(true) } as unknown as Family<Who>;
}

/** From the header, or from the address where a picture or a document can't send one. */
function tokenOf({ headers, query }: FastifyRequest) {
  const [scheme, token] = (headers.authorization ?? '').split(' ');
  if (scheme === 'Bearer' && token) return token;
  return (query as { token?: string }).token ?? '';
}

export const storefront = (shop: ShopState, app: FastifyInstance) =>
  family<Customer>(app, '/api/custapp', shop.customerOf);
export const portal = (shop: ShopState, app: FastifyInstance) =>
  family<Customer>(app, '/api/weblogin', shop.customerOf);
export const erp = (shop: ShopState, app: FastifyInstance) =>
  family<Staff>(app, '', (token) => shop.staffOf(token, 'erp'));
export const hrm = (shop: ShopState, app: FastifyInstance) =>
  family<Staff>(app, '/api/hrmmobile', (token) => shop.staffOf(token, 'hrm'));

/** A field of a request as a trimmed text. */
export const text = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
