/**
 * Turns screen changes and server calls into error reports while debug mode is on. This build
 * ships with debug mode off.
 */
import { deviceStorage } from '@/platform/deviceStorage';

import { diagnosticPath, sanitizeDiagnostics, sanitizeText } from './clean';
import { reportError } from './errors';

export { sanitizeDiagnostics as redact };

const DEBUG_MODE_ALLOWED: boolean = false;

export interface ApiRecord {
  base: string;
  method?: string;
  path: string;
  status?: number;
  ms?: number;
  error?: unknown;
}

let on = DEBUG_MODE_ALLOWED;
let screen = '';
let count = 0;
const listeners = new Set<(on: boolean) => void>();

export const loadDebugMode = async (): Promise<boolean> => on;
export const isDebugOn = (): boolean => on;
export const debugScreen = (): string => screen;

/** Stays off, whatever is asked for, in a build that doesn't allow it; listeners hear the truth. */
export async function setDebugMode(_on: boolean): Promise<void> {
  on = DEBUG_MODE_ALLOWED;
  await deviceStorage.debugMode.write(on ? '1' : '0');
  for (const listener of [...listeners]) {
    try {
      listener(on);
    } catch {
      // The other listeners still want to know.
    }
  }
  debugLog('nav', 'Debug mode switched ON', { screen });
}

export function onDebugModeChange(listener: (on: boolean) => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export function setDebugScreen(name: string): void {
  if (!name || name === screen) return;
  const from = screen;
  screen = name;
  debugLog('nav', `Screen: ${name}`, { from, to: name });
}

export function debugLog(
  kind: string,
  text: string,
  meta: Record<string, unknown> & { screen?: string } = {},
): void {
  if (!on) return;
  count += 1;
  const cleaned = sanitizeDiagnostics(meta) as Record<string, unknown>;
  reportError({
    source: `debug:${kind}`,
    message: kind === 'voice' ? 'Voice operation' : sanitizeText(text || kind).slice(0, 900),
    screen: meta.screen || screen,
    extra: { ...cleaned, level: kind === 'error' ? 'error' : 'debug', seq: count },
    noDedupe: true,
  });
}

/** Method, path, status and time of a server call; never what was sent or answered. */
export function debugApi({ base, method = 'GET', path, status, ms, error }: ApiRecord): void {
  if (!on || path.includes('/client-errors')) return;
  const failed = !!error || !status || status >= 400;
  const place = diagnosticPath(path);
  debugLog(failed ? 'error' : 'api', `${method} ${place} -> ${status ?? 'ERR'}`, {
    base,
    method,
    path: place,
    status,
    ms,
    failed,
  });
}
