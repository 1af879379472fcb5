/** Callers know the deadline by this name; the text is for people. */
export function timeoutError() {
  const error = new Error('The request timed out. Please try again.');
  error.name = 'TimeoutError';
  return error;
}

/** Runs a task for at most `ms`, then aborts its signal and fails with a `TimeoutError`. */
export async function withDeadline<T>(
  task: (signal: AbortSignal) => T | Promise<T>,
  ms = 30_000,
): Promise<T> {
  const controller = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const expiry = new Promise<never>((_, fail) => {
    timer = setTimeout(() => {
      controller.abort();
      fail(timeoutError());
    }, ms);
  });
  try {
    return await Promise.race([Promise.resolve(controller.signal).then(task), expiry]);
  } finally {
    clearTimeout(timer);
  }
}
