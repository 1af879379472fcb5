import type { Scene } from './scene';
import type { Vec } from './vector';

export interface Camera {
  /** Its angle above the table, in degrees. */
  height: number;
  /** What it looks at, and how many millimetres the image spans there. */
  at: Vec;
  span: number;
}

export interface View {
  from: Vec;
  /** To the right, up, and back towards the camera. */
  x: Vec;
  y: Vec;
  z: Vec;
  /** Pixels for one unit across at distance one. */
  scale: number;
}

/** How many image widths away the camera stands: far, as for real photos of small things. */
const DISTANCE = 6;

export function viewOf({ height, at, span }: Camera, size: number): View {
  const lift = (height * Math.PI) / 180;
  const z: Vec = [0, Math.sin(lift), Math.cos(lift)];
  const away = span * DISTANCE;
  return {
    from: [at[0], at[1] + z[1] * away, at[2] + z[2] * away],
    x: [1, 0, 0],
    y: [0, Math.cos(lift), -Math.sin(lift)],
    z,
    scale: size * DISTANCE,
  };
}

interface Framing {
  height: number;
  /** How much of the image the piece fills. */
  fill: number;
  /** Leaves room for every side, so that the piece stays where it is while it turns. */
  turning?: boolean;
  /** For a necklace, which is larger than the image: shows its front and cuts off the top. */
  runsOut?: boolean;
}

/** Points the camera at the piece. */
export function framed(
  { points, subject }: Scene,
  { height, fill, turning, runsOut }: Framing,
): Camera {
  const sin = Math.sin((height * Math.PI) / 180);
  const cos = Math.cos((height * Math.PI) / 180);
  const p = points.data;
  let left = Infinity;
  let right = -Infinity;
  let bottom = Infinity;
  let top = -Infinity;
  let back = Infinity;
  let front = -Infinity;
  for (let index = 0; index < (subject ?? points.length); index += 3) {
    const x = p[index]!;
    const y = p[index + 1]!;
    const z = p[index + 2]!;
    const out = turning ? Math.sqrt(x * x + z * z) : 0;
    left = Math.min(left, turning ? -out : x);
    right = Math.max(right, turning ? out : x);
    bottom = Math.min(bottom, y * cos - (turning ? out : z) * sin);
    top = Math.max(top, y * cos - (turning ? -out : z) * sin);
    back = Math.min(back, y * sin + z * cos);
    front = Math.max(front, y * sin + z * cos);
  }
  const span = Math.max(right - left, runsOut ? 0 : top - bottom) / fill;
  const up = runsOut ? bottom + span * 0.4 : (bottom + top) / 2;
  const near = turning ? 0 : (back + front) / 2;
  return { height, span, at: [(left + right) / 2, up * cos + near * sin, near * cos - up * sin] };
}
