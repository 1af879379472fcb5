import type { IncomingHttpHeaders } from 'node:http';

/** One request as it came in; `status` is there once it has been answered. */
export interface RecordedRequest {
  method: string;
  /** Without the query. */
  path: string;
  query: Record<string, string>;
  headers: IncomingHttpHeaders;
  body: unknown;
  status?: number;
}

/** How the next answer ends. `status` or `body` replace the real answer; the rest befalls it. */
export interface How {
  status?: number;
  body?: unknown;
  /** Milliseconds. */
  delay?: number;
  /** The answer waits until this settles. */
  hold?: Promise<unknown>;
  garble?: 'html' | 'empty' | 'cut' | 'null' | 'list';
  /** The connection breaks before the shop has done anything. */
  drop?: true;
  /** How many answers it befalls: 1 when not given. */
  times?: number;
}

interface Lever {
  fits(method: string, url: string): boolean;
  how: How;
  left: number;
}

const KEPT = 5000;

export class Levers {
  readonly requests: RecordedRequest[] = [];
  private waiting: Lever[] = [];

  /**
   * A text is the start of the address, a pattern is looked for in it; both see `/path?query`, and
   * may begin with the method: `POST /api/custapp/auth/login`.
   */
  next(address: string | RegExp, how: How) {
    const found = (url: string) =>
      typeof address === 'string' ? url.startsWith(address) : url.search(address) >= 0;
    const fits = (method: string, url: string) => found(url) || found(`${method} ${url}`);
    this.waiting.push({ fits, how, left: how.times ?? 1 });
  }

  take(method: string, url: string): How | undefined {
    const lever = this.waiting.find((one) => one.fits(method, url));
    if (lever && --lever.left <= 0) this.waiting = this.waiting.filter((one) => one !== lever);
    return lever?.how;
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
    if (this.requests.length > KEPT) this.requests.splice(0, KEPT / 2);
    return request;
  }
}

export async function pause({ delay, hold }: How) {
  await hold?.catch(() => undefined);
  if (delay) await new Promise((done) => setTimeout(done, delay).unref());
}

export const garbled = {
  html: () => '<html><body><h1>502 Bad Gateway</h1></body></html>',
  empty: () => '',
  cut: (answer: string) => answer.slice(0, Math.max(1, answer.length >> 1)),
  null: () => 'null',
  list: () => '[1,2,3]',
};
