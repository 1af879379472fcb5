import { contrastRatio, mix } from './colour';

/** Black or white, whichever reads better on a colour; white where the colour can't be read. */
export function readableOn(colour: unknown): '#000' | '#fff' {
  const digits = String(colour ?? '').replace(/^#/, '');
  if (!/^([\da-f]{3}|[\da-f]{6})$/i.test(digits)) return '#fff';
  return contrastRatio(digits, '#000000') > contrastRatio(digits, '#ffffff') ? '#000' : '#fff';
}

/** The colour itself where it reads as text on this ground, else the nearest shade that does. */
export function legible(colour: string, ground: string): string {
  const away = readableOn(ground) === '#000' ? '#000000' : '#ffffff';
  for (let share = 0; share < 1; share += 0.05) {
    const shade = share ? mix(colour, away, share) : colour;
    if (contrastRatio(shade, ground) >= 4.5) return shade;
  }
  return away;
}
