type Part = string | number | false | null | undefined;

/** Joins the parts that are present. */
export const joinPresent = (separator: string, ...parts: Part[]) =>
  parts.filter(Boolean).join(separator);

/** Joins the parts that are present with " · ". */
export const joined = (...parts: Part[]) => joinPresent(' · ', ...parts);

/** The text with no-break spaces, so that a line never breaks inside it. */
export const unbroken = (text: string) => text.replaceAll(' ', '\u00a0');

/** "1 job", "0 jobs". */
export const counted = (count: number, noun: string) => `${count} ${noun}${count === 1 ? '' : 's'}`;

/** Keeps only the digits and decimal points of a typed number. A comma counts as a point. */
export const typedDecimal = (text: string) => text.replaceAll(',', '.').replace(/[^\d.]/g, '');

/**
 * For round sums, such as a price bound: "10.000" and "10,000" are both ten thousand, and "1,25,000"
 * is grouped as in India.
 */
export const typedRoundSum = (text: string) =>
  typedDecimal(text).replace(/\.(?=(\d{2}\.)*\d{3}(?!\d))/g, '');

/** The zeros of the Arabic, Persian, Indian and Thai digits. 1 to 9 follow each in Unicode. */
const ZEROS = [...'٠۰०০੦૦୦௦౦೦൦๐'].map((zero) => zero.charCodeAt(0));

/** Invisible direction marks, which a number pasted from a contact can have. */
const INVISIBLE = /[\u200b-\u200f\u202a-\u202e\u2060-\u2069\ufeff]/g;

/** Converts digits of other scripts to 0 to 9, as servers and `Number` need them. */
export const plainDigits = (text: string) =>
  text.replace(INVISIBLE, '').replace(/[\u0660-\u0e59]/g, (character) => {
    if (character === '٫') return '.';
    const code = character.charCodeAt(0);
    const zero = ZEROS.find((first) => code >= first && code < first + 10);
    return zero === undefined ? character : String(code - zero);
  });

export const capitalize = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** For comparing codes: lower case, without spaces and separators. */
export const looseCode = (text: string) => text.toLowerCase().replace(/[\s\-_/.]+/g, '');
