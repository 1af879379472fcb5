/** Helpers for testing diagnostics that persist across app restarts. */
import { vi } from 'vitest';

interface Sent {
  url: string;
  token: string | null;
  events: Record<string, unknown>[];
}

/** Stubs `fetch` to record requests and respond with `status` (0 for a network error). */
export function stubServers() {
  const servers = { sent: [] as Sent[], status: (_url: string): number => 200 };
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const status = servers.status(url);
    if (!status) throw new TypeError('Network request failed');
    const { Authorization } = init.headers as Record<string, string>;
    const token = Authorization?.replace('Bearer ', '') ?? null;
    servers.sent.push({ url, token, events: JSON.parse(String(init.body)).events });
    return new Response(null, { status });
  });
  return servers;
}

export function restartApp(storage: Record<string, string> = {}) {
  vi.resetModules();
  globalThis.__deviceStart = { storage };
}

export const readStored = (name: string): unknown =>
  JSON.parse(globalThis.__device?.read(name) ?? 'null');
