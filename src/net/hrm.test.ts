/*
 * Runs the real client against a local test server, with only the build information replaced. One
 * table checks how `hreq` shapes error bodies and passes good ones through. The last test changes
 * the token while a request is in flight, to show that the late answer is discarded.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { openServer, type Reply } from '@test/server';

// Vitest hoists this above the imports, so the factory has to import `testBuild` itself.
vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

const { getHrmToken, hreq, hrm, loadHrmToken, setHrmToken } = await import('./hrm');

let server: Awaited<ReturnType<typeof openServer>>;
beforeAll(async () => (server = await openServer()));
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
])('reads %j', async (reply, answer) => {
  server.next(reply);
  expect(await hreq('/x')).toEqual(answer);
});

it('keeps a refused credential, and drops answers meant for a former one', async () => {
  await setHrmToken('first');
  server.next({ status: 401, json: { message: 'No.' } });
  expect(await hrm.dashboard()).toMatchObject({ success: false, message: 'No.' });
  expect([getHrmToken(), await loadHrmToken()]).toEqual(['first', 'first']);

  let answerNow = () => {};
  server.next({ after: new Promise<void>((done) => (answerNow = done)), json: { data: {} } });
  const arrived = server.arrival();
  const asked = hrm.dashboard();
  // Waiting for arrival ensures the request has left with 'first' before the token changes;
  // otherwise the header check below could see 'second'.
  await arrived;
  await setHrmToken('second');
  answerNow();
  expect(await asked).toMatchObject({ success: false, _aborted: true });
  expect(server.last()).toMatchObject({
    url: 'https://shop.test/api/hrmmobile/dashboard',
    headers: { authorization: 'Bearer first' },
  });
});
