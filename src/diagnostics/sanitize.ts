/** Redacts tokens, personal data and user-written text from diagnostics. */

const SENSITIVE_KEY =
  /password|passwd|token|secret|cookie|authorization|otp|card|cvv|email|phone|salary|payroll|address|message|history|request|response|input|raw|used|text|reply|heard|name|api.?key|pin$/i;

export const sanitizeText = (value: unknown): string =>
  asText(value)
    .replace(/\bBearer\s+[^\s,;]+/gi, 'Bearer [redacted]')
    .replace(/([?&](?:token|secret|password|email|phone|key|api_key)=)[^&#\s]*/gi, '$1[redacted]')
    .replace(/\beyJ[\w-]+\.[\w-]+\.[\w-]+/g, '[redacted JWT]')
    .replace(/\b[a-z0-9._%+-]+@[a-z0-9.-]+\.[a-z]{2,}\b/gi, '[redacted email]')
    .replace(/(https?:\/\/[^\s?#]*)[?#]\S*/gi, '$1');

function asText(value: unknown): string {
  try {
    return String(value || '');
  } catch {
    return '';
  }
}

/** Returns a redacted, size-limited copy; `depth` is the current nesting level. */
export function sanitizeDiagnostics(value: unknown, depth = 0): unknown {
  if (value === null || value === undefined) return value;
  if (depth > 4) return '[truncated]';
  if (typeof value === 'string') return sanitizeText(value).slice(0, 600);
  if (typeof value !== 'object') return value;
  if (Array.isArray(value)) {
    return value.slice(0, 15).map((item) => sanitizeDiagnostics(item, depth + 1));
  }
  return Object.fromEntries(
    Object.entries(value)
      .slice(0, 40)
      .map(([key, item]) => [
        key,
        SENSITIVE_KEY.test(key) ? '[redacted]' : sanitizeDiagnostics(item, depth + 1),
      ]),
  );
}

/** A request path without its query string, which may hold search terms and names. */
export const diagnosticPath = (path: unknown): string =>
  String(path ?? '').split(/[?#]/, 1)[0] ?? '';
