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

/** The built-in terms or privacy policy, used when the server sends none. */
export async function legalText(
  kind: keyof Texts,
  firmName: string,
  lang = getLang(),
): Promise<string> {
  const texts = await TEXTS[lang]();
  return withFirmName(firmName, texts[kind]);
}

/** Replaces the default firm name, in full or as initials. */
export const withFirmName = (name: string, text: string) =>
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
