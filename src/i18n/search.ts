import type { Dictionary } from './languages';
import { lookupPhrase } from './phrases';

const ACCENTS = /[\u0300-\u036f]/g;
const plain = (text: string) => text.trim().toLowerCase().normalize('NFD').replace(ACCENTS, '');

/** Whether a phrase contains the typed text, as it is written in English or as it is shown. */
export function matchesSearch(phrase: string, typed: string, dictionary?: Dictionary): boolean {
  const shown = lookupPhrase(phrase, dictionary) ?? phrase;
  return [phrase, shown].some((text) => plain(text).includes(plain(typed)));
}
