/** A piece's shape. Its images and weights are computed from this. */
export type Metal = 'YG' | 'WG' | 'PG' | 'PT';

export type Cut = 'round' | 'oval' | 'pear' | 'marquise' | 'emerald' | 'princess' | 'cushion';

export const GEMS = {
  diamond: { name: 'Diamond', perCarat: 0 },
  ruby: { name: 'Ruby', perCarat: 1100 },
  sapphire: { name: 'Sapphire', perCarat: 900 },
  emerald: { name: 'Emerald', perCarat: 1200 },
  tanzanite: { name: 'Tanzanite', perCarat: 420 },
  aquamarine: { name: 'Aquamarine', perCarat: 260 },
  amethyst: { name: 'Amethyst', perCarat: 45 },
  citrine: { name: 'Citrine', perCarat: 35 },
  tourmaline: { name: 'Pink Tourmaline', perCarat: 310 },
  garnet: { name: 'Garnet', perCarat: 60 },
} as const;
export type Gem = keyof typeof GEMS;

export interface Stone {
  gem: Gem;
  cut: Cut;
  /** Length in millimetres. */
  mm: number;
  count: number;
}

export interface Geometry {
  model: string;
  metal: Metal;
  /** The main stone. */
  centre?: Stone;
  /** The stones beside the main one. */
  side?: Stone;
  /** The small ones that cover the metal. */
  melee?: Stone;
  /** Small differences between designs of one model: from 0 to 3. */
  form: number;
}

/** Each cut's width relative to its length, and its weight relative to a round stone. */
export const CUTS: Record<Cut, { name: string; width: number; weight: number }> = {
  round: { name: 'Round', width: 1, weight: 1 },
  oval: { name: 'Oval', width: 0.72, weight: 0.74 },
  pear: { name: 'Pear', width: 0.66, weight: 0.6 },
  marquise: { name: 'Marquise', width: 0.5, weight: 0.46 },
  emerald: { name: 'Emerald', width: 0.72, weight: 0.92 },
  princess: { name: 'Princess', width: 1, weight: 1.28 },
  cushion: { name: 'Cushion', width: 0.94, weight: 1.12 },
};

/** A round diamond of 6.5 mm weighs one carat. */
export const caratsOf = ({ cut, mm, count }: Stone) => count * 0.00364 * mm ** 3 * CUTS[cut].weight;
