import { vocabulary } from './languages';
import { autoEnqueue, autoLookup } from './machine';

/**
 * The translation of an English phrase into the current language. A phrase that has none yet stays
 * English and is sent for translation; `onLanguageChange` tells when it is there.
 */
export function translatePhrase(text: string): string {
  const { code, phrases } = vocabulary();
  if (code === 'en' || !text) return text;

  const known = phrases.get(text);
  if (known !== undefined) return known;
  const bare = text.trim();
  const inside = bare === text ? undefined : phrases.get(bare);
  if (inside !== undefined) return text.replace(bare, () => inside);

  const translated = autoLookup(text);
  if (translated === undefined) autoEnqueue(text);
  return translated ?? text;
}
