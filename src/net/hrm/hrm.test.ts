/*
 * Exercises the assembled HRM client against a local test server. The first table covers how
 * `hreq` shapes answers, and the next test covers tokens: one is kept after a 401, and an answer
 * to a former one is dropped. The last table pins the exact request line of methods whose empty,
 * zero or special characters are handled differently.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { startTestServer, type Reply } from '@test/server';

// The rest of the real module is kept. The factory imports `testBuild` itself because Vitest
// hoists this call above the imports.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

/**
 * Loaded dynamically, after the mock and the server helper are in place.
 */
const { getHrmToken, hreq, hrm, loadHrmToken, setHrmToken } = await import('.');

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(() => server.reset());
afterAll(() => server.close());

it.each<[Reply, unknown]>([
  [
    { status: 500, json: { success: true, message: 'Down', code: 7 } },
    { success: false, message: 'Down', code: 7, _status: 500 },
  ],
  [
    { status: 404, json: {} },
    { success: false, message: 'Request failed (404)', _status: 404 },
  ],
  [{ json: [1] }, [1]],
])('reads %j', async (reply, expected) => {
  server.next(reply);
  expect(await hreq('/x')).toEqual(expected);
});

it('keeps the token after a 401, and discards responses for a previous token', async () => {
  await setHrmToken('first');
  server.next({ status: 401, json: { message: 'No.' } });
  expect(await hrm.dashboard()).toMatchObject({ success: false, message: 'No.' });
  expect([getHrmToken(), await loadHrmToken()]).toEqual(['first', 'first']);

  // Replaced when the promise below is created, which happens at once; calling it then releases
  // the held response.
  let respond = () => {};
  server.next({ after: new Promise<void>((done) => (respond = done)), json: { data: {} } });
  const arrived = server.arrival();
  const pending = hrm.dashboard();
  // The token may change only after the request has reached the server, or it might be sent with
  // 'second'.
  await arrived;
  await setHrmToken('second');
  respond();
  expect(await pending).toMatchObject({ success: false, _aborted: true });
  expect(server.last()).toMatchObject({
    url: 'https://shop.test/api/hrmmobile/dashboard',
    headers: { authorization: 'Bearer first' },
  });
});

// The expected text gives the method, path and body. The pairs show the edge cases: a status of 0
// is kept but a `before_id` of 0 is not, and `employeeDetail` sends even an empty id.
it.each<[string, () => unknown]>([
  ['GET /advances', () => hrm.advances()],
  ['GET /advances?status=0', () => hrm.advances('', 0, '')],
  ['GET /feed?limit=20', () => hrm.feed(20, 0)],
  ['GET /kb?q=pay%20%26%20leave', () => hrm.kb('pay & leave')],
  ['GET /worklogs?from=01/03&to=x%26user=2', () => hrm.worklogs('01/03', 'x&user=2')],
  ['GET /employee-detail?id=', () => hrm.employeeDetail('')],
  ['DELETE /tasks/7%2F8', () => hrm.taskDelete('7/8')],
  ['POST /logout', () => hrm.logout()],
  ['POST /break-in {}', () => hrm.breakIn('')],
  [
    'POST /webpush/send {"title":"Hi","body":"All","voice":0}',
    () => hrm.webpushSend({ title: 'Hi', body: 'All', url: '', user_ids: [] }),
  ],
])('sends %s', async (expected, call) => {
  await call();
  // The lines are joined, so an unexpected second request would also make the comparison fail.
  expect(server.lines().join().replace('/api/hrmmobile', '')).toBe(expected);
});
