/*
 * Checks the sign-up validation and the shape of the built-in legal texts. The validation cases
 * start from one valid set of details and change a field or a rule at a time, while the legal
 * cases load the real texts of each language. A new language in LANGS is therefore tested without
 * a change here.
 */
import { describe, expect, it } from 'vitest';

import { LANGS } from '@/i18n/languages';

import { withFirmName, legalText, sectionsOf } from './legal/legalText';
import { DEFAULT_FIRM_NAME, signupRules, validateSignup, type SignupValues } from './signup';

const allFeatures = () => true;
/**
 * With no options set, the cases below expect both the number and the terms to be required.
 */
const rules = signupRules(allFeatures, {});
const valid: SignupValues = {
  name: 'Meera Shah',
  email: 'meera@shah.example',
  phone: '9820099887',
  password: 'brilliant',
  confirmation: 'brilliant',
};

describe('validateSignup', () => {
  it.each<[string, Partial<SignupValues>, string | undefined]>([
    ['valid details', {}, undefined],
    ['no name, before a short password', { name: '', password: 'abc' }, 'Please fill all'],
    ['no number', { phone: '' }, 'Mobile number is required.'],
    ['five characters', { password: 'short' }, 'Password must be at least 6 characters.'],
    ['a different confirmation', { confirmation: 'Brilliant' }, 'Passwords do not match.'],
    ['six blanks are a password', { password: '      ', confirmation: '      ' }, undefined],
  ])('%s', (_, change, text) => {
    const reason = validateSignup({ ...valid, ...change }, true, rules)?.text;
    // The expected text may be just a part of the message, as "Please fill all" is; undefined
    // means that the details must pass.
    if (text) expect(reason).toContain(text);
    else expect(reason).toBeUndefined();
  });

  it('requires the terms to be accepted', () => {
    expect(validateSignup(valid, false, rules)?.text).toBe(
      'Please accept the Terms & Privacy Policy.',
    );
  });

  it.each([
    ['an optional number', allFeatures, { require_mobile: '0' }],
    ['no field for a number', (feature: string) => feature !== 'phone_field', {}],
  ])('accepts an empty phone with %s', (_, hasFeature, options) => {
    expect(
      validateSignup({ ...valid, phone: '' }, true, signupRules(hasFeature, options)),
    ).toBeNull();
  });
});

describe('the legal texts', () => {
  it('replace each default name once, even with a name that has the same initials', () => {
    // The new name contains the initials itself, so replacing the full name first and the initials
    // in a second pass would give "Rings Rings".
    const named = withFirmName('Q&V Rings', `${DEFAULT_FIRM_NAME} and Q&V`);
    expect(named).toBe('Q&V Rings and Q&V Rings');
  });

  it.each(LANGS)('have six numbered sections between two sentences in $name', async ({ code }) => {
    for (const kind of ['TERMS', 'PRIVACY'] as const) {
      const sections = sectionsOf(await legalText(kind, 'Velmora', code));
      // Two characters are enough to compare the numbering: "1. Your account" gives "1.", and an
      // untitled paragraph gives an empty string.
      const titles = sections.map(({ title }) => title.slice(0, 2));
      expect(titles).toEqual(['', '1.', '2.', '3.', '4.', '5.', '6.', '']);
      expect(sections[0]?.text).toContain('Velmora');
    }
  });
});
