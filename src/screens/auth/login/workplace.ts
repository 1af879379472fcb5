import { API_BASE } from '@/config';
import type { AuthResult } from '@/context/session/types';
import { hrm, setHrmToken } from '@/net/hrm';
import { asText } from '@/net/reading';
import type { HrmResult } from '@/net/result';
import type { LoginGeo } from '@/net/storefront/session';

/** Tries the workplace server first, then a store login whose token is exchanged through SSO. */
export async function workplaceLogin(
  email: string,
  password: string,
  geo: LoginGeo,
  storeLogin: (role: 'customer') => Promise<AuthResult>,
): Promise<AuthResult> {
  const response = await hrm.login(email, password, geo);
  const direct = await saveToken(response);
  if (direct) return direct;

  const store = await storeLogin('customer');
  if (!store.ok || !store.token)
    return { ok: false, message: asText(response.message) || 'Login failed' };
  const exchanged = await hrm.ssoLogin({ cust_token: store.token, api_base: API_BASE });
  const message = asText(exchanged.message) || 'No Workplace account is linked to this email.';
  return (await saveToken(exchanged)) ?? { ok: false, message };
}

/** Keeps a saved token only if the server still accepts it. */
export async function workplaceLoginWithToken(token: string): Promise<AuthResult> {
  await setHrmToken(token).catch(() => undefined);
  const { success, data, user } = await hrm.dashboard();
  const ok = success === true && Boolean(data || user);
  if (!ok) await setHrmToken(null).catch(() => undefined);
  return { ok };
}

async function saveToken(response: HrmResult): Promise<AuthResult | null> {
  const token = response.success === true && asText(response.token);
  if (!token) return null;
  // If secure storage fails, the session still works until the app restarts.
  await setHrmToken(token).catch(() => undefined);
  return { ok: true, token };
}
