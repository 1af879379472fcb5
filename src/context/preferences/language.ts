/** The language of the app's texts, chosen on this device. */
import { getLang, onLanguageChange, setLang, t } from '@/i18n/languages';
import { createStore } from '@/lib/store';
import { deviceStorage } from '@/platform/deviceStorage';

import type { LanguageValue } from '../types';

/** A language that the app doesn't have leaves the one in use. */
async function setLanguage(code: string): Promise<void> {
  await setLang(code);
  await deviceStorage.language.write(getLang());
}

/** A new `t` each time, so that whoever shows texts draws them again. */
const current = (): LanguageValue => ({
  lang: getLang(),
  setLanguage,
  t: (key, fallback) => t(key, fallback),
});

export const languageValue = createStore<LanguageValue>(current());

/** Follows what is spoken; answers how to stop. */
export const startLanguage = () => onLanguageChange(() => languageValue.set(current()));

/** Takes up the language of last time. */
export async function restoreLanguage(): Promise<void> {
  const code = await deviceStorage.language.read();
  if (code) await setLang(code);
}
