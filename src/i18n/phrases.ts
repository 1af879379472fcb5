import { vocabulary, type Vocabulary } from './languages';
import { autoEnqueue, autoLookup } from './machine';

/**
 * The translation of an English phrase into the current language. A phrase that has none yet stays
 * English and is sent for translation; `onLanguageChange` tells when it is there. A component hands
 * in the words that it was drawn with, or React would take last time's answer for good.
 */
export function translatePhrase(text: string, words?: Vocabulary): string {
  const known = knownPhrase(text, words);
  if (known === undefined) autoEnqueue(text);
  return known ?? text;
}

/** The same for what may hold somebody's name: it is never sent, and nothing when it isn't known. */
export function knownPhrase(text: string, words: Vocabulary = vocabulary()): string | undefined {
  const { code, phrases } = words;
  if (code === 'en' || !text) return text;

  const known = phrases.get(text);
  if (known !== undefined) return known;
  const bare = text.trim();
  const inside = bare === text ? undefined : phrases.get(bare);
  return inside === undefined ? autoLookup(text) : text.replace(bare, () => inside);
}
