/*
 * Checks that four API clients turn unusable or unusual server replies into results instead of
 * throwing. A local test server gives the scripted reply, and the mocked build info is in place
 * before the clients are imported. The first suite crosses every reply with a read from every
 * client. The later ones cover writes, where it matters whether the server gave an answer at all,
 * and error statuses whose JSON has no `success` field.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { startTestServer, type Reply } from '@test/server';

// Vitest hoists this call above the imports, so the factory imports the test server itself instead
// of using a binding from this module.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

const { erpapi } = await import('./erp');
const { hrm } = await import('./hrm');
const { wl } = await import('./portal');
const { isUnanswered } = await import('./result');
const { api } = await import('./storefront');

/**
 * Keys serve as test names and as lookup keys for `exceptions`. A reply without a `status` counts
 * as 200. `broken` tells whether the connection drops before any response or partway through the
 * body. `satisfies` checks the replies yet keeps the literal keys that `ResponseName` needs.
 */
const RESPONSES = {
  'HTML from a gateway': { status: 502, text: '<html><h1>Bad gateway</h1></html>' },
  'HTML with status 413': { status: 413, text: '<html><h1>Too large</h1></html>' },
  'HTML with status 200': { text: '<html>Sign in to the hotel’s network</html>' },
  'an empty body': { text: '' },
  'status 204': { status: 204 },
  null: { json: null },
  'null with an error status': { status: 500, json: null },
  'a list': { json: [{ id: 1 }] },
  'truncated JSON': { text: '{"success":true,"items":[{"id":1' },
  'a disconnect during the response': { text: '{"success":true', broken: 'within' },
  'a disconnect before the response': { broken: 'before' },
} satisfies Record<string, Reply>;

type ResponseName = keyof typeof RESPONSES;
interface Client {
  call: () => Promise<unknown>;
  /** The expected result, unless `exceptions` has one. */
  byDefault: (status: number) => unknown;
  exceptions: Partial<Record<ResponseName, unknown>>;
}

const invalid = { success: false, message: 'Invalid server response' };
const networkError = (message: string) => ({ success: false, message, _network: true });

const CLIENTS: Record<string, Client> = {
  storefront: {
    call: () => api.home(),
    // Ignores the status: a 502 page and an empty 200 give the same result. Only the 413 page
    // keeps its status, in the exception below.
    byDefault: () => invalid,
    exceptions: {
      'HTML with status 413': { ...invalid, _status: 413 },
      'a disconnect before the response': networkError('Network error — is the API reachable?'),
    },
  },
  'business portal': {
    call: () => wl('dashboard'),
    // A read with no usable body counts as empty rather than failed when the status is below 300:
    // a 204 gives {}, a 502 page gives 'Could not load (502).'.
    byDefault: (status) =>
      status < 300 ? {} : { success: false, message: `Could not load (${status}).` },
    exceptions: {
      'a list': [{ id: 1 }],
      'a disconnect before the response': {
        success: false,
        message: 'No connection — pull down to try again.',
      },
    },
  },
  ERP: {
    call: () => erpapi.me(),
    // ERP failures carry `error` and `_status` in place of `success` and `message`, even for a 200
    // with truncated JSON.
    byDefault: (status) => ({ error: 'Invalid server response', _status: status }),
    exceptions: {
      'a list': [{ id: 1 }],
      'a disconnect before the response': {
        error: 'Unable to connect. Check your connection and try again.',
        _network: true,
      },
    },
  },
  HRM: {
    call: () => hrm.dashboard(),
    byDefault: () => invalid,
    exceptions: {
      'a list': [{ id: 1 }],
      'a disconnect before the response': networkError(
        'Network error — is the HRMS server reachable?',
      ),
    },
  },
};

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(() => server.reset());
afterAll(() => server.close());

describe.each(Object.entries(CLIENTS))(
  'the %s client handles',
  (_, { call, byDefault, exceptions }) => {
    it.each(Object.entries(RESPONSES))('%s', async (name, reply: Reply) => {
      server.always(reply);
      // For example, 'an empty body' has no status and no portal exception, so the portal is
      // expected to return byDefault(200), which is {}.
      const expected = exceptions[name as ResponseName] ?? byDefault(reply.status ?? 200);
      expect(await call()).toEqual(expected);
    });
  },
);

const PAGE = '<html><h1>Refused</h1></html>';
const GATEWAY_ERROR = { message: 'Gateway Time-out' };

// The empty bodies are enough, as the scripted reply does not depend on what is sent.
describe.each([
  ['storefront', () => api.askQuestion({} as never)],
  ['storefront, with progress,', () => api.addItemCert({} as never)],
  ['business portal', () => wl('request', { method: 'POST', body: {} })],
  ['ERP', () => erpapi.erpMailSend({} as never)],
] as const)('a write to the %s', (_, write) => {
  // The last column is what `isUnanswered` must return: true when the reply leaves open whether
  // the write took effect. JSON with its own `success: false` is an answer even with status 502,
  // while gateway JSON without that field is not. A 403 page counts as a refusal although it is
  // unreadable, but a 408 page does not.
  it.each<[string, Reply, boolean]>([
    ['a disconnect', { broken: 'before' }, true],
    ['an empty body', { text: '' }, true],
    ['a gateway’s page', { status: 504, text: '<html>' }, true],
    ['a gateway’s JSON', { status: 504, json: GATEWAY_ERROR }, true],
    ['the server’s own 502', { status: 502, json: { success: false, error: 'Closed' } }, false],
    ['a proxy’s refusal', { status: 403, text: PAGE }, false],
    ['a proxy’s 408', { status: 408, text: PAGE }, true],
    ['a refusal', { status: 422, json: { success: false, error: 'Sold' } }, false],
    ['a success', { json: { success: true } }, false],
  ])('that gets %s', async (_name, reply, unanswered) => {
    server.always(reply);
    expect(isUnanswered(await write())).toBe(unanswered);
  });
});

// A 204 announces that there is no body, so it confirms the write, whereas an empty body with
// status 200 counts as unanswered above.
it.each([
  ['storefront', () => api.addWishlist(1)],
  ['storefront, with progress,', () => api.addItemCert({} as never)],
  ['business portal', () => wl('saved', { method: 'POST', body: {} })],
] as const)('a write to the %s that gets a 204 has succeeded', async (_, write) => {
  server.always({ status: 204 });
  expect(await write()).toMatchObject({ success: true });
});

// The client adds `success: false` and keeps the server's message. A list has no message to keep,
// so the second result holds the flag alone.
it('fails an error response that doesn’t say so itself', async () => {
  server.always({ status: 500, json: { message: 'Server Error' } });
  expect(await api.orders()).toEqual({ success: false, message: 'Server Error' });
  server.always({ status: 500, json: [] });
  expect(await api.orders()).toEqual({ success: false });
});
