import { expect, it } from 'vitest';

import { addSignature, formError, removeSignature } from './form';

it.each([
  ['a@x.in, b@y.com;', '', 'Hi', ''],
  [' ', 'bad', '', 'Enter the recipient e-mail.'],
  [',', '', 'Hi', 'Enter the recipient e-mail.'],
  ['a@x.in b@y', 'c@z', 'Hi', 'This does not look like an address: b@y'],
  ['a@x.in', 'c@z.i', '', 'This does not look like an address: c@z.i'],
  ['a@x.in', '', ' ', 'Enter a subject.'],
])('checks To %j, CC %j, subject %j', (to, cc, subject, error) => {
  expect(formError({ to, cc, subject })).toBe(error);
});

it('swaps signatures and never doubles one', () => {
  const [desk, office] = [{ signature: 'Desk' }, { signature: 'Office' }];
  const signed = addSignature('Hello \n', desk);
  expect(addSignature(signed, desk)).toBe('Hello\n\nDesk');
  expect(addSignature(removeSignature(signed, desk), office)).toBe('Hello\n\nOffice');
  expect(addSignature('Hello \n', { signature: '' })).toBe('Hello \n');
});
