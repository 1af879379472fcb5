import { API_BASE } from '@/config';
import type { AuthResult } from '@/context/types';
import { hrm, setHrmToken } from '@/net/hrm';
import { asText } from '@/net/reading';
import type { HrmResult } from '@/net/result';
import type { LoginGeo } from '@/net/storefront/session';

/**
 * An employee signs in at the workplace's own server, or at the store, whose credential is then
 * exchanged for one of the workplace.
 */
export async function workplaceLogin(
  email: string,
  password: string,
  where: LoginGeo,
  storeLogin: (role: 'customer') => Promise<AuthResult>,
): Promise<AuthResult> {
  const answer = await hrm.login(email, password, where);
  const direct = await hold(answer);
  if (direct) return direct;

  const store = await storeLogin('customer');
  if (!store.ok || !store.token)
    return { ok: false, message: asText(answer.message) || 'Login failed' };
  const exchanged = await hrm.ssoLogin({ cust_token: store.token, api_base: API_BASE });
  const message = asText(exchanged.message) || 'No Workplace account is linked to this email.';
  return (await hold(exchanged)) ?? { ok: false, message };
}

async function hold(answer: HrmResult): Promise<AuthResult | null> {
  const token = answer.success === true && asText(answer.token);
  if (!token) return null;
  // A key store that fails costs the next start its session, not this one.
  await setHrmToken(token).catch(() => undefined);
  return { ok: true, token };
}
