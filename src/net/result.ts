import { asText } from './reading';

/**
 * What a call answers; it never throws. Test `success` (ERP: `error`), and read every other field
 * with a reader of `reading.ts`: it is what a server sent, of whatever type.
 */
interface Answer {
  readonly [field: string]: unknown;
  /** No answer came; the server may be out of reach. */
  _network?: boolean;
  _timeout?: boolean;
  /** The answer was dropped: it belongs to a former session. */
  _aborted?: boolean;
}

/** Storefront. */
export interface ApiResult extends Answer {
  success?: unknown;
  message?: unknown;
  /** A stored copy, because no answer came; `_cachedAt` says when it was taken. */
  _stale?: boolean;
  _cachedAt?: number;
}

/** Staff server: a failure has an `error`. */
export interface ErpResult extends Answer {
  error?: unknown;
  _status?: number;
  _authExpired?: boolean;
}

/** Staff workplace. */
export interface HrmResult extends Answer {
  success?: unknown;
  message?: unknown;
  _status?: number;
}

/** Business portal. */
export interface PortalResult extends Answer {
  success?: unknown;
  message?: unknown;
  /** The firm has switched this off for the account. */
  disabled?: unknown;
  signedOut?: boolean;
}

/** The server's words for a person, or ours when it has none. */
export const messageOf = (result: { message?: unknown; error?: unknown }, ours = '') =>
  asText(result.message).trim() || asText(result.error).trim() || ours;
