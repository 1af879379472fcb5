import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';

import { isStaff } from './account/rights';
import type { Customer, Staff } from './data/people';
import type { ShopState } from './state';

export type Body = Record<string, unknown>;

/** Thrown by a route that rejects a request. */
export class HttpError extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly more: Body = {},
  ) {
    super(message);
  }
}
export function refuse(message: string, status = 400, more?: Body): never {
  throw new HttpError(status, message, more);
}

export interface Call<User> {
  user: User;
  /** The request's token, or ''. */
  token: string;
  params: Record<string, string>;
  query: Record<string, string | undefined>;
  body: Body;
  request: FastifyRequest;
  reply: FastifyReply;
}

type Handler<User> = (call: Call<User>) => unknown;
const METHODS = ['get', 'post', 'put', 'delete'] as const;
type Routes<User> = Record<
  (typeof METHODS)[number],
  (path: string, handler: Handler<User>) => void
>;

/**
 * The routes of one server. Its own methods require a token, those under `open`
 * don't (`user` is set when one was sent anyway). What a route returns is sent with
 * `success: true`; texts and buffers go out as they are.
 */
type Router<User> = Routes<User> & { open: Routes<User | undefined> };

function createRouter<User>(
  app: FastifyInstance,
  root: string,
  userOf: (token: string) => User | undefined,
): Router<User> {
  const add =
    (method: (typeof METHODS)[number], open: boolean) => (path: string, handler: Handler<never>) =>
      void app[method](root + path, async (request, reply) => {
        const token = tokenOf(request);
        const user = token ? userOf(token) : undefined;
        if (!user && !open) {
          refuse(token ? 'Your session has expired.' : 'Sign-in required.', 401);
        }
        const call = {
          user: user as never,
          token,
          params: request.params as Record<string, string>,
          query: request.query as Record<string, string>,
          body: (request.body ?? {}) as Body,
          request,
          reply,
        };
        const response = await handler(call);
        if (reply.sent || typeof response === 'string' || Buffer.isBuffer(response))
          return response;
        return { success: true, ...(response as object | undefined) };
      });
  const routes = (open: boolean) =>
    Object.fromEntries(METHODS.map((method) => [method, add(method, open)]));
  return { ...routes(false), open: routes(true) } as unknown as Router<User>;
}

/** From the header, or from the query, for images and documents. */
function tokenOf({ headers, query }: FastifyRequest) {
  const [scheme, token] = (headers.authorization ?? '').split(' ');
  if (scheme === 'Bearer' && token) return token;
  return (query as { token?: string }).token ?? '';
}

export const storefront = (shop: ShopState, app: FastifyInstance) =>
  createRouter<Customer>(app, '/api/custapp', shop.customerOf);
/**
 * The storefront's endpoints for staff: for administrators, and for those who were given one of the
 * `tools`, by their keys in User Access.
 */
export const storefrontStaff = (shop: ShopState, app: FastifyInstance, ...tools: string[]) =>
  createRouter<Customer>(app, '/api/custapp', (token) => {
    const user = shop.customerOf(token);
    return user && !isStaff(shop, user, ...tools) ? refuse('This is for staff only.', 403) : user;
  });
export const portal = (shop: ShopState, app: FastifyInstance) =>
  createRouter<Customer>(app, '/api/weblogin', shop.customerOf);
export const erp = (shop: ShopState, app: FastifyInstance) =>
  createRouter<Staff>(app, '', (token) => shop.staffOf(token, 'erp'));
export const hrm = (shop: ShopState, app: FastifyInstance) =>
  createRouter<Staff>(app, '/api/hrmmobile', (token) => shop.staffOf(token, 'hrm'));

/** A field of a request as a trimmed text. */
export const text = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value).trim() : '';
