import { expect, test, vi } from 'vitest';

import { api } from '@/net/storefront';

import { latestWith, profileOf, profileValidation } from './profile';

test.each([
  ['  ', 'abc', /cannot be empty/],
  [` ${'a'.repeat(150)} `, ' ', /^$/],
  ['a'.repeat(151), '', /150 characters/],
  ['Anaya', '+91 (98200) 11-223', /^$/],
  ['Anaya', '12345', /6 to 15 digits/],
  ['Anaya', '1234567890123456', /6 to 15 digits/],
  ['Anaya', '98200x11223', /6 to 15 digits/],
])('validates name and mobile number, case %#', (name, mobile, message) => {
  expect(profileValidation(name, mobile)).toMatch(message);
});

test('saves no blanks where the server sends no profile to compare with', async () => {
  vi.spyOn(api, 'me').mockResolvedValue({ success: true });
  const shown = { ...profileOf(null), name: 'Anaya', city: 'Surat' };
  const edited = { ...shown, name: 'Anaya Mehta' };
  expect(await latestWith(edited, shown)).toEqual(edited);
});
