/*
 * Checks which error messages reach the user: plain ones pass through, while native ones become a
 * known cause or the fallback.
 */
import { expect, it } from 'vitest';

import { errorText } from './errors';

/**
 * This prefix alone marks a message as native.
 */
const REJECTED = "Call to function 'File.write' has been rejected.\n→ Caused by: ";

it.each([
  [new Error('No list today.'), 'No list today.'],
  [new Error(''), 'Failed'],
  [undefined, 'Failed'],
  [new Error(`${REJECTED}java.io.IOException: write failed: ENOSPC`), /no space left/],
  [new Error(`${REJECTED}Could not load the image`), /photo cannot be read/],
  [new Error('java.lang.NullPointerException: uri'), 'Failed'],
])('%s is shown as %s', (error, text) => {
  expect(errorText(error, 'Failed')).toMatch(text);
});
