/** Sends events as JSON and answers the server's status; 0 when there was no answer in time. */
export async function postEvents(
  address: string,
  events: readonly unknown[],
  { limit, token }: { limit: number; token?: string | null },
): Promise<number> {
  const abort = new AbortController();
  const timer = setTimeout(() => abort.abort(), limit);
  try {
    const answer = await fetch(address, {
      method: 'POST',
      headers: {
        Accept: 'application/json',
        'Content-Type': 'application/json',
        ...(token ? { Authorization: `Bearer ${token}` } : null),
      },
      // Cookies of other calls have no business here.
      credentials: 'omit',
      body: JSON.stringify({ events }),
      signal: abort.signal,
    });
    return answer.status;
  } catch {
    return 0;
  } finally {
    clearTimeout(timer);
  }
}
