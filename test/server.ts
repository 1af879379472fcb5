/** For the clients' tests: a real server that records what arrives and answers as it is told. */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { vi } from 'vitest';

export interface Reply {
  status?: number;
  json?: unknown;
  /** In place of `json`. */
  text?: string;
  /** Breaks the connection: before the answer, or in its middle. */
  broken?: 'before' | 'within';
  /** Answers only then. */
  after?: Promise<unknown>;
}

export interface Arrived {
  method: string;
  /** With the server that the app meant. */
  url: string;
  headers: Record<string, string | string[] | undefined>;
  body: string;
}

const MEANT = 'x-meant-for';

export async function openServer() {
  const requests: Arrived[] = [];
  const replies: Reply[] = [];
  let usual: Reply = { json: { success: true } };
  let heard = () => {};

  const server = createServer(async (request, response) => {
    const parts: Buffer[] = [];
    for await (const part of request) parts.push(part);
    const { [MEANT]: origin, ...headers } = request.headers;
    requests.push({
      method: request.method ?? '',
      url: `${origin}${request.url}`,
      headers,
      body: Buffer.concat(parts).toString('latin1'),
    });
    const {
      status = 200,
      json,
      text = JSON.stringify(json) ?? '',
      broken,
      after,
    } = replies.shift() ?? usual;
    heard();
    await after;
    if (broken === 'before') return request.socket.destroy();
    const length = Buffer.byteLength(text) + (broken ? 1 : 0);
    response.writeHead(status, status === 204 ? {} : { 'Content-Length': length });
    if (!broken) return response.end(status === 204 ? undefined : text);
    response.write(text, () => setTimeout(() => request.socket.destroy(), 20));
  });
  await new Promise<void>((ready) => server.listen(0, '127.0.0.1', ready));

  const here = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const realFetch = globalThis.fetch;
  vi.stubGlobal('XMLHttpRequest', FetchedRequest);
  vi.stubGlobal('fetch', (address: string, init: RequestInit = {}) => {
    const origin = /^https?:\/\/[^/?#]*/.exec(address)?.[0];
    if (!origin) return realFetch(address, init);
    const headers: Record<string, string> = { ...(init.headers as object), [MEANT]: origin };
    // A phone sends the cookies that a host has set before, unless it is told not to.
    if (init.credentials !== 'omit') headers.cookie = 'session=of-another-call';
    return realFetch(here + address.slice(origin.length), { ...init, headers });
  });

  return {
    requests,
    last: () => requests[requests.length - 1],
    /** How the next requests are answered, in turn; after them comes the usual answer. */
    next: (...coming: Reply[]) => void replies.push(...coming),
    always: (reply: Reply) => void (usual = reply),
    arrival: () => new Promise<void>((resolve) => (heard = resolve)),
    reset() {
      requests.length = 0;
      replies.length = 0;
      usual = { json: { success: true } };
    },
    close() {
      vi.unstubAllGlobals();
      server.closeAllConnections();
      server.close();
    },
  };
}

/** As much of the browser's request object as the app uses; Node.js has none. */
class FetchedRequest {
  upload: { onprogress?: (event: object) => void } = {};
  timeout = 0;
  withCredentials = true;
  responseText = '';
  onload = () => {};
  onerror = () => {};
  ontimeout = () => {};
  private address = '';
  private headers: Record<string, string> = {};

  open(_method: 'POST', address: string) {
    this.address = address;
  }
  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }
  async send(body: string | FormData) {
    const signal = this.timeout ? AbortSignal.timeout(this.timeout) : undefined;
    this.upload.onprogress?.({ lengthComputable: false, loaded: 1, total: 0 });
    this.upload.onprogress?.({ lengthComputable: true, loaded: 1, total: 4 });
    try {
      const credentials = this.withCredentials ? 'include' : 'omit';
      const init: RequestInit = {
        method: 'POST',
        headers: this.headers,
        body,
        signal,
        credentials,
      };
      this.responseText = await (await fetch(this.address, init)).text();
    } catch {
      return signal?.aborted ? this.ontimeout() : this.onerror();
    }
    this.onload();
  }
}

/** For `vi.mock('@/platform/appInfo', …)`: a build of the second edition with servers of its own. */
export const testBuild = {
  packageId: 'com.quenza.customer',
  pageOrigin: () => '',
  buildExtra: {
    servers: {
      QUENZA_SERVER_ROOT: 'https://shop.test',
      QUENZA_SITE_ORIGIN: 'https://quenza.test',
      VELMORA_SITE_ORIGIN: 'https://velmora.test',
    },
  },
};
