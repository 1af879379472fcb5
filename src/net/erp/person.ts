/** What the staff credential says about who holds it, and the price rule that goes with them. */
import { asNumber, asRecord, asText } from '../reading';
import { ereq, getErpToken } from './core';

/** The credential's own record: the middle part of a JSON Web Token. */
function payload() {
  try {
    const part = getErpToken()?.split('.')[1] ?? '';
    const bytes = atob(part.replaceAll('-', '+').replaceAll('_', '/'));
    const escaped = Array.from(bytes, (c) => `%${c.charCodeAt(0).toString(16).padStart(2, '0')}`);
    return asRecord(JSON.parse(decodeURIComponent(escaped.join(''))));
  } catch {
    return {};
  }
}

export const getErpUserId = (): number | null => asNumber(payload().sub, null);

/** Who looks at the app as somebody else, and as whom. */
export function getErpImpersonation(): { by: number; byName: string; as: string } | null {
  const { impersonated_by, impersonated_by_name, username, email } = payload();
  const by = asNumber(impersonated_by);
  if (!by) return null;
  return { by, byName: asText(impersonated_by_name), as: asText(username) || asText(email) };
}

export interface MyPricing {
  discount_pct: number;
  gp_multiplier: number;
}

// Each belongs to one credential, and is worth nothing to the next.
let known: { token: string | null; pricing: MyPricing } | null = null;
let loading: { token: string | null; pricing: Promise<MyPricing> } | null = null;

export const getMyPricing = (): MyPricing =>
  known?.token === getErpToken() && known ? known.pricing : { discount_pct: 0, gp_multiplier: 1 };

export async function ensureMyPricing(): Promise<MyPricing> {
  const token = getErpToken();
  if (known?.token === token) return known.pricing;
  if (loading?.token === token) return loading.pricing;
  const mine = { token, pricing: loadPricing(token) };
  loading = mine;
  const pricing = await mine.pricing;
  if (loading === mine) loading = null;
  return pricing;
}

async function loadPricing(token: string | null): Promise<MyPricing> {
  const answer = await ereq('/api/erpapp/my-access');
  if (getErpToken() === token && !answer.error) {
    known = {
      token,
      pricing: {
        discount_pct: asNumber(answer.discount_pct),
        gp_multiplier: asNumber(answer.gp_multiplier) || 1,
      },
    };
  }
  return getMyPricing();
}
