/*
 * Generates the catalogue of designs from a table of categories and their models. modelsOf deals a
 * category's designs out to its models by share, and allDesigns then draws the number, stones,
 * collection, tags and weight of each one. All draws come from one generator with a fixed seed,
 * and their order is part of the result: a draw that is added, removed or moved changes what is
 * drawn after it, in later categories too. The sizes and counts of stones are worked out in the
 * models' own functions.
 */
import { GEMS, type Cut, type Gem, type Geometry, type Stone } from './geometry';
import { seededRandom, type Random } from './random';

/**
 * A design says nothing of karat or colour, which belong to the single piece; that is why `look`
 * is a geometry without its metal.
 */
export interface Design {
  code: string;
  category: string;
  sub: string;
  collection: string;
  tags: string[];
  look: Omit<Geometry, 'metal'>;
  /** Metal in 18 karat gold. */
  grams: number;
  sizes: readonly string[];
  title: string;
}

/**
 * A model fills in just the groups it has, and may return none of them.
 */
type Stones = Pick<Geometry, 'centre' | 'side' | 'melee'>;

interface Model {
  sub: string;
  /** What one such piece is called. */
  noun: string;
  /** This model's share of the category's designs. */
  part: number;
  /**
   * The lowest and highest weight, between which each design's own is drawn.
   */
  grams: readonly [number, number];
  /**
   * The form is 0 to 3 and lets designs of one model differ, mostly by whether it is odd. Models
   * of metal alone leave this function out.
   */
  stones?: (c: Random, form: number) => Stones;
}

/**
 * The letters go into the design codes, and `designs` is the exact number that modelsOf deals out.
 */
interface Category {
  name: string;
  letters: string;
  designs: number;
  sizes: readonly string[];
  models: Record<string, Model>;
}

const COLOURS: Gem[] = ['ruby', 'sapphire', 'emerald', 'tanzanite', 'aquamarine', 'tourmaline'];
/**
 * The wider choice, for models that pass it to `gem` or draw from it directly. Neither list
 * contains diamond, which `gem` decides on separately.
 */
const BRIGHT: Gem[] = [...COLOURS, 'amethyst', 'citrine', 'garnet'];
/**
 * Round fills three of the eight places, so an even pick chooses it three times as often as any
 * other cut.
 */
const CUTS: Cut[] = ['round', 'round', 'round', 'oval', 'cushion', 'emerald', 'pear', 'princess'];

/**
 * Sizes are kept to a tenth of a millimetre, so 5.47 becomes 5.5. Whatever reads `mm` from the
 * result, as `halo` does, works with the rounded size.
 */
const stone = (gem: Gem, cut: Cut, mm: number, count = 1): Stone => ({
  gem,
  cut,
  mm: Math.round(mm * 10) / 10,
  count,
});
const small = (mm: number, count: number) => stone('diamond', 'round', mm, count);
/**
 * `diamonds` is a chance from 0 to 1: with 0.45, a little under half of the stones are diamonds.
 * Only the others make a second draw for their colour.
 */
const gem = (c: Random, diamonds: number, of = COLOURS): Gem =>
  c.is(diamonds) ? 'diamond' : c.one(of);
/** The small stones that fit around a larger one. */
const halo = (around: Stone, mm = 1.3) =>
  small(mm, Math.round((Math.PI * (around.mm * 0.93 + mm * 1.5)) / (mm * 1.12)));

const RINGS = ['10', '11', '12', '13', '14', '15', '16', '17', '18'];
/**
 * Necklaces, chains, necklace sets and mangalsutras share these lengths, so a change here reaches
 * all four.
 */
const LENGTHS = ['16 in', '18 in', '20 in'];
const WRISTS = ['6.5 in', '7 in', '7.5 in'];
const BANGLES = ['2.4', '2.6', '2.8'];

/**
 * The order matters, because the categories draw from the same generator in turn: a category added
 * at the end leaves the earlier designs as they are. The letters must stay distinct to keep the
 * codes apart. A model's key becomes the `model` of its look, and its part counts only in relation
 * to the others in its category.
 */
export const CATEGORIES: Category[] = [
  {
    name: 'Rings',
    letters: 'R',
    designs: 92,
    sizes: RINGS,
    models: {
      'ring.solitaire': {
        sub: 'Solitaire',
        noun: 'Solitaire Ring',
        part: 5,
        grams: [2.6, 4.2],
        // Odd forms get 24 small stones beside the centre, even forms none.
        stones: (c, form) => ({
          centre: stone('diamond', c.one(CUTS), c.between(4.6, 8.4)),
          melee: form % 2 ? small(1.3, 24) : undefined,
        }),
      },
      'ring.halo': {
        sub: 'Halo',
        noun: 'Halo Ring',
        part: 4,
        grams: [3, 4.6],
        stones: (c, form) => {
          const centre = stone(gem(c, 0.45), c.one(CUTS), c.between(5, 7.6));
          // For a centre of 6 mm, `halo` computes π × (5.58 + 1.95) / 1.456, which is 16.2 and
          // rounds to 16 stones. An odd form adds 22 and has 38.
          const around = halo(centre);
          return { centre, melee: { ...around, count: around.count + (form % 2 ? 22 : 0) } };
        },
      },
      'ring.trilogy': {
        sub: 'Three stone',
        noun: 'Three-Stone Ring',
        part: 3,
        grams: [3, 4.4],
        stones: (c) => {
          const cut = c.one<Cut>(['round', 'oval', 'emerald', 'princess', 'cushion']);
          const centre = stone(gem(c, 0.55), cut, c.between(5, 7.2));
          // The side stones repeat the centre's cut, except for about three in ten designs that
          // take pears. Their size follows the centre: beside 6 mm they measure 3.7 to 4.6 mm.
          const beside = c.is(0.3) ? 'pear' : cut;
          return { centre, side: stone('diamond', beside, centre.mm * c.between(0.62, 0.76), 2) };
        },
      },
      'ring.flower': {
        sub: 'Flower',
        noun: 'Flower Ring',
        part: 3,
        grams: [2.8, 4.4],
        // Forms 0 to 3 give six round, six pear, eight round and eight pear side stones, in that
        // order.
        stones: (c, form) => ({
          centre: stone(gem(c, 0.4, BRIGHT), 'round', c.between(3, 4.2)),
          side: stone('diamond', form % 2 ? 'pear' : 'round', c.between(3, 4), form < 2 ? 6 : 8),
        }),
      },
      'ring.cocktail': {
        sub: 'Cocktail',
        noun: 'Cocktail Ring',
        part: 3,
        grams: [5.5, 9],
        stones: (c) => {
          const cut = c.one<Cut>(['oval', 'cushion', 'emerald', 'pear']);
          // The centre is picked from BRIGHT without `gem`, so it is a coloured stone each time.
          const centre = stone(c.one(BRIGHT), cut, c.between(9.5, 13));
          const around = halo(centre, 1.6);
          return { centre, melee: { ...around, count: around.count + 30 } };
        },
      },
      'ring.toi': {
        sub: 'Toi et moi',
        noun: 'Toi et Moi Ring',
        part: 2,
        grams: [2.8, 3.8],
        stones: (c) => {
          const cut = c.one<Cut>(['pear', 'round', 'oval']);
          // Cut and size are drawn once and used for both stones, so the two match in all but the
          // gem.
          const mm = c.between(5.4, 7.2);
          return { centre: stone('diamond', cut, mm), side: stone(c.one(COLOURS), cut, mm) };
        },
      },
    },
  },
  {
    name: 'Bands',
    letters: 'B',
    designs: 34,
    sizes: RINGS,
    models: {
      'band.plain': { sub: 'Plain', noun: 'Band', part: 3, grams: [3.4, 8] },
      'band.eternity': {
        sub: 'Eternity',
        noun: 'Eternity Band',
        part: 4,
        grams: [2.4, 4],
        stones: (c) => {
          const mm = c.between(1.7, 3.4);
          const colour = c.is(0.75) ? 'diamond' : c.one<Gem>(['sapphire', 'ruby', 'emerald']);
          // Larger stones mean fewer of them: 2 mm gives 60 / 2.12, rounded to 28, and 3 mm gives
          // 19. The count uses the size as drawn, before `stone` rounds it.
          return { melee: stone(colour, 'round', mm, Math.round(60 / (mm * 1.06))) };
        },
      },
      'band.ridged': { sub: 'Textured', noun: 'Textured Band', part: 2, grams: [4, 7.5] },
      'band.twist': { sub: 'Twisted', noun: 'Twisted Band', part: 2, grams: [2.6, 4.4] },
    },
  },
  {
    name: 'Earrings',
    letters: 'E',
    designs: 78,
    sizes: [''],
    models: {
      'earring.stud': {
        sub: 'Studs',
        noun: 'Studs',
        part: 4,
        grams: [1.2, 2.2],
        // Counts are for the whole pair, here and in the other earrings.
        stones: (c) => ({ centre: stone(gem(c, 0.65, BRIGHT), c.one(CUTS), c.between(3.6, 7), 2) }),
      },
      'earring.halo': {
        sub: 'Halo studs',
        noun: 'Halo Studs',
        part: 3,
        grams: [2, 3.4],
        stones: (c) => {
          const centre = stone(gem(c, 0.5), c.one(CUTS), c.between(4, 6.4), 2);
          // `halo` ignores the count of the centre and surrounds a single stone, so its result is
          // doubled for the pair: around 5 mm it gives 15, which makes 30.
          const around = halo(centre, 1.2);
          return { centre, melee: { ...around, count: around.count * 2 } };
        },
      },
      'earring.hoop': { sub: 'Hoops', noun: 'Hoops', part: 3, grams: [2.4, 7] },
      'earring.pavehoop': {
        sub: 'Diamond hoops',
        noun: 'Hoops',
        part: 3,
        grams: [3, 6],
        // Doubling a whole number keeps the count even, so it divides equally between the two
        // hoops.
        stones: (c) => ({ melee: small(c.between(1.3, 2.2), 2 * c.whole(16, 24)) }),
      },
      'earring.drop': {
        sub: 'Drops',
        noun: 'Drop Earrings',
        part: 4,
        grams: [2.6, 5],
        stones: (c) => ({
          centre: stone(
            gem(c, 0.3, BRIGHT),
            c.one<Cut>(['pear', 'oval', 'emerald']),
            c.between(7, 11),
            2,
          ),
          side: stone('diamond', 'round', c.between(2.6, 3.8), 2),
        }),
      },
      'earring.jhumka': {
        sub: 'Jhumkas',
        noun: 'Jhumkas',
        part: 2,
        grams: [7, 14],
        stones: (c) => ({ centre: stone(c.one<Gem>(['ruby', 'emerald']), 'round', 3.4, 2) }),
      },
    },
  },
  {
    name: 'Pendants',
    letters: 'P',
    designs: 56,
    sizes: [''],
    models: {
      'pendant.solitaire': {
        sub: 'Solitaire',
        noun: 'Solitaire Pendant',
        part: 3,
        grams: [0.9, 1.8],
        stones: (c) => ({ centre: stone(gem(c, 0.7), c.one(CUTS), c.between(4, 8)) }),
      },
      'pendant.halo': {
        sub: 'Halo',
        noun: 'Halo Pendant',
        part: 3,
        grams: [1.6, 3],
        stones: (c) => {
          const centre = stone(gem(c, 0.3, BRIGHT), c.one(CUTS), c.between(5.4, 9));
          return { centre, melee: halo(centre) };
        },
      },
      'pendant.heart': {
        sub: 'Hearts',
        noun: 'Heart Pendant',
        part: 2,
        grams: [1.4, 3.2],
        // Odd forms carry 26 small stones, while even forms are metal alone and get a title
        // without a gem.
        stones: (c, form) => (form % 2 ? { melee: small(1.4, 26) } : {}),
      },
      'pendant.flower': {
        sub: 'Flowers',
        noun: 'Flower Pendant',
        part: 2,
        grams: [1.4, 2.6],
        stones: (c) => ({
          centre: stone(gem(c, 0.3, BRIGHT), 'round', 3.4),
          side: stone('diamond', 'pear', c.between(3.4, 4.6), 6),
        }),
      },
      'pendant.bar': {
        sub: 'Bars',
        noun: 'Bar Pendant',
        part: 1.5,
        grams: [1.4, 2.4],
        stones: (c) => ({ melee: stone(gem(c, 0.7), 'round', c.between(1.8, 2.6), 9) }),
      },
      'pendant.disc': {
        sub: 'Medallions',
        noun: 'Medallion',
        part: 2,
        grams: [2.4, 5.4],
        stones: (c) => ({ centre: stone(gem(c, 0.5, BRIGHT), 'round', c.between(2.4, 3.4)) }),
      },
    },
  },
  {
    name: 'Necklaces',
    letters: 'N',
    designs: 30,
    sizes: LENGTHS,
    models: {
      'necklace.tennis': {
        sub: 'Tennis',
        noun: 'Tennis Necklace',
        part: 3,
        grams: [14, 24],
        stones: (c) => {
          const mm = c.between(2.2, 4);
          // At 3 mm this is 420 / 3.48, rounded to 121 stones. The tennis bracelet uses the same
          // spacing with 172 and gets 49.
          return { melee: stone(gem(c, 0.8), 'round', mm, Math.round(420 / (mm * 1.16))) };
        },
      },
      'necklace.station': {
        sub: 'Stations',
        noun: 'Station Necklace',
        part: 3,
        grams: [3, 5],
        // The stations count as side stones; with no centre, allDesigns takes the title's gem from
        // them.
        stones: (c) => ({ side: stone(gem(c, 0.7, BRIGHT), 'round', c.between(2.8, 4.4), 9) }),
      },
      'necklace.riviera': {
        sub: 'Riviera',
        noun: 'Riviera Necklace',
        part: 2,
        grams: [16, 28],
        stones: (c) => {
          const centre = stone(
            gem(c, 0.5),
            c.one<Cut>(['round', 'oval', 'cushion']),
            c.between(6, 8),
          );
          // The small stones are fixed at 96, whatever the size of the centre.
          return { centre, melee: small(2.6, 96) };
        },
      },
      'necklace.fringe': {
        sub: 'Fringe',
        noun: 'Fringe Necklace',
        part: 2,
        grams: [10, 18],
        // The coloured or diamond pears come first in the title's choice of stone, ahead of the
        // small diamonds.
        stones: (c) => ({
          side: stone(gem(c, 0.4), 'pear', c.between(5, 7), 13),
          melee: small(1.8, 60),
        }),
      },
    },
  },
  {
    name: 'Bracelets',
    letters: 'T',
    designs: 34,
    sizes: WRISTS,
    models: {
      'bracelet.tennis': {
        sub: 'Tennis',
        noun: 'Tennis Bracelet',
        part: 4,
        grams: [7, 13],
        stones: (c) => {
          const mm = c.between(2.2, 4.2);
          // The count follows from the drawn size, so the rows of small and large stones come out
          // about equally long.
          return { melee: stone(gem(c, 0.7), 'round', mm, Math.round(172 / (mm * 1.16))) };
        },
      },
      'bracelet.station': {
        sub: 'Stations',
        noun: 'Station Bracelet',
        part: 2,
        grams: [2, 3.6],
        stones: (c) => ({ side: stone(gem(c, 0.6, BRIGHT), 'round', c.between(2.6, 4), 7) }),
      },
      'bracelet.links': { sub: 'Links', noun: 'Link Bracelet', part: 2, grams: [6, 14] },
    },
  },
  {
    name: 'Bangles',
    letters: 'G',
    designs: 32,
    sizes: BANGLES,
    models: {
      'bangle.plain': { sub: 'Plain', noun: 'Bangle', part: 2, grams: [9, 18] },
      'bangle.pave': {
        sub: 'Diamond bangles',
        noun: 'Bangle',
        part: 3,
        grams: [10, 18],
        stones: (c) => {
          const mm = c.between(1.8, 3);
          // At 2 mm this is 92 / 2.16, rounded to 43 stones.
          return { melee: stone(gem(c, 0.75), 'round', mm, Math.round(92 / (mm * 1.08))) };
        },
      },
      'bangle.twist': { sub: 'Twisted', noun: 'Twisted Bangle', part: 2, grams: [11, 20] },
      'bangle.kada': { sub: 'Kadas', noun: 'Kada', part: 2, grams: [18, 34] },
    },
  },
  {
    name: 'Chains',
    letters: 'C',
    designs: 18,
    sizes: LENGTHS,
    models: {
      'chain.cable': { sub: 'Cable', noun: 'Cable Chain', part: 2, grams: [3, 9] },
      'chain.curb': { sub: 'Curb', noun: 'Curb Chain', part: 2, grams: [8, 24] },
      'chain.rope': { sub: 'Rope', noun: 'Rope Chain', part: 2, grams: [5, 16] },
    },
  },
  {
    name: 'Necklace Sets',
    letters: 'S',
    designs: 22,
    sizes: LENGTHS,
    models: {
      'set.fringe': {
        sub: 'Bridal sets',
        noun: 'Bridal Set',
        part: 2,
        grams: [24, 46],
        // As in the fringe necklace, there are 13 pears, but diamonds are rarer here: about one
        // design in four has them.
        stones: (c) => ({
          side: stone(gem(c, 0.25), 'pear', c.between(5.4, 7), 13),
          melee: small(2, 78),
        }),
      },
      'set.pendant': {
        sub: 'Pendant sets',
        noun: 'Pendant Set',
        part: 2,
        grams: [5, 9],
        stones: (c) => {
          // The centre stands for three equal stones, so the halo of one is multiplied by three
          // below: 6 mm gives 16, and 48 in all.
          const centre = stone(gem(c, 0.25), c.one(CUTS), c.between(5.4, 7.4), 3);
          const around = halo(centre);
          return { centre, melee: { ...around, count: around.count * 3 } };
        },
      },
    },
  },
  {
    name: 'Mangalsutras',
    letters: 'M',
    designs: 14,
    sizes: LENGTHS,
    models: {
      'mangalsutra.halo': {
        sub: 'Classic',
        noun: 'Mangalsutra',
        part: 2,
        grams: [4, 9],
        stones: (c) => {
          const centre = stone('diamond', 'round', c.between(3.4, 5));
          // A centre of 4 mm gets 12 stones of 1.4 mm around it.
          return { centre, melee: halo(centre, 1.4) };
        },
      },
      'mangalsutra.bar': {
        sub: 'Modern',
        noun: 'Bar Mangalsutra',
        part: 1,
        grams: [3, 6],
        stones: (c) => ({ melee: small(c.between(1.8, 2.4), 9) }),
      },
    },
  },
  {
    name: 'Nose Pins',
    letters: 'O',
    designs: 12,
    sizes: [''],
    models: {
      'nose.stone': {
        sub: 'Solitaire',
        noun: 'Nose Pin',
        part: 1,
        grams: [0.2, 0.4],
        stones: (c) => ({ centre: stone(gem(c, 0.7), 'round', c.between(2, 3.2)) }),
      },
      'nose.flower': {
        sub: 'Flowers',
        noun: 'Flower Nose Pin',
        part: 1,
        grams: [0.3, 0.6],
        stones: (c) => ({
          centre: stone(gem(c, 0.4), 'round', 1.8),
          side: small(1.5, 6),
        }),
      },
    },
  },
  {
    name: 'Cufflinks',
    letters: 'F',
    designs: 10,
    sizes: [''],
    models: {
      'cufflink.round': {
        sub: 'Round',
        noun: 'Round Cufflinks',
        part: 1,
        grams: [9, 14],
        // Even forms return no stones, so their title has no gem either.
        stones: (c, form) =>
          form % 2
            ? { centre: stone(c.one<Gem>(['sapphire', 'ruby', 'emerald']), 'round', 6, 2) }
            : {},
      },
      'cufflink.square': {
        sub: 'Square',
        noun: 'Square Cufflinks',
        part: 1,
        grams: [9, 15],
        // Both forms have stones here: a pair of princess cuts for odd ones, 40 small diamonds for
        // even ones.
        stones: (c, form) =>
          form % 2 ? { centre: stone(gem(c, 0.5), 'princess', 4.6, 2) } : { melee: small(1.5, 40) },
      },
    },
  },
];

export const COLLECTIONS = ['Everyday', 'Bridal', 'Aurelia', 'Monsoon', 'Heritage', 'Nocturne'];
/**
 * Each tag is drawn on its own, so a design can have none or several.
 */
const TAGS = ['New', 'Bestseller', 'Gift', 'Festive', 'Made to order', 'Lightweight'];

/**
 * A collection takes the place of the gem: "Bridal" and "Halo Ring" make "Bridal Halo Ring". With
 * neither, the noun stands alone.
 */
const titleOf = (noun: string, stone: Stone | undefined, collection: string) =>
  [collection || (stone && GEMS[stone.gem].name), noun].filter(Boolean).join(' ');

/** Yields a model for each of a category's designs, in proportion to the models' shares. */
function* modelsOf({ models, designs }: Category) {
  const entries = Object.entries(models);
  const whole = entries.reduce((sum, [, { part }]) => sum + part, 0);
  let dealt = 0;
  let edge = 0;
  for (const [name, model] of entries) {
    // Rounding the running edge instead of each share makes the counts add up to `designs`. The
    // rings have shares of 5, 4, 3, 3, 3 and 2 in 20, so for 92 designs the edges round to 23, 41,
    // 55, 69, 83 and 92, which deals 23, 18, 14, 14, 14 and 9.
    edge += (model.part / whole) * designs;
    for (; dealt < Math.round(edge); dealt++) yield [name, model] as const;
  }
}

export function allDesigns(): Design[] {
  // The generator is created inside the function, so each call starts again from the same seed.
  const c = seededRandom(1907);
  return CATEGORIES.flatMap((category) => {
    // The number only rises within a category, by at least 1 for each design, so no code occurs
    // twice there.
    let number = 100 + c.whole(1, 40);
    return [...modelsOf(category)].map(([model, { sub, noun, grams, stones }], index): Design => {
      // The index runs through the category and not the model, so a model can begin at any form:
      // the halo rings start at index 23, which is form 3.
      const form = index % 4;
      // The stones are drawn before the number and the collection. A model without a stones
      // function draws nothing here.
      const { centre, side, melee } = stones?.(c, form) ?? {};
      number += c.whole(1, 9);
      // Each design has a collection, though only about a quarter carry its name in the title.
      const collection = c.one(COLLECTIONS);
      // The fields are evaluated from top to bottom, so tags, weight and title draw in that order;
      // moving one of these lines changes the catalogue. The title names the centre stone's gem if
      // there is one, then the side stones', then that of the small ones.
      return {
        code: `V${category.letters}-${number}`,
        category: category.name,
        sub,
        collection,
        tags: TAGS.filter(() => c.is(0.22)),
        look: { model, centre, side, melee, form },
        grams: c.between(...grams),
        sizes: category.sizes,
        title: titleOf(noun, centre ?? side ?? melee, c.is(0.25) ? collection : ''),
      };
    });
  });
}
