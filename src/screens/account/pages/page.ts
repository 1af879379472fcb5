import { asList, asRecord, asText, type Fields } from '@/net/reading';

const ENTITIES = new Map(
  Object.entries({
    '&amp;': '&',
    '&lt;': '<',
    '&gt;': '>',
    '&quot;': '"',
    '&apos;': "'",
    '&nbsp;': ' ',
    '&rsquo;': '’',
    '&lsquo;': '‘',
    '&ldquo;': '“',
    '&rdquo;': '”',
    '&mdash;': '—',
    '&ndash;': '–',
    '&hellip;': '…',
  }),
);

function decode(entity: string) {
  if (!entity.startsWith('&#')) return ENTITIES.get(entity) ?? entity;
  const code = parseInt(entity.slice(2), 10);
  return code > 0 && code <= 0x10ffff ? String.fromCodePoint(code) : ' ';
}

/** Plain text from a line of HTML. */
export const strip = (markup: unknown) =>
  asText(markup)
    .replace(/<[^>]*>/g, '')
    .replace(/&[a-z\d#]+;/gi, decode)
    .replace(/\s+/g, ' ')
    .trim();

export const readPageList = (response: { pages?: unknown }) =>
  asList(response.pages, asRecord)
    .map(({ slug, title }) => ({ slug: asText(slug), title: strip(title) || asText(slug) }))
    .filter(({ slug }) => slug);

export type ContentPage = NonNullable<ReturnType<typeof readPage>>;

/** Null when the response holds no page. */
export function readPage(response: Fields) {
  if (!response.page && !response.body && !response.title) return null;
  const { title, eyebrow, lead, body } = asRecord(response.page || response);
  return { title: strip(title), eyebrow: strip(eyebrow), lead: strip(lead), body: asText(body) };
}

/** The frame's height after the page has reported its own. */
export function nextHeight(current: number, report: string) {
  const height = parseInt(report, 10);
  return height > 0 && Math.abs(height - current) > 2 ? height + 6 : current;
}
