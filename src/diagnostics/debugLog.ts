/**
 * Turns screen changes and API requests into error reports while debug mode is on. This build
 * ships with debug mode off.
 */
import { createEmitter } from '@/lib/emitter';
import { deviceStorage } from '@/platform/deviceStorage';

import { reportError } from './errors';
import { diagnosticPath, sanitizeDiagnostics, sanitizeText } from './sanitize';

export { sanitizeDiagnostics as redact };

const DEBUG_MODE_ALLOWED: boolean = false;

interface ApiRecord {
  base: string;
  method?: string;
  path: string;
  status?: number;
  ms?: number;
  error?: unknown;
}

let enabled = DEBUG_MODE_ALLOWED;
let screen = '';
let count = 0;
const emitter = createEmitter<[enabled: boolean]>();

export const loadDebugMode = async (): Promise<boolean> => enabled;
export const isDebugOn = (): boolean => enabled;
export const debugScreen = (): string => screen;

/** In a build that disallows debug mode it stays off; listeners get the actual state. */
export async function setDebugMode(_enabled: boolean): Promise<void> {
  enabled = DEBUG_MODE_ALLOWED;
  await deviceStorage.debugMode.write(enabled ? '1' : '0');
  emitter.emit(enabled);
  debugLog('nav', 'Debug mode switched ON', { screen });
}

export const onDebugModeChange = emitter.subscribe;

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
  if (!enabled) return;
  count += 1;
  const sanitized = sanitizeDiagnostics(meta) as Record<string, unknown>;
  reportError({
    source: `debug:${kind}`,
    message: kind === 'voice' ? 'Voice operation' : sanitizeText(text || kind).slice(0, 900),
    screen: meta.screen || screen,
    extra: { ...sanitized, level: kind === 'error' ? 'error' : 'debug', seq: count },
    noDedupe: true,
  });
}

/** Logs a request's method, path, status and duration; never a body. */
export function debugApi({ base, method = 'GET', path, status, ms, error }: ApiRecord): void {
  if (!enabled || path.includes('/client-errors')) return;
  const failed = !!error || !status || status >= 400;
  const barePath = diagnosticPath(path);
  debugLog(failed ? 'error' : 'api', `${method} ${barePath} -> ${status ?? 'ERR'}`, {
    base,
    method,
    path: barePath,
    status,
    ms,
    failed,
  });
}
