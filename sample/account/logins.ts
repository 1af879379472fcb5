/*
 * Builds a user's sign-in history from fixed offsets, in hours before the shop's present time.
 * `userData` keeps the list by user id, so the times are worked out on the first request and then
 * stay as they are.
 */
import { hoursAgo, userData } from './perUser';

const POSITIONS: Record<string, [string, string]> = {
  Ahmedabad: ['23.02364', '72.58912'],
  Mumbai: ['19.06617', '72.86541'],
  Bergen: ['60.39435', '5.32249'],
  Dubai: ['25.27061', '55.29712'],
  Porto: ['41.14710', '-8.61099'],
};

/** Sign-ins from before the shop started, newest first. */
export const earlierLogins = userData((shop, { city = '', admin }) => {
  // A user without a city, or with one not listed above, gets an empty history.
  if (!POSITIONS[city]) return [];
  const [latitude, longitude] = POSITIONS[city];
  // The base of all four entries. The two oldest spread it directly and so carry no coordinates or
  // accuracy.
  const phone = { scope: 'customer', device: 'android app', ip: '203.0.113.24' };
  const located = { ...phone, latitude, longitude };
  return [
    { ...located, method: 'biometric', accuracy: '14.6', created_at: hoursAgo(shop, 19.4) },
    {
      ...located,
      scope: admin ? 'admin' : 'customer',
      method: admin ? 'sso' : 'password',
      accuracy: '32',
      created_at: hoursAgo(shop, 71.2),
    },
    { ...phone, method: 'otp', ip: '198.51.100.7', created_at: hoursAgo(shop, 212.7) },
    { ...phone, method: 'password', device: 'Browser', created_at: hoursAgo(shop, 530.1) },
  ];
});
