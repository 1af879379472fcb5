/** The UI language, persisted on this device. */
import { getLang, onLanguageChange, setLang, t } from '@/i18n/languages';
import { createStore } from '@/lib/store';
import { deviceStorage } from '@/platform/deviceStorage';

import type { LanguageValue } from '../types';

/** An unsupported code leaves the current language unchanged. */
async function setLanguage(code: string): Promise<void> {
  await setLang(code);
  await deviceStorage.language.write(getLang());
}

/** Creates a new `t` each time, so that components showing text re-render. */
const current = (): LanguageValue => ({
  lang: getLang(),
  setLanguage,
  t: (key, fallback) => t(key, fallback),
});

export const languageValue = createStore<LanguageValue>(current());

/** Subscribes to language changes; returns the unsubscribe function. */
export const startLanguage = () => onLanguageChange(() => languageValue.set(current()));

export async function restoreLanguage(): Promise<void> {
  const code = await deviceStorage.language.read();
  if (code) await setLang(code);
}
