import { describe, expect, it as test } from 'vitest';

import * as en from './en';
import * as gu from './gu';
import * as hi from './hi';
import * as it from './it';
import * as th from './th';

const keys = (table: object) => Object.keys(table).sort();

describe.each(Object.entries({ hi, gu, th, it }))('%s', (code, { STRINGS, PHRASES }) => {
  const rows = [
    ...Object.entries(PHRASES),
    ...Object.entries(en.STRINGS).map(([key, text]) => [text, STRINGS[key as keyof en.Strings]]),
  ] as [english: string, text: string][];

  test('translates every string and phrase', () => {
    expect(keys(STRINGS)).toEqual(keys(en.STRINGS));
    expect(keys(PHRASES)).toEqual(keys(hi.PHRASES));
    expect(rows.filter(([, text]) => !text.trim())).toEqual([]);
  });

  test('preserves trailing commas, ellipses and spaces, and upper case', () => {
    const end = (text: string) => /[,…\s]*$/.exec(text)?.[0];
    expect(rows.filter(([english, text]) => end(english) !== end(text))).toEqual([]);
    const lostUpperCase = ([english, text]: [string, string]) =>
      english.length > 2 && english === english.toUpperCase() && text !== text.toUpperCase();
    expect(code === 'it' ? rows.filter(lostUpperCase) : []).toEqual([]);
  });

  test('translates a text the same by key and by phrase', () => {
    const phrases = new Map(Object.entries(PHRASES));
    expect(rows.filter(([english, text]) => (phrases.get(english) ?? text) !== text)).toEqual([]);
  });
});
