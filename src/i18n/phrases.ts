import { getDictionary, type Dictionary } from './languages';
import { autoEnqueue, autoLookup } from './machine';
import { takeOutNames } from './names';

/**
 * Translates an English phrase into the current language. An unknown phrase stays English and is
 * queued for machine translation; `onLanguageChange` fires when that arrives. Components pass the
 * dictionary they rendered with, or the React Compiler would memoize a stale result.
 */
export function translatePhrase(text: string, dictionary?: Dictionary): string {
  const translation = lookupPhrase(text, dictionary);
  if (translation === undefined) autoEnqueue(takeOutNames(text).template);
  return translation ?? text;
}

/** Like `translatePhrase`, but never sends the text away. Undefined for an unknown phrase. */
export function lookupPhrase(
  text: string,
  dictionary: Dictionary = getDictionary(),
): string | undefined {
  const { code, phrases } = dictionary;
  if (code === 'en' || !text) return text;

  const translation = find(text, phrases);
  if (translation !== undefined) return translation;
  const { template, putBack } = takeOutNames(text);
  const translated = template === text ? undefined : find(template, phrases);
  return translated && (putBack(translated) ?? text);
}

function find(text: string, phrases: Dictionary['phrases']): string | undefined {
  const translation = phrases.get(text);
  if (translation !== undefined) return translation;
  const trimmed = text.trim();
  const inner = trimmed === text ? undefined : phrases.get(trimmed);
  return inner === undefined ? autoLookup(text) : text.replace(trimmed, () => inner);
}
