import type { Stuff } from './scene';
import type { Gem } from '../data/geometry';

type Colour = readonly [number, number, number];

/** The reflectance of polished metal, by colour. */
export const METAL: Record<Stuff, Colour> = {
  YG: [1.0, 0.71, 0.29],
  PG: [0.99, 0.63, 0.44],
  WG: [0.86, 0.85, 0.82],
  PT: [0.78, 0.785, 0.79],
  black: [0.05, 0.05, 0.055],
};

/** A stone's refractive index, and its absorption by colour over its own length. */
export const GEM: Record<Gem, { bends: number; swallows: Colour }> = {
  diamond: { bends: 2.42, swallows: [0.02, 0.015, 0.01] },
  ruby: { bends: 1.77, swallows: [0.25, 3.6, 2.7] },
  sapphire: { bends: 1.77, swallows: [3.1, 1.9, 0.25] },
  emerald: { bends: 1.6, swallows: [4.6, 0.95, 2.7] },
  tanzanite: { bends: 1.7, swallows: [1.5, 1.9, 0.2] },
  aquamarine: { bends: 1.6, swallows: [0.95, 0.22, 0.12] },
  amethyst: { bends: 1.6, swallows: [0.9, 2.3, 0.45] },
  citrine: { bends: 1.6, swallows: [0.08, 0.7, 2.9] },
  tourmaline: { bends: 1.64, swallows: [0.1, 1.7, 0.8] },
  garnet: { bends: 1.76, swallows: [0.7, 4.2, 3.8] },
};

const soft = (low: number, high: number, value: number) => {
  const t = Math.min(1, Math.max(0, (value - low) / (high - low)));
  return t * t * (3 - 2 * t);
};

/**
 * The studio's brightness in a direction, as seen from the piece: x is right, y up, z towards the
 * camera. The contrast between large soft lights and dark areas makes metal look real.
 */
export function studio(x: number, y: number, z: number): number {
  // A dim room, darkest where the camera stands.
  let light = 0.3 + 0.24 * soft(-0.5, 0.9, y) - 0.2 * soft(0.6, 0.95, z);
  // A large box above and to the left, a tall strip to the right, a narrow one far left.
  const box = soft(0.22, 0.46, y) * soft(-0.98, -0.8, x) * soft(0.38, 0.1, x) * soft(-0.6, -0.3, z);
  const strip = soft(0.54, 0.68, x) * soft(0.98, 0.88, x) * soft(-0.5, -0.2, y);
  light += 1.9 * box + 1.55 * strip + 0.8 * soft(-0.84, -0.93, x) * soft(-0.5, -0.2, y);
  light += 0.42 * soft(-0.12, -0.4, y) * soft(-0.98, -0.6, y);
  // Black cards beside the lights give the edges their line.
  light *= 1 - 0.82 * soft(0.34, 0.42, x) * soft(0.6, 0.5, x) * soft(-0.75, -0.3, y);
  return light * (1 - 0.7 * soft(-0.2, 0.02, y) * soft(0.24, 0.08, y));
}

/** The same for stones, with many small lamps that make them sparkle. */
export function sparkle(x: number, y: number, z: number, floor: number): number {
  const lamps =
    Math.sin(x * 8 + 1.3) * Math.sin(y * 9 + 0.4) + Math.sin(z * 10 + 2.1 + x * 4) * 0.6;
  const room = floor + (1.45 - floor) * soft(-0.5, 0.3, y) * soft(0.995, 0.9, z);
  return room + 3.4 * soft(0.55, 0.95, lamps) * soft(-0.3, 0.15, y);
}
