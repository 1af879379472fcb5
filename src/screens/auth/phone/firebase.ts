/**
 * Phone verification through Firebase instead of the app's server. This build has no Firebase SDK,
 * so `configureFirebase` returns false and the phone dialog uses the server.
 */
export interface Confirmation {
  confirm(code: string): Promise<{ user: { getIdToken(): Promise<string> } }>;
}
interface Verifier {
  clear(): void;
}
interface PhoneService {
  /** An invisible reCAPTCHA, bound to the element with this id. */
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
    // The old verifier is replaced either way.
  }
  const verifier = (service._qvRecaptcha = service.verifier(containerId));
  return service.signIn(phone, verifier);
}
