import { asRecord, asText, isNo } from './reading';

/**
 * What a request resolves to; it never rejects. Check `success` (ERP: `error`) and parse all other
 * fields with the readers in `reading.ts`. A method that lists its fields, as in `ApiResult<'items'
 * | 'total'>`, exposes only those.
 */
type BaseResult<Field extends string> = { readonly [F in Field]?: unknown } & {
  /** No response; the server may be unreachable. */
  readonly _network?: boolean;
  readonly _timeout?: boolean;
  /** The response was discarded because it belongs to a previous session. */
  readonly _aborted?: boolean;
  /** A write that may have been carried out although it failed; see `isUnanswered`. */
  readonly _unanswered?: boolean;
};

/** Storefront. */
export type ApiResult<Field extends string = string> = BaseResult<
  Field | 'success' | 'message' | 'error'
> & {
  /** The status of a refusal without a readable body, such as a proxy's page. */
  readonly _status?: number;
  /** Served from the cache because there was no response; `_cachedAt` is when it was cached. */
  readonly _stale?: boolean;
  readonly _cachedAt?: number;
};

/** ERP: a failure has an `error`. */
export type ErpResult<Field extends string = string> = BaseResult<Field | 'error'> & {
  readonly _status?: number;
  readonly _authExpired?: boolean;
};

/** HRM. */
export type HrmResult<Field extends string = string> = BaseResult<Field | 'success' | 'message'> & {
  readonly _status?: number;
};

/** Onboarding: `_ok` is true for a 2xx status. */
export type OnboardingResult<Field extends string = string> = BaseResult<Field | 'error'> & {
  readonly _ok: boolean;
  readonly _status?: number;
};

/**
 * Business portal. `disabled`: the firm has switched this off for the account; `has_ledger` false:
 * the account isn't linked to a business yet.
 */
export type PortalResult<Field extends string = string> = BaseResult<
  Field | 'success' | 'message' | 'disabled' | 'has_ledger'
> & { readonly signedOut?: boolean };

/**
 * Whether a write may have been carried out although it failed: no usable response came, only that
 * of a gateway that gave up waiting, or one for a user who has signed out meanwhile.
 */
export const isUnanswered = (response: unknown) => asRecord(response)._unanswered === true;

/**
 * Whether a call failed. The clients mark every failure, so this is enough wherever an endpoint
 * doesn't promise `success`.
 */
export function isFailure(result: unknown): boolean {
  const { success, ok, error, _network, _timeout, _aborted } = asRecord(result);
  return isNo(success) || isNo(ok) || Boolean(error || _network || _timeout || _aborted);
}

/** The server's user-facing message, or the fallback. */
export const messageOf = (
  result: { readonly message?: unknown; readonly error?: unknown },
  fallback = '',
) => asText(result.message).trim() || asText(result.error).trim() || fallback;
