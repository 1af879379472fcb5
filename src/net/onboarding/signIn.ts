/** Sign-in: a password, then a one-time or second-factor code if the server asks for one. */
import { ONBOARDING_BASE } from '@/config';

import { sessionCookieOf, setOnboardingCookie } from './cookie';
import { fieldsOf, WRITE_TIMEOUT_MS } from './core';
import { asText, type Fields } from '../reading';
import { sendRequest } from '../request';

/**
 * The result of signing in, verifying and resending alike. `ok: false` doesn't always mean a
 * refusal: check `verificationRequired` first, because a request for a code has `ok: false` and an
 * `error` text too.
 */
export interface OnboardingSignInResult {
  ok: boolean;
  error?: string;
  /** Pass this result to `onboardingVerify` with the code. */
  verificationRequired?: boolean;
  serverUpdateRequired?: boolean;
  step?: 'otp' | '2fa';
  factor?: string;
  challenge?: string;
  pushed?: boolean;
  expired?: boolean;
  _status?: number;
  _timeout?: boolean;
  _network?: boolean;
}

/**
 * Only these two fields are read back, so a whole sign-in result can be passed. Null counts as an
 * expired verification.
 */
type Pending = Pick<OnboardingSignInResult, 'step' | 'challenge'> | null | undefined;

const SERVER_UPDATE =
  'Secure sign-in requires an onboarding server update. Contact your administrator.';
/**
 * This object and the two below are returned as they are, not copied, so a caller must not change
 * a result it receives.
 */
const EXPIRED = { ok: false, error: 'Verification expired. Please sign in again.', expired: true };
const TIMEOUT = { ok: false, error: 'Sign-in timed out. Please try again.', _timeout: true };
const UNREACHABLE = {
  ok: false,
  error: 'Unable to connect. Check your connection and try again.',
  _network: true,
};

/**
 * Turns an unsuccessful HTTP status into a result. Without an error text, a status of 500 gives
 * "Sign-in failed (500)".
 */
function refusal(status: number, body: Fields): OnboardingSignInResult {
  const error = asText(body.error);
  // The app can't solve captchas; a newer server doesn't ask it to.
  if (body.recaptcha && /captcha/i.test(error)) {
    return { ok: false, serverUpdateRequired: true, error: SERVER_UPDATE };
  }
  return {
    ok: false,
    error: error || `Sign-in failed (${status})`,
    expired: Boolean(body.expired),
    _status: status,
  };
}

/**
 * The challenge ties the code to this sign-in. Without one, the user is told about the server
 * update instead of being asked for a code, and `onboardingVerify` would answer `EXPIRED`.
 */
function codeRequest(step: 'otp' | '2fa', body: Fields): OnboardingSignInResult {
  const challenge = typeof body.challenge === 'string' ? body.challenge : '';
  return {
    ok: false,
    verificationRequired: true,
    step,
    factor: asText(body.factor) || (step === '2fa' ? 'totp' : 'otp'),
    challenge,
    pushed: Boolean(body.pushed),
    serverUpdateRequired: !challenge,
    error: challenge
      ? 'Enter the 6-digit verification code to complete secure sign-in.'
      : SERVER_UPDATE,
  };
}

/** The cookie is stored only once the server says that the sign-in is complete. */
async function signInStep(path: string, payload: object): Promise<OnboardingSignInResult> {
  // The headers arrive before the body is judged, so the cookie waits here and is dropped on each
  // early return below.
  let cookie: string | null = null;
  const outcome = await sendRequest({
    url: ONBOARDING_BASE + path,
    method: 'POST',
    body: payload,
    headers: { 'x-app-client': 'tovrel-mobile-v1' },
    timeout: WRITE_TIMEOUT_MS,
    onHeaders: (headers) => void (cookie = sessionCookieOf(headers)),
  });
  if (outcome.type === 'timeout') return TIMEOUT;
  // An outcome without `ok` brought no usable response, so there is no status or body to read
  // after this.
  if (!('ok' in outcome)) return UNREACHABLE;

  const body = fieldsOf(outcome);
  // The status is checked before `step`, so a failed response that names a step is still a
  // refusal.
  if (!outcome.ok) return refusal(outcome.status, body);
  if (body.step === 'otp' || body.step === '2fa') return codeRequest(body.step, body);
  // Resending doesn't complete a sign-in, so it must return before the check for "done", which
  // would report a failure.
  if (path.endsWith('/resend')) {
    return {
      ok: Boolean(body.ok),
      pushed: Boolean(body.pushed),
      error: asText(body.error, null) ?? undefined,
    };
  }
  if (body.step !== 'done')
    return { ok: false, error: 'Sign-in was not completed. Please try again.' };
  if (!cookie) return { ok: false, error: 'No verified session was returned. Please try again.' };
  // `ok: true` is returned only after the cookie is stored; if storing fails, the sign-in fails
  // too.
  return setOnboardingCookie(cookie).then(
    () => ({ ok: true }),
    () => UNREACHABLE,
  );
}

export const onboardingLogin = (email: string, password: string) =>
  signInStep('/api/auth/login', { email, password, captcha: '', capToken: '' });

export async function onboardingVerify(
  pending: Pending,
  typedCode?: string | number | null,
): Promise<OnboardingSignInResult> {
  const { step, challenge } = pending ?? {};
  // Checked before anything is sent, and it narrows `step` to the two values that have an endpoint
  // below.
  if (!challenge || (step !== 'otp' && step !== '2fa')) return EXPIRED;
  const code = asText(typedCode).trim();
  // Spaces around the code are trimmed, but "123 456" is refused. Pass the code as a string:
  // 012345 as a number is 12345, one digit short.
  if (!/^\d{6}$/.test(code)) return { ok: false, error: 'Enter the 6-digit verification code.' };
  return signInStep(step === 'otp' ? '/api/auth/otp/verify' : '/api/auth/2fa', { challenge, code });
}

export async function onboardingResend(pending: Pending): Promise<OnboardingSignInResult> {
  // Only a one-time code can be resent; a pending "2fa" step gets `EXPIRED` even with a challenge.
  if (pending?.step !== 'otp' || !pending.challenge) return EXPIRED;
  return signInStep('/api/auth/otp/resend', { challenge: pending.challenge });
}
