import { asText } from './reading';

/**
 * What a call answers; it never throws. Test `success` (staff server: `error`), and read all other
 * fields with a reader of `reading.ts`: they are what a server sent, of whatever type. A method
 * that names its fields, `ApiResult<'items' | 'total'>`, answers just those.
 */
type Answer<Field extends string> = { readonly [F in Field]?: unknown } & {
  /** No answer came; the server may be out of reach. */
  readonly _network?: boolean;
  readonly _timeout?: boolean;
  /** The answer was dropped: it belongs to a former session. */
  readonly _aborted?: boolean;
};

/** Storefront. */
export type ApiResult<Field extends string = string> = Answer<
  Field | 'success' | 'message' | 'error'
> & {
  /** A stored copy, because no answer came; `_cachedAt` says when it was taken. */
  readonly _stale?: boolean;
  readonly _cachedAt?: number;
};

/** Staff server: a failure has an `error`. */
export type ErpResult<Field extends string = string> = Answer<Field | 'error'> & {
  readonly _status?: number;
  readonly _authExpired?: boolean;
};

/** Staff workplace. */
export type HrmResult<Field extends string = string> = Answer<Field | 'success' | 'message'> & {
  readonly _status?: number;
};

/**
 * Business portal. `disabled`: the firm has switched this off for the account; `has_ledger` false:
 * the account isn't linked to a business yet.
 */
export type PortalResult<Field extends string = string> = Answer<
  Field | 'success' | 'message' | 'disabled' | 'has_ledger'
> & { readonly signedOut?: boolean };

/** The server's words for a person, or ours when it has none. */
export const messageOf = (
  result: { readonly message?: unknown; readonly error?: unknown },
  ours = '',
) => asText(result.message).trim() || asText(result.error).trim() || ours;
