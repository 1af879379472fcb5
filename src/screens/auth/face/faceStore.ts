/**
 * The device's face enrolments. The password is saved beside the token, in the secure store,
 * because signing out ends the token.
 */
import { errorText } from '@/lib/errors';
import { secretStorage } from '@/net/credentials';
import { asRecord, asText } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';
import { keyValue } from '@/platform/store';

import { sameEmail, type Namespace } from '../enrolment';

export interface FaceEnrolment {
  email: string;
  name: string;
  /** A JPEG data URI, else a file URI, else empty. */
  image: string;
  /** An administrator's company code. */
  company?: string;
}

/**
 * Everything is optional here, but `enrollFace` refuses a request without an e-mail address.
 */
export interface FaceEnrolmentRequest extends Partial<FaceEnrolment> {
  token?: string;
  password?: string;
  ns?: Namespace;
}

const entry = (ns: Namespace = 'qv') => deviceStorage.faces.of(ns);
/**
 * The namespace leads the key, so `erp` gives `erp_face_token` and no namespace gives
 * `qv_face_token`. Changing the pattern would make tokens already saved on devices unreachable.
 */
const tokenKey = (ns: Namespace = 'qv') => `${ns}_face_token`;
const passwordKey = (ns: Namespace = 'qv') => `${ns}_face_unlock`;

/**
 * A record without an e-mail address counts as no enrolment. A missing name falls back to the
 * address, and an empty company becomes undefined.
 */
export async function getEnrolledFace(ns?: Namespace): Promise<FaceEnrolment | null> {
  const record = asRecord(await entry(ns).read());
  const email = asText(record.email);
  if (!email) return null;
  const company = asText(record.company) || undefined;
  return { email, name: asText(record.name) || email, image: asText(record.image), company };
}

/**
 * Empty or absent values are skipped, so refreshing with a token alone keeps the saved password.
 */
async function saveSecrets({ token, password, ns }: FaceEnrolmentRequest) {
  if (token) await secretStorage.setItem(tokenKey(ns), token);
  if (password) await secretStorage.setItem(passwordKey(ns), password);
}

/**
 * Failures of either store come back as `ok: false` with a text, so callers needn't catch
 * anything.
 */
export async function enrollFace(
  request: FaceEnrolmentRequest,
): Promise<{ ok: true; meta: FaceEnrolment } | { ok: false; error: string }> {
  const { email, name, image = '', company, ns } = request;
  if (!email) return { ok: false, error: 'Sign in first, then add Face Login.' };
  // Spreading an empty or undefined company adds nothing, so the key is left out of the saved
  // record.
  const meta = { email, name: name || email, image, ...(company && { company: company.trim() }) };
  try {
    // The entry's own `write` would hide a failure.
    await keyValue.setItem(entry(ns).name, JSON.stringify(meta));
    await saveSecrets(request);
    return { ok: true, meta };
  } catch (error) {
    return { ok: false, error: errorText(error, 'Could not enable face login') };
  }
}

/**
 * A store that can't be read looks the same as a missing token: both give null.
 */
export const faceToken = (ns?: Namespace) => secretStorage.getItem(tokenKey(ns)).catch(() => null);

export const faceUnlock = (ns?: Namespace) =>
  secretStorage.getItem(passwordKey(ns)).catch(() => null);

/**
 * Called with the details of a sign-in. Nothing changes unless the address, ignoring case, is the
 * enrolled one, so another person's login can't replace the secrets. A failed save is swallowed
 * and the old values remain in use.
 */
export async function refreshFaceToken(
  email: string,
  token?: string,
  ns?: Namespace,
  password?: string,
) {
  const record = await getEnrolledFace(ns);
  if (!record || !sameEmail(record.email, email)) return;
  await saveSecrets({ token, password, ns }).catch(() => undefined);
}

export async function disableFace(ns?: Namespace) {
  // Waits for both removals and ignores failures, so trouble in one store doesn't stop the other
  // from being cleared.
  await Promise.allSettled([
    entry(ns).remove(),
    secretStorage.multiRemove([tokenKey(ns), passwordKey(ns)]),
  ]);
}
