/*
 * Checks that lone surrogates become U+FFFD, and that only `encodeUrl` keeps "/" and an existing
 * "%20".
 */
import { expect, it } from 'vitest';

import { encodeComponent, encodeUrl } from './uri';

it.each([
  ['a b/💍', 'a%20b%2F%F0%9F%92%8D', 'a%20b/%F0%9F%92%8D'],
  ['a\ud83d', 'a%EF%BF%BD', 'a%EF%BF%BD'],
  ['\udc8d%20', '%EF%BF%BD%2520', '%EF%BF%BD%20'],
])('encodes %j', (text, component, url) => {
  expect([encodeComponent(text), encodeUrl(text)]).toEqual([component, url]);
});
