/*
 * Runs requestAll against simulated requests and checks its limit, its order and its repeats. The
 * first test shares one queue between two overlapping calls and counts how many requests are
 * pending at once. The table then sends twelve requests through the real getPublic with a stubbed
 * fetch, to tell failures that count as losses from plain refusals. Timers are fake in both, so
 * the first test has to advance them before its results can arrive.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { failure, getPublic } from './core';
import { createRequestQueue, requestAll } from './requestAll';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * A failure without a status, which isLost treats like a 500.
 */
const LOST = failure('Too slow', '_timeout');
const numbers = (count: number) => Array.from({ length: count }, (_, index) => index);

it('keeps five requests under way in a queue, and repeats what got lost', async () => {
  let pending = 0;
  let most = 0;
  const asked: number[] = [];
  const request = async (id: number) => {
    most = Math.max(most, ++pending);
    // Those sent first respond last.
    await new Promise((respond) => setTimeout(respond, 1000 - id));
    pending--;
    asked.push(id);
    // Ids 3, 10 and 17 are lost the first time they are asked for: only then is their first
    // position in `asked` also the last one. The repeat succeeds.
    return id % 7 === 3 && asked.indexOf(id) === asked.length - 1 ? LOST : { success: true, id };
  };
  const queue = createRequestQueue();
  // Both calls get the same queue, so the limit of five applies to them together.
  const results = Promise.all(
    [numbers(20), [40, 41]].map((ids) => requestAll(ids, request, queue)),
  );
  await vi.runAllTimersAsync();
  const ids = (await results).map((responses) => responses.map((one) => 'id' in one && one.id));
  expect(ids).toEqual([numbers(20), [40, 41]]);
  // There are 22 items and three repeats, which makes 25 requests.
  expect([most, asked.length]).toEqual([5, 25]);
});

// After five losses in a row the other seven items get the last loss, and so do the repeats, hence
// 5 requests. A 404 is no loss, so each of the 12 items is requested once.
it.each([
  ['gives up on a server that lost five in a row', 503, '{"message":"No"}', 5],
  ['requests everything in spite of refusals, once', 404, '{"message":"No"}', 12],
  ['takes a page for a refusal too', 404, '<html>', 12],
  ['but not that of a broken gateway', 502, '<html>', 5],
])('%s', async (_, status, body, requests) => {
  // Builds a new Response per call, because a body can be read only once.
  const fetch = vi.fn(async () => new Response(body, { status }));
  vi.stubGlobal('fetch', fetch);
  const responses = await requestAll(numbers(12), (id) => getPublic(`/item/${id}`));
  expect(responses.filter(({ success }) => success === false)).toHaveLength(12);
  expect(fetch).toHaveBeenCalledTimes(requests);
});
