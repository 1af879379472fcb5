/** Joins the parts that are present with " · ". */
export const joined = (...parts: (string | number | false | null | undefined)[]) =>
  parts.filter(Boolean).join(' · ');

/** "1 job", "0 jobs". */
export const counted = (count: number, noun: string) => `${count} ${noun}${count === 1 ? '' : 's'}`;
