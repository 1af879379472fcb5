/*
 * Checks which phone numbers get into the chat link.
 */
import { expect, it } from 'vitest';

import { whatsAppLink } from './links';

// Without "+" or "00", a number needs 11 digits, so the ten of "98200 11223" are dropped.
it.each([
  ['+49 (0)30 555-01', '493055501'],
  ['0041 22 555 01 40', '41225550140'],
  ['91 98200 11223', '919820011223'],
  ['98200 11223', ''],
  ['0612 345 678 90', ''],
  ['+39 333 1234567 / +39 02 555', ''],
  ['', ''],
])('opens the WhatsApp chat with %s as %s', (phone, number) =>
  expect(whatsAppLink(phone, 'Hi')).toBe(`https://wa.me/${number}?text=Hi`),
);
