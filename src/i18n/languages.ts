/** The current language, and string lookup by key. */
import { createStore } from '@/lib/store';

import { STRINGS as ENGLISH, type Strings } from './en';
import type { Phrases } from './hi';
import { ensureLang, registerTranslateOnChange, setQueueLang } from './machine';

export const LANGS = [
  { code: 'en', name: 'English', native: 'English', abbr: 'EN', flag: '🇬🇧' },
  { code: 'hi', name: 'Hindi', native: 'हिन्दी', abbr: 'हि', flag: '🇮🇳' },
  { code: 'gu', name: 'Gujarati', native: 'ગુજરાતી', abbr: 'ગુ', flag: '🇮🇳' },
  { code: 'th', name: 'Thai', native: 'ไทย', abbr: 'ไทย', flag: '🇹🇭' },
  { code: 'it', name: 'Italian', native: 'Italiano', abbr: 'IT', flag: '🇮🇹' },
] as const;

export type Lang = (typeof LANGS)[number]['code'];

export interface Dictionary {
  code: Lang;
  strings: ReadonlyMap<string, string>;
  /** Keyed by the English phrase. Translated strings map to themselves, or they would be sent. */
  phrases: ReadonlyMap<string, string>;
}

export const TABLES: Record<
  Exclude<Lang, 'en'>,
  () => Promise<{ STRINGS: Strings; PHRASES: Phrases }>
> = {
  hi: () => import('./hi'),
  gu: () => import('./gu'),
  th: () => import('./th'),
  it: () => import('./it'),
};

const english: Dictionary = {
  code: 'en',
  strings: new Map(Object.entries(ENGLISH)),
  phrases: new Map(),
};
const loaded = new Map<string, Dictionary>([['en', english]]);
let requested = 'en';
const dictionary = createStore(english);

async function load(code: Exclude<Lang, 'en'>): Promise<Dictionary> {
  const [{ STRINGS, PHRASES }] = await Promise.all([TABLES[code](), ensureLang(code)]);
  const strings = new Map(Object.entries(STRINGS));
  const alreadyTranslated = Object.values(STRINGS).map(
    (text) => [text.trim(), text.trim()] as const,
  );
  return { code, strings, phrases: new Map([...alreadyTranslated, ...Object.entries(PHRASES)]) };
}

/** The current dictionary. Its identity changes with the language and when translations arrive. */
export const getDictionary = dictionary.get;
export const getLang = (): Lang => dictionary.get().code;

/**
 * Switches only once the new language has fully loaded, so that no screen mixes two. The latest
 * call wins; an unsupported code is ignored.
 */
export async function setLang(code: string): Promise<void> {
  const lang = LANGS.find((each) => each.code === code)?.code;
  if (!lang) return;
  requested = lang;
  if (lang !== 'en' && !loaded.has(lang)) {
    const next = await load(lang).catch(() => null);
    if (next) loaded.set(lang, next);
  }
  const next = loaded.get(lang);
  if (!next || requested !== lang) return;
  setQueueLang(lang);
  dictionary.set(next);
}

export const t = (key: string, fallback?: string): string =>
  dictionary.get().strings.get(key) ?? english.strings.get(key) ?? fallback ?? key;

/**
 * Subscribes to language changes and new machine translations; returns the unsubscribe function.
 */
export const onLanguageChange = dictionary.subscribe;

registerTranslateOnChange(() => dictionary.set({ ...dictionary.get() }));
