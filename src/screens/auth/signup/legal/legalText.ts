import { getLang, type Lang } from '@/i18n/languages';

interface Texts {
  TERMS: string;
  PRIVACY: string;
}

const TEXTS: Record<Lang, () => Promise<Texts>> = {
  en: () => import('./en'),
  hi: () => import('./hi'),
  gu: () => import('./gu'),
  th: () => import('./th'),
  it: () => import('./it'),
};

/** What a new customer agrees to, where the firm sends no text of its own. */
export async function legalText(
  which: keyof Texts,
  house: string,
  lang = getLang(),
): Promise<string> {
  const texts = await TEXTS[lang]();
  return inTheNameOf(house, texts[which]);
}

/** The firm's own name in place of the house's, in full and by its initials. */
export const inTheNameOf = (name: string, text: string) =>
  text.replace(/Q&V Diamond Jewellery|Q&V/g, () => name);

export interface Section {
  /** "2. Orders and pricing"; none for a paragraph by itself. */
  title: string;
  text: string;
}

/** A numbered line with text below it is a title. */
export const sectionsOf = (text: string): Section[] =>
  text.split('\n\n').map((block) => {
    const [, title = '', rest = block] = /^(\d+\. .+)\n([^]+)$/.exec(block) ?? [];
    return { title, text: rest };
  });
