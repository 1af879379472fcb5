import { describe, expect, it } from 'vitest';

import { LANGS } from '@/i18n/languages';

import { inTheNameOf, legalText, sectionsOf } from './legal/legalText';
import { HOUSE, rulesOf, whyNot, type Details } from './signup';

const everything = () => true;
const asked = rulesOf(everything, {});
const good: Details = {
  name: 'Meera Shah',
  email: 'meera@shah.example',
  phone: '9820099887',
  password: 'brilliant',
  confirmation: 'brilliant',
};

describe('what stands against a new account', () => {
  it.each<[string, Partial<Details>, string | undefined]>([
    ['nothing', {}, undefined],
    ['no name, before a short password', { name: '', password: 'abc' }, 'Please fill all'],
    ['no number', { phone: '' }, 'Mobile number is required.'],
    ['five characters', { password: 'short' }, 'Password must be at least 6 characters.'],
    ['another confirmation', { confirmation: 'Brilliant' }, 'Passwords do not match.'],
    ['six blanks are a password', { password: '      ', confirmation: '      ' }, undefined],
  ])('%s', (_, change, text) => {
    const reason = whyNot({ ...good, ...change }, true, asked)?.text;
    if (text) expect(reason).toContain(text);
    else expect(reason).toBeUndefined();
  });

  it('is the terms, until they are accepted', () => {
    expect(whyNot(good, false, asked)?.text).toBe('Please accept the Terms & Privacy Policy.');
  });

  it.each([
    ['an optional number', everything, { require_mobile: '0' }],
    ['no field for a number', (part: string) => part !== 'phone_field', {}],
  ])('is never %s', (_, shows, own) => {
    expect(whyNot({ ...good, phone: '' }, true, rulesOf(shows, own))).toBeNull();
  });
});

describe('the legal texts', () => {
  it('name the firm once wherever they named the house, also one with the same initials', () => {
    const named = inTheNameOf('Q&V Rings', `${HOUSE} and Q&V`);
    expect(named).toBe('Q&V Rings and Q&V Rings');
  });

  it.each(LANGS)('have six numbered sections between two sentences in $name', async ({ code }) => {
    for (const which of ['TERMS', 'PRIVACY'] as const) {
      const sections = sectionsOf(await legalText(which, 'Velmora', code));
      const titles = sections.map(({ title }) => title.slice(0, 2));
      expect(titles).toEqual(['', '1.', '2.', '3.', '4.', '5.', '6.', '']);
      expect(sections[0]?.text).toContain('Velmora');
    }
  });
});
