/**
 * An outside service that checks phone numbers in place of our own server. This build has none;
 * one that `configureFirebase` set up would be used by the phone dialog from then on.
 */
export interface Confirmation {
  confirm(code: string): Promise<{ user: { getIdToken(): Promise<string> } }>;
}
interface Verifier {
  clear(): void;
}
interface PhoneService {
  /** An invisible check, bound to the element with this id, that a person is asking. */
  verifier(containerId: string): Verifier;
  signIn(phone: string, verifier: Verifier): Promise<Confirmation>;
  _qvRecaptcha?: Verifier;
}

let service: PhoneService | null = null;

export function configureFirebase(_settings: Readonly<Record<string, string>>): boolean {
  service = null;
  return false;
}

export const firebaseReady = () => service !== null;

export async function fbSendOtp(phone: string, containerId: string): Promise<Confirmation> {
  if (!service) throw new Error('Firebase not configured');
  try {
    service._qvRecaptcha?.clear();
  } catch {
    // It goes either way.
  }
  const verifier = (service._qvRecaptcha = service.verifier(containerId));
  return service.signIn(phone, verifier);
}
