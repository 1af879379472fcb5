/** The translation of an English phrase into the current language. */
export const translatePhrase = (text: string) => text;
