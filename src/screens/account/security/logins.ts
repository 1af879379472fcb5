/*
 * Turns one untyped login record into what its row shows: labels, colour, time, device and
 * position. An unlisted scope counts as a customer, and an unlisted method appears under its own
 * text. The position is null unless both coordinates are in range.
 */
import { joined } from '@/lib/text';
import { asNumber, asRecord, asText } from '@/net/reading';
import { fixedNumber } from '@/theme/money';
import type { IconName } from '@/ui/Icon';

interface Scope {
  label: string;
  icon: IconName;
  tint: string;
}

const CUSTOMER: Scope = { label: 'Customer', icon: 'person', tint: '#0891b2' };
const SCOPES = new Map<unknown, Scope>([
  ['admin', { label: 'Admin · ERP', icon: 'stats-chart', tint: '#E07820' }],
  ['hrm', { label: 'Workplace', icon: 'briefcase', tint: '#6d4bd8' }],
]);

const METHODS = new Map<unknown, string>([
  ['password', 'Password'],
  ['biometric', 'Fingerprint'],
  ['sso', 'Auto-switch'],
  ['social', 'Social'],
  ['otp', 'OTP'],
]);

function readPosition(latitude: unknown, longitude: unknown, accuracy: unknown) {
  const [lat, lng] = [asNumber(latitude, NaN), asNumber(longitude, NaN)];
  // Negated because comparisons with NaN are false: a coordinate that isn't a number ends here, as
  // does a latitude of 91, while 90 and -180 pass.
  if (!(Math.abs(lat) <= 90 && Math.abs(lng) <= 180)) return null;
  // An accuracy of 0 leaves out the ± part; 14.6 becomes ±15m.
  const metres = asNumber(accuracy);
  return {
    text: `${fixedNumber(lat, 4)}, ${fixedNumber(lng, 4)}${metres ? ` · ±${Math.round(metres)}m` : ''}`,
    link: `https://maps.google.com/?q=${asText(latitude).trim()},${asText(longitude).trim()}`,
  };
}

export type LoginActivityRow = ReturnType<typeof readLogin>;

export function readLogin(value: unknown) {
  const row = asRecord(value);
  return {
    scope: SCOPES.get(row.scope) ?? CUSTOMER,
    method: METHODS.get(row.method) ?? asText(row.method),
    time: asText(row.created_at).replace('T', ' ').slice(0, 16),
    device: joined(asText(row.device) || 'Unknown device', asText(row.ip)),
    position: readPosition(row.latitude, row.longitude, row.accuracy),
  };
}
