const RULES = [/^[^]{8}/, /^(?=[^]*[A-Z])(?=[^]*[a-z])/, /\d/, /[^A-Za-z\d]/];

/** Advice only: a weak password is still accepted. Null for an empty one. */
export function strengthOf(password: string, accent: string) {
  if (!password) return null;
  const score = RULES.filter((rule) => rule.test(password)).length;
  if (score <= 1) return { label: 'Weak', fill: 0.33, color: '#dc2626' };
  if (score <= 3) return { label: 'Medium', fill: 0.66, color: accent };
  return { label: 'Strong', fill: 1, color: '#16a34a' };
}

export const NO_PASSWORDS = { current: '', next: '', confirmation: '' };

/** The message of the first rule that fails, or ''. Nothing is trimmed. */
export function passwordValidation({ current, next, confirmation }: typeof NO_PASSWORDS) {
  if (!current) return 'Please enter your current password.';
  if (!next) return 'Please enter a new password.';
  if (next.length < 6) return 'New password must be at least 6 characters.';
  return confirmation === next ? '' : 'New passwords do not match.';
}
