/** Markup that is safe to insert as it is. */
class Html {
  constructor(private readonly markup: string) {}
  toString() {
    return this.markup;
  }
}
export type { Html };

export type HtmlValue = Html | string | number | boolean | null | undefined | readonly HtmlValue[];

const ENTITIES: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
};

function render(value: HtmlValue): string {
  if (value instanceof Html) return value.toString();
  if (Array.isArray(value)) return value.map(render).join('');
  if (value === null || value === undefined || typeof value === 'boolean') return '';
  return String(value).replace(/[&<>"']/g, (character) => ENTITIES[character] ?? '');
}

/**
 * Builds HTML and escapes every value, in text and in quoted attributes. As in JSX, templates and
 * lists nest, and booleans, `null` and `undefined` render nothing.
 */
export const html = (strings: TemplateStringsArray, ...values: HtmlValue[]): Html =>
  new Html(strings.map((text, index) => text + render(values[index])).join(''));

/** Inserts text unescaped. Only for the app's own style sheets and scripts, never for data. */
export const trustedHtml = (markup: string): Html => new Html(markup);

/** Makes the app's own script safe between script tags, which a string in it could close. */
export const inlineScript = (source: string): Html =>
  new Html(source.replace(/<(?=\/script|!--)/gi, '\\x3c'));
