/*
 * Checks the texts that the security helpers give for passwords, failed deletions and login
 * positions, mostly at the limits of their rules.
 */
import { expect, test } from 'vitest';

import { deletionFailure } from './deletion';
import { readLogin } from './logins';
import { passwordValidation, strengthOf } from './password';

// 'Abcde1!' has seven characters and misses only the length rule, so three of four rules still
// make it Medium. In 'Abcdef1é' the é counts as the symbol, because that rule knows only A-Z, a-z
// and digits.
test.each([
  ['', undefined],
  ['      ', 'Weak'],
  ['ABCDEFGH', 'Weak'],
  ['abcdefg1', 'Medium'],
  ['Abcde1!', 'Medium'],
  ['Abcdef1é', 'Strong'],
])('the password "%s" is %s', (password, label) => {
  expect(strengthOf(password, '#000')?.label).toBe(label);
});

// Six spaces count as six characters, and one trailing space is enough for a mismatch.
test.each([
  ['', '', '', /current password/],
  ['old', '12345', '12345', /at least 6/],
  ['old', 'secret', 'secret ', /do not match/],
  ['old', '      ', '      ', /^$/],
])('validates a password change, case %#', (current, next, confirmation, message) => {
  expect(passwordValidation({ current, next, confirmation })).toMatch(message);
});

test.each([
  [{ _unanswered: true, message: 'Offline' }, 'a@b.example', /email a@b.example .* may have been/],
  [{ message: 'Route Not Found' }, '', /back online.* still active/],
  [{ message: 'Wrong password.' }, 'a@b.example', /^Wrong password\.$/],
  [{}, '', /^Could not delete/],
])('words the failed deletion %j', (response, email, message) => {
  expect(deletionFailure(response, email)).toMatch(message);
});

// The map link is built from the raw text, so '1&x=2' must give no position at all.
test.each([
  [{ latitude: '12.97159', longitude: 77.5, accuracy: '14.6' }, '12.9716, 77.5000 · ±15m'],
  [{ latitude: 90, longitude: -180, accuracy: 0 }, '90.0000, -180.0000'],
  [{ latitude: 91, longitude: 0 }, undefined],
  [{ latitude: '', longitude: '' }, undefined],
  [{ latitude: '1&x=2', longitude: 3 }, undefined],
])('shows the position of %j', (row, text) => {
  expect(readLogin(row).position?.text).toBe(text);
});
