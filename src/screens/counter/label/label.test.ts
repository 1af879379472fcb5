/*
 * Checks the printed code line, that scanning it finds the register's serial again, and that names
 * are escaped.
 */
import { expect, it, vi } from 'vitest';

import { normalizeScanCode } from '@/screens/staffPieces';

import { labelHtml } from './label';

vi.mock('@/screens/scanning/scanner/TagScanner', () => ({}));

const PIECE = { id: 57, name: 'Ring', design: '', item_code: '', fromRegister: true };
const codeLine = (fields: Partial<typeof PIECE>) =>
  /class="code">(.*?)</.exec(labelHtml({ ...PIECE, ...fields }))?.[1];

// Without a design or item code the id is used, so 57 prints as 000057. Outside the register 1A2B
// isn't converted from hexadecimal; its digits 12 remain.
it.each([
  [{ design: 'AB-1234' }, '001234'],
  [{}, '000057'],
  [{ design: 'ring/a' }, 'RING/A'],
  [{ design: '1A2B', fromRegister: false }, '000012'],
])('prints %j as %s', (fields, line) => expect(codeLine(fields)).toBe(line));

it.each(['1A2B', 'A10', 'FFFF9', 'FACE', '6699', '27'])(
  'leads a scan back to the serial %s',
  (design) => {
    expect(normalizeScanCode(codeLine({ design })).alternates).toContain(design);
  },
);

it('escapes the name', () => {
  expect(labelHtml({ ...PIECE, name: '<img src=x>' })).not.toContain('<img');
});
