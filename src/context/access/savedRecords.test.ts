/*
 * Checks who may see a saved draft, depending on its saver, the viewer's role and the viewer's
 * rights.
 */
import { expect, it } from 'vitest';

import { readAccess, withRules } from './access';
import { maySee } from './savedRecords';

/**
 * Named after savers so that they read well in the test titles.
 */
const HASHES = { themselves: 'me', 'somebody else': 'them', 'an earlier version': '' };

it.each([
  ['staff', 'an earlier version', true, { isStaff: true }, {}],
  ['an administrator of the shop', 'somebody else', true, {}, { is_admin: 1 }],
  ['a user with the right', 'an earlier version', true, {}, { allowed: ['proforma'] }],
  ['a user with another right', 'somebody else', false, {}, { allowed: ['catalogue'] }],
  [
    'a user whose right is switched off',
    'somebody else',
    false,
    {},
    { allowed: ['proforma'], disabled: ['proforma'] },
  ],
  ['a user without a list of rights', 'somebody else', false, {}, {}],
  ['a user without a list of rights', 'themselves', true, {}, {}],
  ['a visitor', 'an earlier version', false, { hash: '' }, {}],
] as const)('%s sees the draft saved by %s: %s', (_, saver, isSeen, viewer, response) => {
  // Built by the real readers, so rows can use server responses. Without a list, can('proforma')
  // is true, yet somebody else's draft stays hidden.
  const access = withRules(readAccess(response));
  // A row's viewer fields override this ordinary customer.
  const current = { isStaff: false, hash: 'me', access, ...viewer };
  expect(maySee({ savedBy: HASHES[saver] }, 'proforma', current)).toBe(isSeen);
});
