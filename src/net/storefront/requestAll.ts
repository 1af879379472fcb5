import { createTaskQueue } from '@/lib/queue';

import { statusOf } from './core';
import type { ApiResult } from '../result';

/**
 * Android runs five requests to a host at a time. A request's timeout also runs while it waits, so
 * the last of many would time out.
 */
const MAX_PENDING = 5;
export const createRequestQueue = () => createTaskQueue(MAX_PENDING);

/** No response, a server error or too many requests. Other failures aren't worth a retry. */
export function isLost(response: ApiResult<never>) {
  const status = statusOf(response) ?? 500;
  return response.success === false && !response._aborted && (status >= 500 || status === 429);
}

/**
 * Sends one request for each item, five at a time; resolves with the responses in the items' order.
 * Lost requests are sent once more. After five losses in a row the server counts as unreachable, and
 * the remaining items get the last failure. Calls that can overlap should share a queue.
 */
export async function requestAll<Item, Response extends ApiResult<never>>(
  items: readonly Item[],
  request: (item: Item) => Promise<Response>,
  enqueue = createRequestQueue(),
): Promise<Response[]> {
  let losses = 0;
  let lastLoss: Response | undefined;

  const send = (item: Item) =>
    enqueue(async () => {
      if (lastLoss && losses >= MAX_PENDING) return lastLoss;
      const response = await request(item);
      if (isLost(response)) {
        losses++;
        lastLoss = response;
      } else losses = 0;
      return response;
    });

  const responses = await Promise.all(items.map(send));
  return Promise.all(
    responses.map((response, index) => (isLost(response) ? send(items[index]!) : response)),
  );
}
