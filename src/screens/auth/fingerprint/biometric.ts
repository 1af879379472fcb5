/** The device's fingerprint enrolment. Its saved token is read only after the system prompt. */
import { toBase64 } from '@/lib/base64';
import { errorText } from '@/lib/errors';
import { secretStorage } from '@/net/credentials';
import { asRecord, asText } from '@/net/reading';
import { hasFingerprint, promptFingerprint } from '@/platform/fingerprint';
import { secureRandomBytes } from '@/platform/random';

import { sameEmail, type Namespace } from '../enrolment';

/**
 * Stored as JSON under `recordKey`, while the session token has a key of its own. `credId` also
 * marks a valid record: without it `getEnrolledBiometric` reports no enrolment.
 */
export interface BiometricEnrolment {
  credId: string;
  email: string;
  name: string;
  role: string;
  secret: string;
}

type Failure = { ok: false; error: string };

/**
 * On success `token` or `secret` may be null, but not both.
 */
export type BiometricSignIn =
  | Failure
  | ({ ok: true; token: string | null; secret: string | null } & Pick<
      BiometricEnrolment,
      'email' | 'name' | 'role'
    >);

interface EnrolmentRequest extends Partial<Omit<BiometricEnrolment, 'credId'>> {
  token?: string;
  ns?: Namespace;
}

export const NO_SAVED_SESSION = 'No saved session — please sign in once with your password.';

/**
 * The default also covers an explicit undefined, so callers can pass on an optional `ns` as it is.
 * Without one the keys are `qv_bio` and `qv_bio_token`.
 */
const recordKey = (ns: Namespace = 'qv') => `${ns}_bio`;
const tokenKey = (ns: Namespace = 'qv') => `${ns}_bio_token`;
const failure = (error: string): Failure => ({ ok: false, error });

export const isBiometricAvailable = () => hasFingerprint().catch(() => false);

export async function getEnrolledBiometric(ns?: Namespace): Promise<BiometricEnrolment | null> {
  try {
    // A missing item is parsed as `null` and so ends as no enrolment, as does text that isn't
    // valid JSON.
    const record = asRecord(JSON.parse((await secretStorage.getItem(recordKey(ns))) ?? 'null'));
    if (!record.credId) return null;
    return {
      credId: asText(record.credId),
      email: asText(record.email),
      name: asText(record.name),
      role: asText(record.role) || 'customer',
      secret: asText(record.secret),
    };
  } catch {
    return null;
  }
}

const NOT_RECOGNISED = 'Fingerprint not recognised';

/**
 * Turns each outcome into a result, so callers needn't catch: no result means the module is
 * missing, an unsuccessful one means the finger wasn't recognised, and an exception supplies its
 * own text.
 */
async function promptNative(message = 'Sign in with fingerprint'): Promise<{ ok: true } | Failure> {
  try {
    const result = await promptFingerprint(message);
    if (!result) return failure('Fingerprint module unavailable — please rebuild the app.');
    return result.success ? { ok: true } : failure(NOT_RECOGNISED);
  } catch (error) {
    return failure(errorText(error, NOT_RECOGNISED));
  }
}

export async function authenticateBiometric(ns?: Namespace): Promise<BiometricSignIn> {
  const enrolment = await getEnrolledBiometric(ns);
  // Checked before the prompt, so nobody is asked for a finger when nothing is enrolled.
  if (!enrolment) return failure('No fingerprint enrolled');
  const prompt = await promptNative();
  if (!prompt.ok) return prompt;
  // A failed read counts as no token. The sign-in then still succeeds if the record holds a
  // secret.
  const token = await secretStorage.getItem(tokenKey(ns)).catch(() => null);
  const { email, name, role, secret } = enrolment;
  if (!token && !secret) return failure(NO_SAVED_SESSION);
  return { ok: true, token, secret: secret || null, email, name, role };
}

/** 32 random bytes as base64url. */
export async function newDeviceSecret(): Promise<string> {
  const bytes = await secureRandomBytes(32).catch(() => {
    throw new Error('Secure random generator unavailable. Please rebuild the app.');
  });
  // 32 bytes make 44 base64 characters, the last of them padding, so the result has 43.
  return toBase64(bytes).replace(/\+/g, '-').replace(/\//g, '_').replace(/=+$/, '');
}

/** Rejects when the secure store fails. */
export async function enrollBiometric(
  request: EnrolmentRequest,
): Promise<{ ok: true; meta: BiometricEnrolment } | Failure> {
  const { email = '', name, role, token, ns } = request;
  if (!(await isBiometricAvailable())) {
    return failure(
      'No fingerprint enrolled on this device. Add one in your device settings first.',
    );
  }
  // Nothing is generated or stored until the user has confirmed, so a cancelled prompt leaves an
  // earlier enrolment untouched.
  const prompt = await promptNative('Confirm fingerprint to enable sign-in');
  if (!prompt.ok) return prompt;
  // A secret given by the caller is kept. Otherwise a new one is made, and a failure to do so
  // becomes an empty string that the next line reports.
  const secret = request.secret || (await newDeviceSecret().catch(() => ''));
  if (!secret) return failure('Secure sign-in setup unavailable. Please rebuild the app.');

  const meta = { credId: 'native', email, name: name || email, role: role || 'customer', secret };
  await secretStorage.setItem(recordKey(ns), JSON.stringify(meta));
  if (token) await secretStorage.setItem(tokenKey(ns), token);
  return { ok: true, meta };
}

export async function refreshBiometricToken(email: string, token?: string, ns?: Namespace) {
  const enrolment = await getEnrolledBiometric(ns);
  // The email must match, or another user's password sign-in would put their token behind the
  // enrolled user's fingerprint.
  if (!token || !enrolment || !sameEmail(enrolment.email, email)) return;
  await secretStorage.setItem(tokenKey(ns), token).catch(() => undefined);
}

/**
 * Removes record and token together. A storage failure is swallowed, so read the enrolment again
 * to learn what remains.
 */
export const disableBiometric = (ns?: Namespace) =>
  secretStorage.multiRemove([recordKey(ns), tokenKey(ns)]).catch(() => undefined);
