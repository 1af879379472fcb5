/** Posts events as JSON. Returns the HTTP status, or 0 on a network error or timeout. */
export async function postEvents(
  url: string,
  events: readonly unknown[],
  { timeout, token }: { timeout: number; token?: string | null },
): Promise<number> {
  const controller = new AbortController();
  const timer = setTimeout(() => controller.abort(), timeout);
  try {
    const response = await fetch(url, {
      method: 'POST',
      headers: {
        Accept: 'application/json',
        'Content-Type': 'application/json',
        ...(token ? { Authorization: `Bearer ${token}` } : null),
      },
      // Never send the cookies of other APIs on this host.
      credentials: 'omit',
      body: JSON.stringify({ events }),
      signal: controller.signal,
    });
    return response.status;
  } catch {
    return 0;
  } finally {
    clearTimeout(timer);
  }
}
