import type { LoginGeo } from '@/net/storefront/session';
import { currentPosition } from '@/platform/position';

const deviceLabel = 'android app';

/** Position and device for the account's login history; the position is empty if unavailable. */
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
