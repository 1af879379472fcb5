import { contrastRatio, mix } from './colour';

/** Black or white, whichever contrasts more with the colour; white if it can't be parsed. */
export function readableOn(colour: unknown): '#000' | '#fff' {
  const digits = String(colour ?? '').replace(/^#/, '');
  if (!/^([\da-f]{3}|[\da-f]{6})$/i.test(digits)) return '#fff';
  return contrastRatio(digits, '#000000') > contrastRatio(digits, '#ffffff') ? '#000' : '#fff';
}

/** A cache, because every row of a list needs the same few colours. */
const shades = new Map<string, string>();

/** The colour, or its nearest shade that has a 4.5:1 contrast with the background. */
export function legible(colour: string, background: string): string {
  const key = `${colour} ${background}`;
  const shade = shades.get(key) ?? findShade(colour, background);
  shades.set(key, shade);
  return shade;
}

/** `legible` on a 12 % wash of the colour itself over `base`, and so on `base` too. */
export const legibleOnWash = (colour: string, base: string) =>
  legible(colour, mix(colour, base, 0.88));

function findShade(colour: string, background: string): string {
  const target = readableOn(background) === '#000' ? '#000000' : '#ffffff';
  for (let amount = 0; amount < 1; amount += 0.05) {
    const shade = amount ? mix(colour, target, amount) : colour;
    if (contrastRatio(shade, background) >= 4.5) return shade;
  }
  return target;
}
