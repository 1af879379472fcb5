/** Computes the visible colours of a text and its background from their layers. */
import type { Layer, PaintedText } from './readTexts';
import { contrastRatio } from '../../src/theme/colour';

/** Red, green and blue, each multiplied by the alpha that follows them. */
type Paint = [number, number, number, number];

const CLEAR: Paint = [0, 0, 0, 0];
const WHITE: Paint = [255, 255, 255, 1];

const faded = (paint: Paint, opacity: number) => paint.map((value) => value * opacity) as Paint;
const sum = (a: Paint, b: Paint) => a.map((value, index) => value + (b[index] ?? 0)) as Paint;
const over = (front: Paint, back: Paint) => sum(front, faded(back, 1 - front[3]));
const hex = ([r, g, b]: Paint) =>
  `#${[r, g, b].map((value) => Math.round(value).toString(16).padStart(2, '0')).join('')}`;

function parse(css: string): Paint {
  if (!css.startsWith('rgb')) throw new Error(`Can't read the colour "${css}".`);
  const [r = 0, g = 0, b = 0, alpha = 1] = (css.match(/[\d.]+/g) ?? []).map(Number);
  return faded([r, g, b, 1], alpha);
}

/** A gradient's colour at `offset` pixels to the right of the text's middle. */
function gradientAt({ css, width, height, at }: Layer & { kind: 'gradient' }, offset: number) {
  const angle = (Number(/([-\d.e]+)deg/.exec(css)?.[1] ?? 180) * Math.PI) / 180;
  const [sin, cos] = [Math.sin(angle), Math.cos(angle)];
  const length = Math.abs(width * sin) + Math.abs(height * cos);
  const place = 0.5 + ((at.x + offset - width / 2) * sin - (at.y - height / 2) * cos) / length;
  const stops = [...css.matchAll(/(rgba?\(.*?\))(?: ([\d.]+)%)?/g)].map(
    ([, colour = '', percent], index, all) => ({
      paint: parse(colour),
      place: percent ? Number(percent) / 100 : index / (all.length - 1),
    }),
  );
  const from = stops.filter((stop) => stop.place <= place).at(-1);
  const to = stops.find((stop) => stop.place > place);
  if (!from || !to) return (from ?? to)?.paint ?? CLEAR;
  const share = (place - from.place) / (to.place - from.place);
  return sum(faded(from.paint, 1 - share), faded(to.paint, share));
}

/** A gradient's name in a fault: the same at every position of the text. */
function endsOf(css: string) {
  const colours = (css.match(/rgba?\(.*?\)/g) ?? []).map((colour) => hex(parse(colour)));
  return `${colours[0]} to ${colours.at(-1)}`;
}

function measureAt({ colour, layers }: PaintedText, offset: number) {
  let pair = [parse(colour), CLEAR] as [Paint, Paint];
  const apply = (change: (paint: Paint) => Paint) => (pair = [change(pair[0]), change(pair[1])]);
  let gradient: string | undefined;
  for (const layer of layers) {
    if (layer.kind === 'gradient' && pair[1][3] < 0.5) gradient = endsOf(layer.css);
    if (layer.kind === 'photo') {
      if (pair[1][3] < 0.9) return null;
    } else if (layer.kind === 'fade') {
      apply((paint) => faded(paint, layer.opacity));
    } else {
      const back = layer.kind === 'colour' ? parse(layer.css) : gradientAt(layer, offset);
      apply((paint) => over(paint, faded(back, layer.opacity)));
    }
  }
  const [ink, background] = [hex(over(pair[0], WHITE)), hex(over(pair[1], WHITE))];
  return { ink, background: gradient ?? background, ratio: contrastRatio(ink, background) };
}

/** The worst of the text's start, middle and end; undefined over a photo. */
export const measure = (text: PaintedText) =>
  [-0.5, 0, 0.5]
    .flatMap((side) => measureAt(text, side * text.width) ?? [])
    .sort((a, b) => a.ratio - b.ratio)[0];
