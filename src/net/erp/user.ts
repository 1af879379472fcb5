/** The ERP user: the claims of the token, and the user's pricing rule. */
import { ereq, getErpToken, onErpTokenChange } from './core';
import { asNumber, asRecord, asText } from '../reading';

function jwtPayload() {
  try {
    const part = getErpToken()?.split('.')[1] ?? '';
    const bytes = atob(part.replaceAll('-', '+').replaceAll('_', '/'));
    const escaped = Array.from(bytes, (c) => `%${c.charCodeAt(0).toString(16).padStart(2, '0')}`);
    return asRecord(JSON.parse(decodeURIComponent(escaped.join(''))));
  } catch {
    return {};
  }
}

export const getErpUserId = (): number | null => asNumber(jwtPayload().sub, null);

/** Who is impersonating whom; null in a normal session. */
export function getErpImpersonation(): { by: number; byName: string; as: string } | null {
  const { impersonated_by, impersonated_by_name, username, email } = jwtPayload();
  const by = asNumber(impersonated_by);
  if (!by) return null;
  return { by, byName: asText(impersonated_by_name), as: asText(username) || asText(email) };
}

export interface MyPricing {
  discount_pct: number;
  gp_multiplier: number;
}

let cached: MyPricing | null = null;
let loading: Promise<MyPricing> | null = null;
// Pricing is per user, so a new token invalidates it.
onErpTokenChange(() => {
  cached = loading = null;
});

export const getMyPricing = (): MyPricing => cached ?? { discount_pct: 0, gp_multiplier: 1 };

export async function ensureMyPricing(): Promise<MyPricing> {
  if (cached) return cached;
  const request = (loading ??= loadPricing());
  const pricing = await request;
  if (loading === request) loading = null;
  return pricing;
}

async function loadPricing(): Promise<MyPricing> {
  const response = await ereq('/api/erpapp/my-access');
  // A response for a previous token has an `error` too, so it is never cached.
  if (!response.error) {
    cached = {
      discount_pct: asNumber(response.discount_pct),
      gp_multiplier: asNumber(response.gp_multiplier) || 1,
    };
  }
  return getMyPricing();
}
