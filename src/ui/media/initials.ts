/** The first letters of a name's first and last word, in upper case; "?" for an empty name. */
export function initials(name: string, count: 1 | 2 = 1): string {
  const letters = name.split(/\s+/).flatMap((word) => Array.from(word).slice(0, 1));
  const [first = '?'] = letters;
  return (count === 2 && letters.length > 1 ? first + letters.at(-1) : first).toUpperCase();
}
