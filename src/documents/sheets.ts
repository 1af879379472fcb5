import { trustedHtml } from './html';

/** Escapes the characters that could end the string or the style sheet. */
const cssString = (text: string) =>
  `"${text.replace(/["\\<\p{Cc}]/gu, (character) => `\\${character.charCodeAt(0).toString(16)} `)}"`;

interface Sheets {
  /** Applies to every sheet, unlike the body's padding. At least 8 mm at the bottom. */
  margin: string;
  /** Printed at the foot of each sheet. */
  title: string;
  /** The translated words of "Page 1 of 3". */
  words?: readonly [page: string, of: string];
}

/** The `@page` rule of a document that can have several sheets. Old web views print no footer. */
export function sheets({ margin, title, words: [page, of] = ['Page', 'of'] }: Sheets) {
  const font = 'font: 9px Helvetica, Arial, sans-serif; color: #666';
  const count = `${cssString(`${page} `)} counter(page) ${cssString(` ${of} `)} counter(pages)`;
  return trustedHtml(`@page { margin: ${margin};
    @bottom-left { content: ${cssString(title)}; ${font} }
    @bottom-right { content: ${count}; ${font} } }`);
}
