import type { IncomingHttpHeaders } from 'node:http';

import { otherDialect } from './dialect';
import { wrongShapes } from './wrongShapes';

/** One request as it came in; `status` is there once the response is sent. */
export interface RecordedRequest {
  method: string;
  /** Without the query. */
  path: string;
  query: Record<string, string>;
  headers: IncomingHttpHeaders;
  body: unknown;
  status?: number;
}

/** `status` or `body` replace the real response; the other fields modify it. */
export interface Override {
  status?: number;
  body?: unknown;
  /** Milliseconds. */
  delay?: number;
  /** The response waits until this settles. */
  hold?: Promise<unknown>;
  garble?: keyof typeof garbled;
  /** The connection breaks before the shop has done anything. */
  drop?: true;
  /** How many responses it applies to: 1 when not given. */
  times?: number;
}

interface Rule {
  fits(method: string, url: string): boolean;
  override: Override;
  left: number;
}

const MAX_RECORDED = 5000;

export class Interceptor {
  readonly requests: RecordedRequest[] = [];
  private rules: Rule[] = [];

  /**
   * A string matches the start of the URL, a pattern any part of it; both see `/path?query`, and
   * may begin with the method: `POST /api/custapp/auth/login`. Returns a function that withdraws
   * the override.
   */
  next(address: string | RegExp, override: Override) {
    const found = (url: string) =>
      typeof address === 'string' ? url.startsWith(address) : url.search(address) >= 0;
    const fits = (method: string, url: string) => found(url) || found(`${method} ${url}`);
    const rule = { fits, override, left: override.times ?? 1 };
    this.rules.push(rule);
    return () => this.remove(rule);
  }

  private remove(rule: Rule) {
    this.rules = this.rules.filter((one) => one !== rule);
  }

  take(method: string, url: string): Override | undefined {
    const rule = this.rules.find((one) => one.fits(method, url));
    if (rule && --rule.left <= 0) this.remove(rule);
    return rule?.override;
  }

  record(method: string, url: string, headers: IncomingHttpHeaders) {
    const { pathname, searchParams } = new URL(url, 'http://shop');
    const query = Object.fromEntries(searchParams);
    const request: RecordedRequest = {
      method,
      path: pathname,
      query,
      headers,
      body: undefined,
    };
    this.requests.push(request);
    if (this.requests.length > MAX_RECORDED) this.requests.splice(0, MAX_RECORDED / 2);
    return request;
  }
}

export async function pause({ delay, hold }: Override) {
  await hold?.catch(() => undefined);
  if (delay) await new Promise((done) => setTimeout(done, delay).unref());
}

export const garbled = {
  html: () => '<html><body><h1>502 Bad Gateway</h1></body></html>',
  empty: () => '',
  cut: (response: string) => response.slice(0, Math.max(1, response.length >> 1)),
  null: () => 'null',
  list: () => '[1,2,3]',
  ...wrongShapes,
  otherDialect,
};
