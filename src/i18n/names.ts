/** Names and fixed words that are neither translated nor sent for translation. */
const FIXED = ['WhatsApp', 'Instagram', 'Facebook', 'Messenger', 'Telegram', 'LINE', 'DELETE'];

const patternOf = (names: readonly string[]) => {
  const escaped = names
    .filter((name) => name.length > 1)
    .sort((a, b) => b.length - a.length)
    .map((name) => name.replace(/[.*+?^${}()|[\]\\]/g, '\\$&'));
  return new RegExp(`(?<!\\w)(?:${escaped.join('|')})(?!\\w)`, 'g');
};
let pattern = patternOf(FIXED);

/** Sets the firm's and the assistant's names, once the configuration has loaded. */
export const keepNames = (names: readonly string[]) =>
  void (pattern = patternOf([...FIXED, ...names]));

const placeholder = (index: number) => `{${String.fromCharCode(65 + index)}}`;

/** Replaces names with placeholders: "Talk to Velmora" becomes "Talk to {A}". */
export function takeOutNames(text: string) {
  const names: string[] = [];
  const template = text.replace(pattern, (name) => placeholder(names.push(name) - 1));
  return {
    template,
    /** Returns undefined if the translation lacks a placeholder. */
    putBack: (translation: string) =>
      names.reduce<string | undefined>(
        (result, name, index) =>
          result?.includes(placeholder(index))
            ? result.replaceAll(placeholder(index), () => name)
            : undefined,
        translation,
      ),
  };
}
