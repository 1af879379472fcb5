/** The language of the app's texts, and the texts that pages ask for by key. */
import { STRINGS as ENGLISH, type Strings } from './en';
import type { Phrases } from './hi';
import { ensureLang, registerTranslateOnChange, translateInto } from './machine';

export const LANGS = [
  { code: 'en', name: 'English', native: 'English', abbr: 'EN', flag: '🇬🇧' },
  { code: 'hi', name: 'Hindi', native: 'हिन्दी', abbr: 'हि', flag: '🇮🇳' },
  { code: 'gu', name: 'Gujarati', native: 'ગુજરાતી', abbr: 'ગુ', flag: '🇮🇳' },
  { code: 'th', name: 'Thai', native: 'ไทย', abbr: 'ไทย', flag: '🇹🇭' },
  { code: 'it', name: 'Italian', native: 'Italiano', abbr: 'IT', flag: '🇮🇹' },
] as const;

export type Lang = (typeof LANGS)[number]['code'];

export interface Vocabulary {
  code: Lang;
  strings: ReadonlyMap<string, string>;
  /** From English; a text that is already in the language stays as it is. */
  phrases: ReadonlyMap<string, string>;
}

const TABLES: Record<Exclude<Lang, 'en'>, () => Promise<{ STRINGS: Strings; PHRASES: Phrases }>> = {
  hi: () => import('./hi'),
  gu: () => import('./gu'),
  th: () => import('./th'),
  it: () => import('./it'),
};

const english: Vocabulary = {
  code: 'en',
  strings: new Map(Object.entries(ENGLISH)),
  phrases: new Map(),
};
const loaded = new Map<string, Vocabulary>([['en', english]]);
let chosen = 'en';
let inUse = english;

async function load(code: Exclude<Lang, 'en'>): Promise<Vocabulary> {
  const [{ STRINGS, PHRASES }] = await Promise.all([TABLES[code](), ensureLang(code)]);
  const strings = new Map(Object.entries(STRINGS));
  const own = Object.values(STRINGS).map((text) => [text.trim(), text.trim()] as const);
  return { code, strings, phrases: new Map([...own, ...Object.entries(PHRASES)]) };
}

/** What is spoken now: a new record after each change, also when more translations are there. */
export const vocabulary = () => inUse;
export const getLang = (): Lang => inUse.code;

/**
 * The language in use stays until all of the new one is there, so that no page shows both. Of
 * several choices the last one holds; a language that the app doesn't have changes nothing.
 */
export async function setLang(code: string): Promise<void> {
  const lang = LANGS.find((each) => each.code === code)?.code;
  if (!lang) return;
  chosen = lang;
  if (lang !== 'en' && !loaded.has(lang)) {
    const next = await load(lang).catch(() => null);
    if (next) loaded.set(lang, next);
  }
  const next = loaded.get(lang);
  if (!next || chosen !== lang) return;
  translateInto(lang);
  speak(next);
}

export const t = (key: string, fallback?: string): string =>
  inUse.strings.get(key) ?? english.strings.get(key) ?? fallback ?? key;

const listeners = new Set<() => void>();

/** Hears of every change of the language, and of translations that arrived later. */
export function onLanguageChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function speak(next: Vocabulary) {
  inUse = next;
  for (const listener of [...listeners]) listener();
}

registerTranslateOnChange(() => speak({ ...inUse }));
