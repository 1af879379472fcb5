/*
 * Decides which sign-up fields apply and checks the entered details against that. signupRules
 * turns feature switches and options into flags, which validateSignup then takes along with the
 * values. Neither keeps state, so both can be tested without a screen.
 */
import { onOff } from '@/lib/onOff';
import type { Fields } from '@/net/reading';
import type { FormError } from '@/ui/forms/useForm';

export const DEFAULT_FIRM_NAME = 'Q&V Diamond Jewellery';

export type SignupValues = Record<'name' | 'email' | 'phone' | 'password' | 'confirmation', string>;

/** Which sign-up fields are shown and required. */
interface SignupRules {
  hasPhone: boolean;
  /**
   * Implies hasPhone, so a hidden field can never block the form.
   */
  needsPhone: boolean;
  hasConfirmation: boolean;
  hasTerms: boolean;
  needsTerms: boolean;
}

export function signupRules(
  hasFeature: (feature: string) => boolean,
  options: Fields,
): SignupRules {
  const hasPhone = hasFeature('phone_field');
  const hasTerms = hasFeature('terms_checkbox');
  return {
    hasPhone,
    needsPhone: hasPhone && onOff(options.require_mobile),
    hasConfirmation: hasFeature('confirm_password'),
    hasTerms,
    needsTerms: hasTerms && onOff(options.require_terms),
  };
}

/** Returns the first validation error, or null. */
export function validateSignup(
  details: SignupValues,
  accepted: boolean,
  rules: SignupRules,
): FormError<keyof SignupValues> | null {
  // Runs first, so an empty name with the password "abc" reports only the name, not the short
  // password.
  const missing = (['name', 'email', 'password'] as const).filter((field) => !details[field]);
  if (missing.length) return { text: 'Please fill all required fields.', fields: missing };
  if (rules.needsPhone && !details.phone) {
    return { text: 'Mobile number is required.', fields: ['phone'] };
  }
  // Blanks count: six of them pass, while "short" has five characters and fails.
  if (details.password.length < 6) {
    return { text: 'Password must be at least 6 characters.', fields: ['password'] };
  }
  // Skipped without the field, whose value would stay empty and never match.
  if (rules.hasConfirmation && details.confirmation !== details.password) {
    return { text: 'Passwords do not match.', fields: ['confirmation'] };
  }
  if (rules.needsTerms && !accepted) return { text: 'Please accept the Terms & Privacy Policy.' };
  return null;
}
