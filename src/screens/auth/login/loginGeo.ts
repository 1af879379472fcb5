import type { LoginGeo } from '@/net/storefront/session';
import { currentPosition } from '@/platform/position';

const deviceLabel = 'android app';

/** Where and on what somebody signs in, for the account's history. Without a position it says so. */
export async function getLoginGeo(timeout = 4500): Promise<LoginGeo> {
  const limits = { timeoutMs: timeout, maxAgeMs: 60_000 };
  const position = await currentPosition(limits).catch(() => null);
  const text = (value?: number | null) => (Number.isFinite(value) ? String(value) : '');
  const accuracy = position?.accuracy;
  return {
    latitude: text(position?.latitude),
    longitude: text(position?.longitude),
    accuracy: text(accuracy && Math.round(accuracy)),
    device: deviceLabel,
  };
}
