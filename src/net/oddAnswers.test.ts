/*
 * Feeds a fixed set of odd server answers to one read method of each API client and compares the
 * whole result. Each family states its usual result as a function of the status, plus the answers
 * that differ from it. The loop at the end pairs every family with every answer, so a new entry in
 * either table adds tests by itself. The server is shared and reset before each test.
 */
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { openServer, type Reply } from '@test/server';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

const { erpapi } = await import('./erp');
const { hrm } = await import('./hrm');
const { wl } = await import('./portal');
const { api } = await import('./storefront');

/**
 * The two broken lines differ: one drops after part of the body has been sent, so a response
 * exists, the other before any response, which the clients report as a network failure.
 */
const ANSWERS = {
  'a gateway’s page': { status: 502, text: '<html><h1>Bad gateway</h1></html>' },
  'a page with status 200': { text: '<html>Sign in to the hotel’s network</html>' },
  nothing: { text: '' },
  'nothing, as announced': { status: 204 },
  null: { json: null },
  'null with an error status': { status: 500, json: null },
  'a list': { json: [{ id: 1 }] },
  'half a record': { text: '{"success":true,"items":[{"id":1' },
  'a line that breaks within the answer': { text: '{"success":true', broken: 'within' },
  'a line that breaks before the answer': { broken: 'before' },
} satisfies Record<string, Reply>;

type Answer = keyof typeof ANSWERS;
interface Family {
  call: () => Promise<unknown>;
  /** What it answers, where nothing else is said. */
  usual: (status: number) => unknown;
  /**
   * Keyed by `Answer`, so a misspelt or removed answer name fails type checking instead of going
   * unused.
   */
  but: Partial<Record<Answer, unknown>>;
}

const unreadable = { success: false, message: 'Invalid server response' };
const noNetwork = (message: string) => ({ success: false, message, _network: true });

const FAMILIES: Record<string, Family> = {
  storefront: {
    call: () => api.home(),
    usual: () => unreadable,
    but: {
      'a list': [{ id: 1 }],
      'a line that breaks before the answer': noNetwork('Network error — is the API reachable?'),
    },
  },
  'business portal': {
    call: () => wl('dashboard'),
    // The status decides: null with status 200 gives {}, but null with status 500 gives 'Could not
    // load (500).'.
    usual: (status) =>
      status < 300 ? {} : { success: false, message: `Could not load (${status}).` },
    but: {
      'a list': [{ id: 1 }],
      'a line that breaks before the answer': {
        success: false,
        message: 'No connection — pull down to try again.',
      },
    },
  },
  'staff server': {
    call: () => erpapi.me(),
    // Keeps the status even on success: half a record sent with 200 gives `_status: 200` beside
    // the error.
    usual: (status) => ({ error: 'Invalid server response', _status: status }),
    but: {
      'a list': [{ id: 1 }],
      'a line that breaks before the answer': {
        error: 'Unable to connect. Check your connection and try again.',
        _network: true,
      },
    },
  },
  'staff workplace': {
    call: () => hrm.dashboard(),
    usual: () => unreadable,
    but: {
      'a list': [{ id: 1 }],
      'a line that breaks before the answer': noNetwork(
        'Network error — is the HRMS server reachable?',
      ),
    },
  },
};

let server: Awaited<ReturnType<typeof openServer>>;
beforeAll(async () => (server = await openServer()));
beforeEach(() => server.reset());
afterAll(() => server.close());

describe.each(Object.entries(FAMILIES))('the %s answers', (_, { call, usual, but }) => {
  it.each(Object.entries(ANSWERS))('%s', async (name, reply: Reply) => {
    server.always(reply);
    // An entry in `but` wins; otherwise a missing status is read as 200, as for 'nothing'.
    const expected = but[name as Answer] ?? usual(reply.status ?? 200);
    expect(await call()).toEqual(expected);
  });
});
