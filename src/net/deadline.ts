/** Callers detect a timeout by the error's `name`; the message is shown to the user. */
export function timeoutError() {
  const error = new Error('The request timed out. Please try again.');
  error.name = 'TimeoutError';
  return error;
}

/** Runs a task for at most `ms`, then aborts its signal and rejects with a `TimeoutError`. */
export async function withDeadline<T>(
  task: (signal: AbortSignal) => T | Promise<T>,
  ms = 30_000,
): Promise<T> {
  const controller = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  const expiry = new Promise<never>((_, reject) => {
    timer = setTimeout(() => {
      controller.abort();
      reject(timeoutError());
    }, ms);
  });
  try {
    return await Promise.race([Promise.resolve(controller.signal).then(task), expiry]);
  } finally {
    clearTimeout(timer);
  }
}
