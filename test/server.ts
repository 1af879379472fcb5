/** A real HTTP server for the API client tests: records requests and sends queued replies. */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { vi } from 'vitest';

export interface Reply {
  status?: number;
  json?: unknown;
  /** In place of `json`. */
  text?: string;
  headers?: Record<string, string | string[]>;
  /** Drops the connection before the response, or partway through it. */
  broken?: 'before' | 'within';
  /** Delays the response until this resolves. */
  after?: Promise<unknown>;
}

interface RecordedRequest {
  method: string;
  /** Includes the origin that the app requested. */
  url: string;
  headers: Record<string, string | string[] | undefined>;
  body: string;
}

/**
 * Carries the origin the app asked for to the local server, which takes it out again before
 * recording the headers.
 */
const ORIGIN_HEADER = 'x-meant-for';

export async function startTestServer() {
  const requests: RecordedRequest[] = [];
  const replies: Reply[] = [];
  let defaultReply: Reply = { json: { success: true } };
  let onRequest = () => {};

  const server = createServer(async (request, response) => {
    const parts: Buffer[] = [];
    for await (const part of request) parts.push(part);
    const { [ORIGIN_HEADER]: origin, ...headers } = request.headers;
    // Recorded only once the whole body is in. Latin-1 gives one character per byte, so binary
    // uploads keep their length, but "é" sent as UTF-8 shows up as two characters.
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
      headers: replyHeaders = {},
    } = replies.shift() ?? defaultReply;
    // By now the request is recorded and its reply taken from the queue, so a test can await
    // `arrival` and look at the request while `after` still holds the response back.
    onRequest();
    await after;
    if (broken === 'before') return request.socket.destroy();
    // A reply broken off within promises one byte more than it sends: for `{}` it announces 3 and
    // writes 2, so the client can tell that the body is incomplete.
    const length = Buffer.byteLength(text) + (broken ? 1 : 0);
    for (const [name, value] of Object.entries(replyHeaders)) response.setHeader(name, value);
    response.writeHead(status, status === 204 ? {} : { 'Content-Length': length });
    if (!broken) return response.end(status === 204 ? undefined : text);
    // The short delay lets the headers and the partial body reach the client before the connection
    // drops.
    response.write(text, () => setTimeout(() => request.socket.destroy(), 20));
  });
  // Port 0 has the system pick a free port, which is known only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));

  const localOrigin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  const realFetch = globalThis.fetch;
  vi.stubGlobal('XMLHttpRequest', FetchBackedXhr);
  vi.stubGlobal('fetch', (url: string, init: RequestInit = {}) => {
    const origin = /^https?:\/\/[^/?#]*/.exec(url)?.[0];
    if (!origin) return realFetch(url, init);
    const headers: Record<string, string> = {
      ...(init.headers as object),
      [ORIGIN_HEADER]: origin,
    };
    // Android sends a host's stored cookies unless credentials are omitted.
    if (init.credentials !== 'omit') headers.cookie = 'session=of-another-call';
    return realFetch(localOrigin + url.slice(origin.length), { ...init, headers });
  });

  return {
    requests,
    last: () => requests[requests.length - 1],
    /** Each request as "POST /path?query {body}". */
    lines: () =>
      requests.map(({ method, url, body }) =>
        `${method} ${url.replace(/^https?:\/\/[^/]*/, '')} ${body}`.trim(),
      ),
    /** Queues replies for the next requests; after them the default reply applies. */
    next: (...queued: Reply[]) => void replies.push(...queued),
    always: (reply: Reply) => void (defaultReply = reply),
    // Call it before setting off the request, as earlier ones don't count. There is one listener:
    // a later call replaces it.
    arrival: () => new Promise<void>((resolve) => (onRequest = resolve)),
    reset() {
      // Emptied in place, since the handler and the returned object share this array.
      requests.length = 0;
      replies.length = 0;
      defaultReply = { json: { success: true } };
    },
    close() {
      vi.unstubAllGlobals();
      // A connection still open, such as one whose reply waits on `after`, would keep the server
      // from closing.
      server.closeAllConnections();
      server.close();
    },
  };
}

/** The subset of `XMLHttpRequest` that the app uses; Node.js has none. */
class FetchBackedXhr {
  upload: { onprogress?: (event: object) => void } = {};
  timeout = 0;
  withCredentials = true;
  status = 0;
  responseText = '';
  onload = () => {};
  onerror = () => {};
  ontimeout = () => {};
  private url = '';
  private headers: Record<string, string> = {};

  open(_method: 'POST', url: string) {
    this.url = url;
  }
  setRequestHeader(name: string, value: string) {
    this.headers[name] = value;
  }
  async send(body: string | FormData) {
    // A timeout of 0 means no limit, as in the browser.
    const signal = this.timeout ? AbortSignal.timeout(this.timeout) : undefined;
    // Progress comes once without a known total and once as 1 of 4, so a listener has to cope with
    // a total of 0 before it can show 25%.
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
      // Looks up the global at call time and so goes through the stub above, which records uploads
      // like other requests.
      const response = await fetch(this.url, init);
      this.status = response.status;
      this.responseText = await response.text();
    } catch {
      // Only the timeout aborts the signal, so any other failure, a body cut off midway included,
      // is a network error.
      return signal?.aborted ? this.ontimeout() : this.onerror();
    }
    // Outside the `try`, so that an exception from the handler isn't reported as a network error.
    // An HTTP error status such as 500 ends here too.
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
      ONBOARDING_SERVER_ROOT: 'https://onboarding.test',
      QUENZA_SITE_ORIGIN: 'https://quenza.test',
      VELMORA_SITE_ORIGIN: 'https://velmora.test',
    },
  },
};
