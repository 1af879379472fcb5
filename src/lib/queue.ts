/** Returns a function that runs async tasks one at a time, in order. A failure stops no other. */
export function createQueue() {
  let last: Promise<unknown> = Promise.resolve();
  return <T>(task: () => Promise<T>): Promise<T> => {
    const result = last.then(task);
    last = result.catch(() => undefined);
    return result;
  };
}

/** Like `Promise.all(list.map(task))`, with at most `limit` tasks running at once. */
export async function mapLimit<T, R>(
  list: readonly T[],
  limit: number,
  task: (item: T) => Promise<R>,
): Promise<R[]> {
  const results: R[] = [];
  let next = 0;
  async function work() {
    for (let index = next++; index < list.length; index = next++) {
      results[index] = await task(list[index] as T);
    }
  }
  await Promise.all(Array.from({ length: Math.min(limit, list.length) }, work));
  return results;
}
