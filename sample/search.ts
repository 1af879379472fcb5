/*
 * Matches pieces against typed words and builds the sections of search suggestions. `matches`
 * tests a piece against a text that `wordsOf` builds once and keeps; `suggestions` uses it to find
 * the designs. The other sections do without `matches`: they look for the whole term anywhere
 * inside a label, a value or a report number, and their counts cover all pieces in stock. An empty
 * term fits everything.
 */
import { GEMS } from './data/geometry';
import { COLOURS, LISTS, shapeOf, siblingsOf, type Piece } from './data/pieces';
import { inStock, pieceRecord } from './records';
import type { ShopState } from './state';

/**
 * Keyed by the piece object and never emptied, so a later change to a piece does not reach its
 * search text.
 */
const words = new Map<Piece, string>();
/** The words by which a piece can be found, in lower case. */
function wordsOf(piece: Piece) {
  if (!words.has(piece)) {
    const { design, stones } = piece;
    const parts = [
      design.code,
      design.category,
      design.sub,
      design.collection,
      design.title,
      ...design.tags,
      design.category === 'Rings' && design.look.centre ? 'engagement' : '',
      piece.number,
      piece.karat,
      COLOURS[piece.colour],
      ...piece.reports,
      ...stones.flatMap((line) => [GEMS[line.stone.gem].name, shapeOf(line), line.colour]),
      'jewellery jewelry',
    ];
    // The leading space and the spaces in place of hyphens put a space before each word, so a
    // search for a space plus the typed text finds word starts only.
    words.set(piece, ` ${parts.join(' ').toLowerCase().replaceAll('-', ' ')}`);
  }
  return words.get(piece)!;
}
/** Every typed word must be the start of one of the piece's words: "ring" finds no earrings. */
export function matches(piece: Piece, search: string) {
  const text = wordsOf(piece);
  const begins = (word: string) => text.includes(` ${word.replaceAll('-', ' ')}`);
  // Words longer than three letters get a second try without a final s: "engagements" finds
  // "engagement". An empty search becomes one empty word, which fits every piece.
  return search
    .toLowerCase()
    .trim()
    .split(/\s+/)
    .every((word) => begins(word) || (word.length > 3 && begins(word.replace(/s$/, ''))));
}

interface Suggestion {
  key: string;
  name: string;
  count: number;
  group?: string;
}

/** The search suggestions, by section. */
export function suggestions(shop: ShopState, typed: string) {
  const term = typed.trim().toLowerCase();
  const pieces = inStock(shop);
  const found = pieces.filter((piece) => matches(piece, term));
  const named = (list: keyof typeof LISTS, group: string, valueOf: (piece: Piece) => string) =>
    LISTS[list].flatMap(({ id, name }): Suggestion[] => {
      // Pieces carry the colour's key and the customer reads its label, so the term is tested on
      // the label and the count on `name`.
      const label = COLOURS[name] ?? name;
      if (!label.toLowerCase().includes(term)) return [];
      const count = pieces.filter((piece) => valueOf(piece) === name).length;
      return [{ key: String(id), name: label, count, group }];
    });
  const terms = (valuesOf: (piece: Piece) => string[]) => {
    const counts = new Map<string, number>();
    for (const piece of pieces) {
      // The set counts a piece once per value, even with two stones of the same gem.
      for (const value of new Set(valuesOf(piece))) {
        if (value.toLowerCase().includes(term)) counts.set(value, (counts.get(value) ?? 0) + 1);
      }
    }
    // These are the first six values met, not the six most frequent.
    return [...counts].map(([name, count]) => ({ name, term: name, count })).slice(0, 6);
  };
  // One piece per design code; of several, the last one found stands for the design.
  const designs = [...new Map(found.map((piece) => [piece.design.code, piece])).values()];
  const certified = pieces.flatMap((piece) =>
    piece.reports
      .filter((report) => report.toLowerCase().includes(term))
      .map((report) => ({ piece, report })),
  );
  return {
    total: designs.length,
    designs: designs.slice(0, 5).map((piece) => ({
      ...pieceRecord(piece, 160),
      pieces: siblingsOf(piece).length,
    })),
    categories: named('categories', 'categories', ({ design }) => design.category),
    subcategories: named('subcategories', 'subcategories', ({ design }) => design.sub).slice(0, 5),
    collections: named('collections', 'collections', ({ design }) => design.collection),
    metals: [
      ...named('gold_colors', 'metals', ({ colour }) => colour),
      ...named('karats', 'karats', ({ karat }) => karat),
    ],
    gemstones: terms(({ stones }) => stones.map(({ stone }) => GEMS[stone.gem].name)),
    shapes: terms(({ stones }) => stones.map(shapeOf)),
    quality: terms(({ stones }) =>
      stones.flatMap(({ colour, clarity }) => [colour, clarity].filter(Boolean)),
    ),
    certificates: certified.slice(0, 4).map(({ piece, report }) => ({
      id: piece.id,
      name: `${piece.lab} ${report}`,
      design_code: piece.design.code,
      certificate_no: report,
    })),
    terms: terms(({ design }) => design.tags),
  };
}
