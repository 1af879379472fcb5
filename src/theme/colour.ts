/** Colour maths for #rgb and #rrggbb strings. */

type Channels = [red: number, green: number, blue: number];

/** Invalid hex digits count as 0; anything after the sixth digit is ignored. */
export function channels(colour: string): Channels {
  let digits = colour.replace('#', '');
  if (digits.length === 3) digits = digits.replace(/./g, '$&$&');
  const at = (start: number) => parseInt(digits.slice(start, start + 2), 16) || 0;
  return [at(0), at(2), at(4)];
}

const hex = (values: Channels) =>
  '#' +
  values
    .map((value) => Math.min(255, Math.max(0, Math.round(value))))
    .map((value) => value.toString(16).padStart(2, '0'))
    .join('');

/** `amount` is the weight of the second colour. */
export function mix(first: string, second: string, amount: number): string {
  const [r, g, b] = channels(first);
  const [r2, g2, b2] = channels(second);
  const blend = (from: number, to: number) => from * (1 - amount) + to * amount;
  return hex([blend(r, r2), blend(g, g2), blend(b, b2)]);
}

export const alpha = (colour: string, opacity: number) =>
  `rgba(${channels(colour).join(',')},${opacity})`;

export function darken(colour: string, amount: number): string {
  const [r, g, b] = channels(colour);
  return hex([r * (1 - amount), g * (1 - amount), b * (1 - amount)]);
}

export function lighten(colour: string, amount: number): string {
  const lift = (value: number) => value + (255 - value) * amount;
  const [r, g, b] = channels(colour);
  return hex([lift(r), lift(g), lift(b)]);
}

/** The perceived brightness, from 0 to 1. */
export function luminance(colour: string): number {
  const [r, g, b] = channels(colour);
  return (0.299 * r + 0.587 * g + 0.114 * b) / 255;
}

function relativeLuminance(colour: string): number {
  const linear = (value: number) => {
    const c = value / 255;
    return c <= 0.04045 ? c / 12.92 : ((c + 0.055) / 1.055) ** 2.4;
  };
  const [r, g, b] = channels(colour);
  return 0.2126 * linear(r) + 0.7152 * linear(g) + 0.0722 * linear(b);
}

/** The contrast ratio of WCAG 2, from 1 to 21. Text needs at least 4.5. */
export function contrastRatio(first: string, second: string): number {
  const a = relativeLuminance(first);
  const b = relativeLuminance(second);
  return (Math.max(a, b) + 0.05) / (Math.min(a, b) + 0.05);
}
