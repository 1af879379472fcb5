/** For the tests of what outlives the app: a fresh run of it, on a phone that holds these texts. */
import { vi } from 'vitest';

export interface Sent {
  address: string;
  token: string | null;
  events: Record<string, unknown>[];
}

/** Servers that note what arrives, and answer with `status` (0: they can't be reached). */
export function stubServers() {
  const servers = { sent: [] as Sent[], status: (_address: string): number => 200 };
  vi.stubGlobal('fetch', async (address: string, init: RequestInit) => {
    const status = servers.status(address);
    if (!status) throw new TypeError('Network request failed');
    const { Authorization } = init.headers as Record<string, string>;
    const token = Authorization?.replace('Bearer ', '') ?? null;
    servers.sent.push({ address, token, events: JSON.parse(String(init.body)).events });
    return new Response(null, { status });
  });
  return servers;
}

export function newRun(storage: Record<string, string> = {}) {
  vi.resetModules();
  globalThis.__deviceStart = { storage };
}

export const onPhone = (name: string): unknown =>
  JSON.parse(globalThis.__device?.read(name) ?? 'null');
