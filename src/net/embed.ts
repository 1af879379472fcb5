/**
 * The web build can run in an iframe of the firm's ERP site, and then requests the signed-in user's
 * token from the parent page. Only the firm's own ERP origins are trusted.
 */
import { deployment, EMBED_ENABLED, ERP_BASE } from '@/config';

import { asRecord } from './reading';

const RETRY_INTERVAL_MS = 700;
const MAX_TOKEN_LENGTH = 16_384;

interface EmbedContext {
  parentOrigin: string;
  /** Null in local development, with both pages on localhost. */
  erpOrigin: string | null;
  local: boolean;
}

function parseUrl(url: string | null | undefined): URL | null {
  try {
    return new URL(url ?? '');
  } catch {
    return null;
  }
}

/** The URL's origin; '' if it has a path, query, fragment or user info. */
function bareOrigin(url: string | null): string {
  const { origin, username, password, pathname, search, hash } = parseUrl(url) ?? {};
  return (origin && !username && !password && pathname === '/' && !search && !hash && origin) || '';
}

const isLoopback = (origin: string) => /^https?:\/\/(localhost|127\.0\.0\.1)(:\d+)?$/.test(origin);

function isErpOrigin(origin: string): boolean {
  const { protocol, port, hostname } = parseUrl(origin) ?? {};
  const roots = ['FALLBACK_SERVER_ROOT', 'VELMORA_SERVER_ROOT', 'QUENZA_SERVER_ROOT'] as const;
  const hosts = [ERP_BASE, ...roots.map(deployment)].map((url) => parseUrl(url)?.hostname);
  hosts.push(deployment('QUENZA_ERP_ALT_HOST') || undefined);
  return protocol === 'https:' && !port && !!hostname && hosts.includes(hostname);
}

export function getEmbedContext(): EmbedContext | null {
  if (!EMBED_ENABLED) return null;
  const { document, location } = window;
  const erpBase = new URLSearchParams(location.search).get('erpBase');
  const erpOrigin = bareOrigin(erpBase);
  const parentOrigin = parseUrl(document.referrer)?.origin ?? location.ancestorOrigins?.[0] ?? '';

  if (isLoopback(location.origin)) {
    const isLocal = isLoopback(parentOrigin) && (!erpBase || erpOrigin === parentOrigin);
    return isLocal ? { parentOrigin, erpOrigin: null, local: true } : null;
  }
  if (!isErpOrigin(erpOrigin) || (parentOrigin && parentOrigin !== erpOrigin)) return null;
  return { parentOrigin: erpOrigin, erpOrigin, local: false };
}

/** Resolves to the ERP token that the parent page posts, or to null on timeout. */
export function waitEmbedToken(
  ms = 8000,
  { signal }: { signal?: AbortSignal } = {},
): Promise<string | null> {
  const context = getEmbedContext();
  if (!context || signal?.aborted) return Promise.resolve(null);
  const { parent } = window;
  const { parentOrigin } = context;

  return new Promise((resolve) => {
    const requestToken = () => parent.postMessage({ type: 'qv-mkt-ready' }, parentOrigin);
    const onMessage = ({ source, origin, data }: MessageEvent) => {
      if (source !== parent || origin !== parentOrigin) return;
      const { type, token } = asRecord(data);
      if (type !== 'qv-mkt-auth' || typeof token !== 'string') return;
      if (token.trim() && token.length <= MAX_TOKEN_LENGTH) finish(token.trim());
    };
    const cancel = () => finish(null);
    function finish(token: string | null) {
      window.removeEventListener('message', onMessage);
      signal?.removeEventListener('abort', cancel);
      clearInterval(retryTimer);
      clearTimeout(timeoutTimer);
      resolve(token);
    }
    window.addEventListener('message', onMessage);
    signal?.addEventListener('abort', cancel);
    const retryTimer = setInterval(requestToken, RETRY_INTERVAL_MS);
    const timeoutTimer = setTimeout(cancel, Math.min(Math.max(Number(ms) || 8000, 1), 30_000));
    requestToken();
  });
}
