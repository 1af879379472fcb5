/**
 * A browser build can run inside a page of the firm's staff site. It then asks that page for the
 * session of whoever is signed in there; only a page of the firm's own staff servers is heard.
 */
import { deployment, IS_EMBED } from '@/config';

import { asRecord } from './reading';

const ASK_EVERY = 700;
const LONGEST_TOKEN = 16_384;

interface EmbedContext {
  parentOrigin: string;
  /** Null while trying things out, with both pages on this machine. */
  erpOrigin: string | null;
  local: boolean;
}

function parsed(address: string | null | undefined): URL | null {
  try {
    return new URL(address ?? '');
  } catch {
    return null;
  }
}

/** The origin of an address that names a server and nothing else. */
function bareOrigin(address: string | null): string {
  const { origin, username, password, pathname, search, hash } = parsed(address) ?? {};
  return (origin && !username && !password && pathname === '/' && !search && !hash && origin) || '';
}

const isLoopback = (origin: string) => /^https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/.test(origin);

function isStaffSite(origin: string): boolean {
  const { protocol, port, hostname } = parsed(origin) ?? {};
  const roots = ['FALLBACK_SERVER_ROOT', 'VELMORA_SERVER_ROOT', 'QUENZA_SERVER_ROOT'] as const;
  const hosts = roots.map((root) => parsed(deployment(root))?.hostname);
  hosts.push(deployment('QUENZA_ERP_ALT_HOST') || undefined);
  return protocol === 'https:' && !port && !!hostname && hosts.includes(hostname);
}

export function getEmbedContext(): EmbedContext | null {
  if (!IS_EMBED) return null;
  const { document, location } = window;
  const named = new URLSearchParams(location.search).get('erpBase');
  const erpOrigin = bareOrigin(named);
  const parentOrigin = parsed(document.referrer)?.origin ?? location.ancestorOrigins?.[0] ?? '';

  if (isLoopback(location.origin)) {
    const isLocal = isLoopback(parentOrigin) && (!named || erpOrigin === parentOrigin);
    return isLocal ? { parentOrigin, erpOrigin: null, local: true } : null;
  }
  if (!isStaffSite(erpOrigin) || (parentOrigin && parentOrigin !== erpOrigin)) return null;
  return { parentOrigin: erpOrigin, erpOrigin, local: false };
}

/** The staff credential that the page around the app hands over; null when none comes in time. */
export function waitEmbedToken(
  ms = 8000,
  { signal }: { signal?: AbortSignal } = {},
): Promise<string | null> {
  const context = getEmbedContext();
  if (!context || signal?.aborted) return Promise.resolve(null);
  const { parent } = window;
  const { parentOrigin } = context;

  return new Promise((resolve) => {
    const ask = () => parent.postMessage({ type: 'qv-mkt-ready' }, parentOrigin);
    const hear = ({ source, origin, data }: MessageEvent) => {
      if (source !== parent || origin !== parentOrigin) return;
      const { type, token } = asRecord(data);
      if (type !== 'qv-mkt-auth' || typeof token !== 'string') return;
      if (token.trim() && token.length <= LONGEST_TOKEN) end(token.trim());
    };
    const giveUp = () => end(null);
    function end(token: string | null) {
      window.removeEventListener('message', hear);
      signal?.removeEventListener('abort', giveUp);
      clearInterval(asking);
      clearTimeout(waiting);
      resolve(token);
    }
    window.addEventListener('message', hear);
    signal?.addEventListener('abort', giveUp);
    const asking = setInterval(ask, ASK_EVERY);
    const waiting = setTimeout(giveUp, Math.min(Math.max(Number(ms) || 8000, 1), 30_000));
    ask();
  });
}
