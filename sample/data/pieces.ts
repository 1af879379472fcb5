import { allDesigns, CATEGORIES, COLLECTIONS, type Design } from './designs';
import { caratsOf, CUTS, GEMS, type Geometry, type Metal, type Stone } from './geometry';
import { seededRandom, type Random } from './random';

interface StoneLine {
  stone: Stone;
  carats: number;
  colour: string;
  clarity: string;
  lab?: string;
  report?: string;
}

/** A piece in stock. Holds and sales are in `ShopState`. */
export interface Piece {
  id: number;
  /** The stock number. */
  number: string;
  design: Design;
  look: Geometry;
  karat: string;
  colour: string;
  size: string;
  /** Grams. */
  gross: number;
  net: number;
  stones: StoneLine[];
  diamonds: { carats: number; count: number };
  gems: { carats: number; count: number };
  /** The list price in US dollars; null for "price on request". */
  price: number | null;
  photos: number;
  video: boolean;
  year: number;
  /** How many are in stock; 0 means made to order. */
  stock: number;
  reserved: boolean;
  lab?: string;
  reports: string[];
  /** Whether the report itself is on file, not only its number. */
  reportFile: boolean;
}

/** The price per gram by fineness, and the weight relative to 18 karat gold. */
const METALS = {
  '22K': { gram: 103, density: 1.14 },
  '18K': { gram: 84, density: 1 },
  '14K': { gram: 65.5, density: 0.86 },
  '9K': { gram: 42, density: 0.74 },
  '950': { gram: 46, density: 1.3 },
} as const;
type Karat = keyof typeof METALS;
const KARATS = Object.keys(METALS) as Karat[];

export const COLOURS: Record<string, string> = {
  YG: 'Yellow gold',
  WG: 'White gold',
  PG: 'Rose gold',
  PT: 'Platinum',
};

/** The price per carat rises with the size of the stone. */
const diamondPrice = (mm: number) => {
  const carats = caratsOf({ gem: 'diamond', cut: 'round', mm, count: 1 });
  return carats < 0.1 ? 520 : 900 + 4600 * carats ** 0.85;
};
const priceOf = ({ stone, carats }: StoneLine) =>
  carats * (stone.gem === 'diamond' ? diamondPrice(stone.mm) : GEMS[stone.gem].perCarat);

const round = (value: number, to: number) => Math.round(value / to) * to;
const fixed = (value: number, digits: number) => Number(value.toFixed(digits));

function stoneLines({ centre, side, melee }: Design['look'], c: Random): StoneLine[] {
  const grades = {
    colour: c.one(['D', 'E', 'F', 'G', 'H']),
    clarity: c.one(['VVS2', 'VS1', 'VS2']),
  };
  return [centre, side, melee].flatMap((stone) => {
    if (!stone) return [];
    const carats = fixed(caratsOf(stone), 3);
    if (stone.gem !== 'diamond') return { stone, carats, colour: '', clarity: '' };
    if (stone === melee) return { stone, carats, colour: 'G-H', clarity: 'VS-SI' };
    const graded = stone.count === 1 && carats >= 0.3 && c.is(0.7);
    if (!graded) return { stone, carats, ...grades };
    const lab = c.one(['GIA', 'IGI', 'IGI']);
    const digits = String(c.whole(100_000_000, 999_999_999));
    // No "LG" before the number: that would mean a lab-grown diamond.
    const report = lab === 'GIA' ? `6${digits}` : digits;
    return { stone, carats, ...grades, lab, report };
  });
}

const sum = (lines: StoneLine[]) => ({
  carats: fixed(
    lines.reduce((total, { carats }) => total + carats, 0),
    3,
  ),
  count: lines.reduce((total, { stone }) => total + stone.count, 0),
});

function metalOf(design: Design, c: Random): [Karat, Metal] {
  const heritage = /jhumka|kada|mangalsutra|^set\.fringe/.test(design.look.model);
  if (heritage) return [c.is(0.6) ? '22K' : '18K', 'YG'];
  if (c.is(0.06)) return ['950', 'PT'];
  return [c.one(['18K', '18K', '18K', '14K', '14K', '9K']), c.one(['YG', 'YG', 'WG', 'WG', 'PG'])];
}

/** Whether the piece also has photos from all sides and a video. */
const turns = ({ look }: Design) =>
  /^(ring|band|bangle|cufflink|earring\.(stud|hoop|pavehoop|jhumka))/.test(look.model);

function photosOf(design: Design, c: Random) {
  const allSides = c.is(0.2);
  if (c.is(0.025)) return 0;
  if (c.is(0.08)) return 1;
  return allSides && turns(design) ? 12 : c.whole(3, 5);
}

function pieceOf(design: Design, stones: StoneLine[], c: Random): Omit<Piece, 'id' | 'number'> {
  const [karat, metal] = metalOf(design, c);
  const net = fixed(design.grams * METALS[karat].density * c.between(0.96, 1.05), 2);
  const diamonds = sum(stones.filter(({ stone }) => stone.gem === 'diamond'));
  const gems = sum(stones.filter(({ stone }) => stone.gem !== 'diamond'));
  const value = stones.reduce((total, line) => total + priceOf(line), 0);
  const work = 60 + net * 13 + (diamonds.count + gems.count) * 2.2;
  const photos = photosOf(design, c);
  const reports = stones.flatMap(({ report }) => report ?? []);
  return {
    design,
    look: { ...design.look, metal },
    karat,
    colour: metal,
    size: c.one(design.sizes),
    net,
    gross: fixed(net + (diamonds.carats + gems.carats) * 0.2, 2),
    stones,
    diamonds,
    gems,
    price: c.is(0.06) ? null : round((net * METALS[karat].gram + value + work) * 1.35, 5),
    photos,
    video: c.is(0.1) ? photos > 3 && turns(design) : photos === 12,
    year: 2026 - Math.floor(c.between(0, 2) ** 2),
    stock: c.is(0.12) ? 0 : 1,
    reserved: c.is(0.04),
    lab: stones.find(({ lab }) => lab)?.lab,
    reports,
    reportFile: c.is(0.6),
  };
}

let made: Piece[] | undefined;

/** The whole stock in its default order. All shops share this array, so don't change it. */
export function allPieces(): Piece[] {
  if (made) return made;
  const c = seededRandom(51);
  const pieces = allDesigns().flatMap((design) => {
    const stones = stoneLines(design.look, c);
    const count = c.is(0.72) ? 1 : c.whole(2, 3);
    return Array.from({ length: count }, () => pieceOf(design, stones, c));
  });
  // Shuffled, so that the first pages have pieces of every category.
  const mixed = pieces.map((piece) => ({ piece, at: c.between(0, 1) }));
  mixed.sort((a, b) => a.at - b.at);
  made = mixed.map(({ piece }, index) => ({
    ...piece,
    id: 1001 + index,
    number: `V${20_400 + index * 7}`,
  }));
  return made;
}

export const pieceOfId = (id: unknown) => {
  const piece = allPieces()[Number(id) - 1001];
  return piece && String(piece.id) === String(id) ? piece : undefined;
};

let byDesign: Map<string, Piece[]> | undefined;
/** All pieces of the same design, including the given one. */
export function siblingsOf({ design }: Piece) {
  byDesign ??= grouped();
  return byDesign.get(design.code)!;
}
function grouped() {
  const groups = new Map<string, Piece[]>();
  for (const piece of allPieces()) {
    groups.set(piece.design.code, [...(groups.get(piece.design.code) ?? []), piece]);
  }
  return groups;
}

/** The filter values, with their ids on the server. */
const numbered = (names: string[], from: number) =>
  names.map((name, index) => ({ id: from + index, name }));
export const LISTS = {
  categories: numbered(
    CATEGORIES.map(({ name }) => name),
    1,
  ),
  subcategories: numbered(
    [...new Set(CATEGORIES.flatMap(({ models }) => Object.values(models).map(({ sub }) => sub)))],
    101,
  ),
  collections: numbered(COLLECTIONS, 301),
  karats: numbered(KARATS, 401),
  gold_colors: numbered(Object.keys(COLOURS), 501),
};
export const idIn = (list: keyof typeof LISTS, name: string) =>
  LISTS[list].find((entry) => entry.name === name)?.id;

export const shapeOf = ({ stone }: StoneLine) => CUTS[stone.cut].name;
