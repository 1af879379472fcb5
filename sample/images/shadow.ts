/*
 * Flattens the piece onto a square map of the table and blurs the result into a darkness for each
 * cell. Triangles are filled into two maps, one for parts close to the table and one for the whole
 * piece, which get a narrow and a wide blur before they are combined. Shading code then reads the
 * finished map by position, through the origin and cell size stored with it.
 */
import type { Scene } from './scene';

export interface Shade {
  dark: Float32Array;
  side: number;
  from: readonly [number, number];
  step: number;
}

/** The shadows of the piece on the table: a sharp one below it and a soft one around it. */
export function shadows({ points, corners, triangles }: Scene): Shade {
  const side = 256;
  const p = points.data;
  let [low, high, back, front] = [Infinity, -Infinity, Infinity, -Infinity];
  // Goes by the list's length, because its buffer is longer and ends in unused zeros.
  for (let index = 0; index < points.length; index += 3) {
    low = Math.min(low, p[index]!);
    high = Math.max(high, p[index]!);
    back = Math.min(back, p[index + 2]!);
    front = Math.max(front, p[index + 2]!);
  }
  // Leaves room for the slanted shadow and the blur: a piece 20 mm wide gets 38 mm, 9 to spare on
  // either side.
  const span = Math.max(high - low, front - back) * 1.7 + 4;
  const step = span / side;
  const from = [(low + high - span) / 2, (back + front - span) / 2] as const;
  const close = new Float32Array(side * side);
  const wide = new Float32Array(side * side);
  const c = corners.data;
  for (let triangle = 0; triangle < triangles.length; triangle++) {
    const at = [0, 1, 2].map((corner) => c[triangle * 3 + corner]! * 3);
    const lift = Math.min(...at.map((index) => p[index + 1]!));
    // The light comes from the upper left, so the shadow falls to the right and to the front.
    const xs = at.map((index) => (p[index]! + p[index + 1]! * 0.28 - from[0]) / step);
    const ys = at.map((index) => (p[index + 2]! + p[index + 1]! * 0.2 - from[1]) / step);
    fill(wide, side, xs, ys);
    if (lift < step * 6) fill(close, side, xs, ys);
  }
  const sharp = blurred(close, side, 2);
  const soft = blurred(wide, side, 11);
  // Multiplying what light remains keeps overlaps from turning black: both shadows in full give 1
  // - 0.58 * 0.5 = 0.71.
  const dark = sharp.map((value, index) => 1 - (1 - value * 0.42) * (1 - soft[index]! * 0.5));
  return { dark, side, from, step };
}

function fill(map: Float32Array, side: number, xs: number[], ys: number[]) {
  const [ax, bx, cx] = xs as [number, number, number];
  const [ay, by, cy] = ys as [number, number, number];
  // A triangle seen edge-on has no area; the tiny value avoids a division by 0.
  const area = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay) || 1e-9;
  for (
    let y = Math.max(0, Math.floor(Math.min(ay, by, cy)));
    y <= Math.min(side - 1, Math.max(ay, by, cy));
    y++
  ) {
    for (
      let x = Math.max(0, Math.floor(Math.min(ax, bx, cx)));
      x <= Math.min(side - 1, Math.max(ax, bx, cx));
      x++
    ) {
      const b = ((x - ax) * (cy - ay) - (y - ay) * (cx - ax)) / area;
      const d = ((y - ay) * (bx - ax) - (x - ax) * (by - ay)) / area;
      // The tolerance of a tenth widens triangles a little, which closes gaps along their seams.
      // Cells are set, not added to, so overlaps don't count twice.
      if (b >= -0.1 && d >= -0.1 && b + d <= 1.1) map[y * side + x] = 1;
    }
  }
}

/** Three box blurs approximate a Gaussian blur. */
function blurred(map: Float32Array, side: number, reach: number) {
  let from = map;
  for (let pass = 0; pass < 3; pass++) {
    for (const [along, across] of [
      [1, side],
      [side, 1],
    ] as const) {
      const to = new Float32Array(side * side);
      for (let line = 0; line < side; line++) {
        let sum = 0;
        // A running sum makes the cost independent of the reach. Starting at -reach fills the
        // window before the first cell is written, and cells outside the map count as 0.
        for (let at = -reach; at < side; at++) {
          const [enter, leave] = [at + reach, at - reach - 1];
          if (enter < side) sum += from[line * across + enter * along]!;
          if (leave >= 0) sum -= from[line * across + leave * along]!;
          if (at >= 0) to[line * across + at * along] = sum / (2 * reach + 1);
        }
      }
      from = to;
    }
  }
  return from;
}

/** How much of the light is missing at a place on the table. */
export function shadowAt({ dark, from, step, side }: Shade, placeX: number, placeZ: number) {
  const x = (placeX - from[0]) / step;
  const y = (placeZ - from[1]) / step;
  // Written as a negation so that NaN also ends here, as do the infinite places of rays that never
  // meet the table. The last row and column are excluded because the blend below reads one cell
  // further.
  if (!(x >= 0 && y >= 0 && x < side - 1 && y < side - 1)) return 0;
  const left = x | 0;
  const top = y | 0;
  const fx = x - left;
  const at = top * side + left;
  const upper = dark[at]! * (1 - fx) + dark[at + 1]! * fx;
  const lower = dark[at + side]! * (1 - fx) + dark[at + side + 1]! * fx;
  return upper + (lower - upper) * (y - top);
}
