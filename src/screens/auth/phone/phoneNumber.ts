/** The international form: "098200 11223" is "+919820011223" in India. */
export function toE164(phone: string, countryCode: string): string {
  const bare = phone.replace(/[^\d+]/g, '');
  return bare.startsWith('+') ? bare : countryCode + bare.replace(/^0+/, '');
}

/**
 * Counts only digits, so "98200-11" passes with exactly seven and "+91 9820" fails with six.
 */
export const isPhoneNumber = (phone: string) => phone.replace(/\D/g, '').length >= 7;
