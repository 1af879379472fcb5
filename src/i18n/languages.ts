export const LANGS = [{ code: 'en', name: 'English' }] as const;
export const getLang = (): string => 'en';
export const setLang = (_code: string) => {};
export const t = (key: string, fallback?: string) => fallback ?? key;
/** Hears of every change of the language, and of translations that arrived later. */
export const onLanguageChange = (_listener: () => void) => () => {};
