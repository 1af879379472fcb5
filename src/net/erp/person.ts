/** What the staff credential says about who holds it, and the price rule that goes with them. */
import { asNumber, asRecord, asText } from '../reading';
import { ereq, getErpToken, onErpTokenChange } from './core';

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

let known: MyPricing | null = null;
let loading: Promise<MyPricing> | null = null;
// The rule of one credential is worth nothing to the next.
onErpTokenChange(() => {
  known = loading = null;
});

export const getMyPricing = (): MyPricing => known ?? { discount_pct: 0, gp_multiplier: 1 };

export async function ensureMyPricing(): Promise<MyPricing> {
  if (known) return known;
  const mine = (loading ??= loadPricing());
  const pricing = await mine;
  if (loading === mine) loading = null;
  return pricing;
}

async function loadPricing(): Promise<MyPricing> {
  const answer = await ereq('/api/erpapp/my-access');
  // An answer for a former credential has an error, too.
  if (!answer.error) {
    known = {
      discount_pct: asNumber(answer.discount_pct),
      gp_multiplier: asNumber(answer.gp_multiplier) || 1,
    };
  }
  return getMyPricing();
}
