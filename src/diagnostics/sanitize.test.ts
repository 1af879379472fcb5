/*
 * Checks what the diagnostics helpers redact, keep and cut short. The text cases compare whole
 * results, so they also catch too much being removed; the object cases cover key names and the
 * size limits.
 */
import { describe, expect, it } from 'vitest';

import { diagnosticPath, sanitizeDiagnostics, sanitizeText } from './sanitize';

describe('sanitizeText', () => {
  // The final hyphen belongs to the token: a pattern ending in a word boundary would leave it in
  // the text.
  const jwt = 'eyJhbGci.eyJzdWIi.c2lnbmF0dXJl-';
  it.each([
    ['header Bearer abc.def, then more', 'header Bearer [redacted], then more'],
    ['GET /orders?token=abc&page=2', 'GET /orders?token=[redacted]&page=2'],
    ['GET https://shop.test/orders?page=2&token=abc failed', 'GET https://shop.test/orders failed'],
    [`session ${jwt} is over`, 'session [redacted JWT] is over'],
    ['no account for Mia.Ray+ring@jewels.example.com!', 'no account for [redacted email]!'],
    [0, ''],
    [undefined, ''],
    [Object.create(null), ''],
  ])('%s', (text, sanitized) => expect(sanitizeText(text)).toBe(sanitized));
});

describe('sanitizeDiagnostics', () => {
  it('redacts sensitive keys and keeps the others', () => {
    const hidden = {
      api_key: 1,
      'api-key': 1,
      userPin: '1',
      username: 'a',
      Password: 'b',
      reply: {},
    };
    // `pinned` and `spinner` contain `pin` but don't end with it, unlike `userPin`, so they must
    // stay.
    const shown = { status: 500, path: '/x', method: 'GET', ms: 12, pinned: true, spinner: null };
    const sanitized = sanitizeDiagnostics({ ...hidden, ...shown }) as Record<string, unknown>;
    expect(sanitized).toMatchObject(shown);
    for (const key of Object.keys(hidden)) expect(sanitized[key]).toBe('[redacted]');
  });

  it('truncates deep, long and wide values', () => {
    const deep = { a: { b: { c: { d: { e: 5 } } } } };
    // The outer object is level 0 and the value of `d` level 4, the last one copied; the 5 sits on
    // level 5.
    expect(sanitizeDiagnostics(deep)).toEqual({ a: { b: { c: { d: { e: '[truncated]' } } } } });
    const wide = Object.fromEntries(Array.from({ length: 50 }, (_, i) => [`k${i}`, i]));
    expect(Object.keys(sanitizeDiagnostics(wide) as object)).toHaveLength(40);
    expect(sanitizeDiagnostics(Array(20).fill(1))).toHaveLength(15);
    expect(sanitizeDiagnostics('x'.repeat(700))).toHaveLength(600);
  });
});

it.each([
  ['/search?q=Mia', '/search'],
  ['/a#b?c', '/a'],
  [undefined, ''],
])('the path of %s is %s', (path, plain) => expect(diagnosticPath(path)).toBe(plain));
