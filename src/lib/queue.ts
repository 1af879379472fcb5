/**
 * Returns a function that runs async tasks in order: one at a time, or up to `limit` at once. The
 * others run even if one fails.
 */
export function createTaskQueue(limit = 1) {
  const waiting: (() => void)[] = [];
  let running = 0;
  return async <T>(task: () => Promise<T>): Promise<T> => {
    if (running < limit) running++;
    else await new Promise<void>((resolve) => waiting.push(resolve));
    try {
      return await task();
    } finally {
      const startNext = waiting.shift();
      if (startNext) startNext();
      else running--;
    }
  };
}

/** Like `Promise.all(list.map(task))`, with at most `limit` tasks running at once. */
export function mapLimit<T, R>(
  list: readonly T[],
  limit: number,
  task: (item: T) => Promise<R>,
): Promise<R[]> {
  const enqueue = createTaskQueue(limit);
  return Promise.all(list.map((item) => enqueue(() => task(item))));
}
