import type { Fields } from '@/net/reading';
import type { Refusal } from '@/ui/forms/useForm';

import { onOff } from '../onOff';

/** In whose name the page speaks when the firm gives none. */
export const HOUSE = 'Q&V Diamond Jewellery';

export type Details = Record<'name' | 'email' | 'phone' | 'password' | 'confirmation', string>;

/** What the firm asks of a new customer. */
export interface SignupRules {
  hasPhone: boolean;
  needsPhone: boolean;
  hasConfirmation: boolean;
  hasTerms: boolean;
  needsTerms: boolean;
}

export function rulesOf(shows: (part: string) => boolean, own: Fields): SignupRules {
  const hasPhone = shows('phone_field');
  const hasTerms = shows('terms_checkbox');
  return {
    hasPhone,
    needsPhone: hasPhone && onOff(own.require_mobile),
    hasConfirmation: shows('confirm_password'),
    hasTerms,
    needsTerms: hasTerms && onOff(own.require_terms),
  };
}

/** The first thing that stands against sending the form. */
export function whyNot(
  details: Details,
  accepted: boolean,
  rules: SignupRules,
): Refusal<keyof Details> | null {
  const missing = (['name', 'email', 'password'] as const).filter((field) => !details[field]);
  if (missing.length) return { text: 'Please fill all required fields.', fields: missing };
  if (rules.needsPhone && !details.phone) {
    return { text: 'Mobile number is required.', fields: ['phone'] };
  }
  if (details.password.length < 6) {
    return { text: 'Password must be at least 6 characters.', fields: ['password'] };
  }
  if (rules.hasConfirmation && details.confirmation !== details.password) {
    return { text: 'Passwords do not match.', fields: ['confirmation'] };
  }
  if (rules.needsTerms && !accepted) return { text: 'Please accept the Terms & Privacy Policy.' };
  return null;
}
