/** The onboarding server's session cookie, stored as `name=value`. */
import { createTokenStore } from '../credentials';

const cookieStore = createTokenStore('qv_onboarding_cookie', { loadInPreview: true });

export const getOnboardingCookie = cookieStore.get;
export const loadOnboardingCookie = cookieStore.load;

/** Sets the cookie, or clears it with null. Takes effect before it is persisted. */
export function setOnboardingCookie(cookie: string | null | undefined): Promise<void> {
  cookieStore.set(cookie);
  return cookieStore.save();
}

/** The session cookie that a response sets. Browsers hide the header, so there it is always null. */
export const sessionCookieOf = (headers: Headers) =>
  /ob_react_session=[^;]+/.exec(headers.get('set-cookie') ?? '')?.[0] ?? null;

export const cookieHeader = (cookie: string | null) => (cookie ? { Cookie: cookie } : undefined);
