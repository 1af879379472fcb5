/*
 * Holds the translated tables to rules that their types cannot express: no blank text, the same
 * ending as the English, and one translation for a text that is both a string and a phrase.
 */
import { describe, expect, test } from 'vitest';

import { STRINGS as ENGLISH, type Strings } from './en';
import { TABLES } from './languages';

/**
 * Awaited at the top level because `describe.each` needs the tables while the tests are being
 * collected.
 */
const tables = await Promise.all(
  Object.entries(TABLES).map(async ([code, load]) => ({ code, ...(await load()) })),
);

/** A mail's sender and recipient. The phrases "From" and "To" are the start and end of a period. */
const OTHER_SENSE = ['mail_from', 'mail_to'];

describe.each(tables)('$code', ({ code, STRINGS, PHRASES }) => {
  // Strings are paired with their English text rather than their key, so both kinds of entry go
  // through the same checks.
  const rows = [
    ...Object.entries(PHRASES),
    ...Object.entries(ENGLISH).map(([key, text]) => [text, STRINGS[key as keyof Strings]]),
  ] as [english: string, text: string][];

  test('translates every string and phrase', () => {
    expect(rows.filter(([, text]) => !text.trim())).toEqual([]);
  });

  test('preserves trailing commas, ellipses and spaces, and upper case', () => {
    const end = (text: string) => /[,…\s]*$/.exec(text)?.[0];
    expect(rows.filter(([english, text]) => end(english) !== end(text))).toEqual([]);
    // Texts of one or two characters, such as "IN", are exempt.
    const lostUpperCase = ([english, text]: [string, string]) =>
      english.length > 2 && english === english.toUpperCase() && text !== text.toUpperCase();
    // The Hindi, Gujarati and Thai scripts have no letter case, so only Italian can lose it.
    expect(code === 'it' ? rows.filter(lostUpperCase) : []).toEqual([]);
  });

  test('translates a text the same by key and by phrase', () => {
    const phrases = new Map(Object.entries(PHRASES));
    // A string whose English text is not a phrase is compared with itself and passes.
    const differing = Object.entries(ENGLISH).filter(([key, english]) => {
      const text = STRINGS[key as keyof Strings];
      return !OTHER_SENSE.includes(key) && (phrases.get(english) ?? text) !== text;
    });
    expect(differing).toEqual([]);
  });
});
