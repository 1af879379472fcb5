import type { SessionUser } from '@/context/session/types';

import { NAMESPACES, sameEmail } from './enrolment';
import { disableFace, getEnrolledFace } from './face/faceStore';
import { disableBiometric, getEnrolledBiometric } from './fingerprint/biometric';

const lastDigits = (phone: string) => phone.replace(/\D/g, '').slice(-10);

/** An enrolment stores the login as typed: an email address or a mobile number. */
function belongsTo(user: SessionUser, login: string) {
  if (login.includes('@')) return sameEmail(login, user.email ?? '');
  const phone = lastDigits(user.phone ?? '');
  return phone !== '' && phone === lastDigits(login);
}

/** Removes this user's fingerprint and face sign-in from the device; other people's stay. */
export async function removeEnrolments(user: SessionUser): Promise<void> {
  for (const ns of NAMESPACES) {
    const [fingerprint, face] = await Promise.all([getEnrolledBiometric(ns), getEnrolledFace(ns)]);
    if (fingerprint && belongsTo(user, fingerprint.email)) await disableBiometric(ns);
    if (face && belongsTo(user, face.email)) await disableFace(ns);
  }
}
