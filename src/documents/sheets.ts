import { trustedHtml } from './html';

/** What could end the string or the style sheet is written by its code. */
const cssString = (text: string) =>
  `"${text.replace(/["\\<\p{Cc}]/gu, (character) => `\\${character.charCodeAt(0).toString(16)} `)}"`;

interface Sheets {
  /** Of every sheet; a body's own inset would end at the first. At least 8 mm at the bottom. */
  margin: string;
  /** Names the document at the foot of each sheet. */
  title: string;
  /** The words before the sheet's number and before their count. */
  words?: readonly [page: string, of: string];
}

/** The `@page` rule of a document that can be longer than a sheet. Old web views print no foot. */
export function sheets({ margin, title, words: [page, of] = ['Page', 'of'] }: Sheets) {
  const font = 'font: 9px Helvetica, Arial, sans-serif; color: #666';
  const count = `${cssString(`${page} `)} counter(page) ${cssString(` ${of} `)} counter(pages)`;
  return trustedHtml(`@page { margin: ${margin};
    @bottom-left { content: ${cssString(title)}; ${font} }
    @bottom-right { content: ${count}; ${font} } }`);
}
