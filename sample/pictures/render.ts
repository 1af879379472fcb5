import { GEM, METAL, sparkle, studio } from './light';
import type { Scene, SetStone } from './scene';

export interface Camera {
  /** Degrees above the table. */
  height: number;
  /** What it looks at, and how many millimetres the picture spans there. */
  at: readonly [number, number, number];
  span: number;
}

export interface Backdrop {
  /** The table near the camera and far away, each colour from 0 to 1. */
  near: readonly [number, number, number];
  far: readonly [number, number, number];
  shadow: number;
}

const BOUNCES = 6;
/** How many picture widths away the camera stands: far, as for real photos of small things. */
const DISTANCE = 6;

/**
 * Points the camera at the piece so that it fills this part of the picture. With `turning` it leaves
 * room for every side, so that the piece stays where it is while it turns.
 */
export function framed(
  { points, subject, runsOut }: Scene,
  { height, fill, turning = false }: { height: number; fill: number; turning?: boolean },
): Camera {
  const lift = (height * Math.PI) / 180;
  const [sin, cos] = [Math.sin(lift), Math.cos(lift)];
  const low = [Infinity, Infinity, Infinity];
  const high = [-Infinity, -Infinity, -Infinity];
  const see = (x: number, y: number, z: number) => {
    // To the right, up and towards the camera, as the camera sees it.
    [x, y * cos - z * sin, y * sin + z * cos].forEach((value, axis) => {
      low[axis] = Math.min(low[axis]!, value);
      high[axis] = Math.max(high[axis]!, value);
    });
  };
  const p = points.data;
  for (let index = 0; index < (subject ?? points.length); index += 3) {
    const [x, y, z] = [p[index]!, p[index + 1]!, p[index + 2]!];
    const out = Math.hypot(x, z);
    if (turning) for (const [side, near] of SIDES) see(side * out, y, near * out);
    else see(x, y, z);
  }
  const wide = high[0]! - low[0]!;
  const span = (runsOut ? wide : Math.max(wide, high[1]! - low[1]!)) / fill;
  const [x, middle, near] = low.map((value, axis) => (value + high[axis]!) / 2) as [
    number,
    number,
    number,
  ];
  const up = runsOut ? low[1]! + span * 0.4 : middle;
  return { height, span, at: [x, up * cos + near * sin, near * cos - up * sin] };
}
const SIDES = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
] as const;

/** Draws the scene as rows of red, green and blue bytes. */
export function render(scene: Scene, camera: Camera, backdrop: Backdrop, size: number) {
  const view = viewOf(camera, size);
  const hit = visible(scene, view, size);
  const shade = shadows(scene);
  const picture = new Uint8ClampedArray(size * size * 3);
  const light = new Float64Array(3);
  const tableLight = backdrop.near[1] * 0.72;
  const look = { scene, view, light, shade, backdrop, tableLight };
  const metals = scene.stuffs.map((stuff) => METAL[stuff]);

  for (let row = 0; row < size; row++) {
    for (let column = 0; column < size; column++) {
      const pixel = row * size + column;
      // The ray through this pixel, out of the camera.
      const across = (column + 0.5 - size / 2) / view.scale;
      const up = (size / 2 - row - 0.5) / view.scale;
      let dx = across * view.x[0] + up * view.y[0] - view.z[0];
      let dy = across * view.x[1] + up * view.y[1] - view.z[1];
      let dz = across * view.x[2] + up * view.y[2] - view.z[2];
      const length = Math.sqrt(dx * dx + dy * dy + dz * dz);
      dx /= length;
      dy /= length;
      dz /= length;

      const triangle = hit[pixel]!;
      if (triangle < 0) {
        table(look, dx, dy, dz, row / size);
      } else {
        const kind = scene.triangles[triangle]!;
        if (kind >= 0) metal(look, triangle, metals[kind]!, dx, dy, dz);
        else gem(look, scene.stones[Math.floor((-1 - kind) / 128)]!, (-1 - kind) % 128, dx, dy, dz);
      }
      // A trace of grain keeps soft gradients from falling into bands.
      const grain = ((pixel * 7919) % 101) / 50 - 0.5;
      for (let colour = 0; colour < 3; colour++) {
        picture[pixel * 3 + colour] = developed(light[colour]!) + grain;
      }
    }
  }
  return picture;
}

/** From light to a printed colour: bright places are held back softly. Looked up, not worked out. */
const DEVELOPED = Float32Array.from({ length: 2048 }, (_, index) => {
  const light = index / 512;
  const held = light <= 0.8 ? light : 0.8 + 0.2 * (1 - Math.exp(-(light - 0.8) / 0.28));
  return 255 * held ** (1 / 2.2);
});
const developed = (light: number) => DEVELOPED[Math.min(2047, Math.max(0, (light * 512) | 0))]!;

type Triple = readonly [number, number, number];
interface View {
  from: Triple;
  x: Triple;
  y: Triple;
  z: Triple;
  /** Pixels for one unit across at distance one. */
  scale: number;
}

function viewOf({ height, at, span }: Camera, size: number): View {
  const lift = (height * Math.PI) / 180;
  const z: Triple = [0, Math.sin(lift), Math.cos(lift)];
  const away = span * DISTANCE;
  return {
    from: [at[0], at[1] + z[1] * away, at[2] + z[2] * away],
    x: [1, 0, 0],
    y: [0, Math.cos(lift), -Math.sin(lift)],
    z,
    scale: size * DISTANCE,
  };
}

/** Which triangle each pixel shows; -1 where there is only the table. */
function visible({ points, corners, triangles }: Scene, view: View, size: number) {
  const count = points.length / 3;
  const sx = new Float32Array(count);
  const sy = new Float32Array(count);
  const near = new Float32Array(count);
  const p = points.data;
  for (let index = 0; index < count; index++) {
    const x = p[index * 3]! - view.from[0];
    const y = p[index * 3 + 1]! - view.from[1];
    const z = p[index * 3 + 2]! - view.from[2];
    const away = -(x * view.z[0] + y * view.z[1] + z * view.z[2]);
    near[index] = 1 / away;
    sx[index] = size / 2 + (x * view.scale) / away;
    sy[index] = size / 2 - ((y * view.y[1] + z * view.y[2]) * view.scale) / away;
  }
  const best = new Float32Array(size * size);
  const hit = new Int32Array(size * size).fill(-1);
  const c = corners.data;
  for (let triangle = 0; triangle < triangles.length; triangle++) {
    const [i, j, k] = [c[triangle * 3]!, c[triangle * 3 + 1]!, c[triangle * 3 + 2]!];
    const ax = sx[i]!;
    const ay = sy[i]!;
    const bx = sx[j]!;
    const by = sy[j]!;
    const cx = sx[k]!;
    const cy = sy[k]!;
    const area = (bx - ax) * (cy - ay) - (cx - ax) * (by - ay);
    if (area > -1e-6 && area < 1e-6) continue;
    const left = Math.max(0, Math.ceil(Math.min(ax, bx, cx) - 0.5));
    const right = Math.min(size - 1, Math.floor(Math.max(ax, bx, cx) - 0.5));
    const top = Math.max(0, Math.ceil(Math.min(ay, by, cy) - 0.5));
    const bottom = Math.min(size - 1, Math.floor(Math.max(ay, by, cy) - 0.5));
    const na = near[i]!;
    const nb = (near[j]! - na) / area;
    const nc = (near[k]! - na) / area;
    for (let row = top; row <= bottom; row++) {
      const y = row + 0.5 - ay;
      for (let column = left; column <= right; column++) {
        const x = column + 0.5 - ax;
        const b = x * (cy - ay) - y * (cx - ax);
        const d = y * (bx - ax) - x * (by - ay);
        if (area > 0 ? b < 0 || d < 0 || b + d > area : b > 0 || d > 0 || b + d < area) continue;
        const depth = na + b * nb + d * nc;
        const pixel = row * size + column;
        if (depth > best[pixel]!) {
          best[pixel] = depth;
          hit[pixel] = triangle;
        }
      }
    }
  }
  return hit;
}

interface Look {
  scene: Scene;
  view: View;
  shade: Shade;
  backdrop: Backdrop;
  /** How bright the table looks to a piece that mirrors it. */
  tableLight: number;
  /** Where the shaders leave the colour. */
  light: Float64Array;
}

function metal(
  { scene, view, light, shade, tableLight }: Look,
  triangle: number,
  colour: Triple,
  dx: number,
  dy: number,
  dz: number,
) {
  const c = scene.corners.data;
  const p = scene.points.data;
  const n = scene.normals.data;
  const [i, j, k] = [c[triangle * 3]! * 3, c[triangle * 3 + 1]! * 3, c[triangle * 3 + 2]! * 3];
  // Where the ray meets the triangle, as parts of its corners.
  const ux = p[j]! - p[i]!;
  const uy = p[j + 1]! - p[i + 1]!;
  const uz = p[j + 2]! - p[i + 2]!;
  const vx = p[k]! - p[i]!;
  const vy = p[k + 1]! - p[i + 1]!;
  const vz = p[k + 2]! - p[i + 2]!;
  const qx = dy * vz - dz * vy;
  const qy = dz * vx - dx * vz;
  const qz = dx * vy - dy * vx;
  const det = ux * qx + uy * qy + uz * qz || 1e-12;
  const sx = view.from[0] - p[i]!;
  const sy = view.from[1] - p[i + 1]!;
  const sz = view.from[2] - p[i + 2]!;
  const b = (sx * qx + sy * qy + sz * qz) / det;
  const d = (dx * (sy * uz - sz * uy) + dy * (sz * ux - sx * uz) + dz * (sx * uy - sy * ux)) / det;
  const a = 1 - b - d;
  let nx = a * n[i]! + b * n[j]! + d * n[k]!;
  let ny = a * n[i + 1]! + b * n[j + 1]! + d * n[k + 1]!;
  let nz = a * n[i + 2]! + b * n[j + 2]! + d * n[k + 2]!;
  const length = Math.sqrt(nx * nx + ny * ny + nz * nz) || 1;
  let facing = -(nx * dx + ny * dy + nz * dz) / length;
  const side = facing < 0 ? -1 / length : 1 / length;
  facing = Math.abs(facing);
  nx *= side;
  ny *= side;
  nz *= side;
  const rx = dx + 2 * facing * nx;
  const ry = dy + 2 * facing * ny;
  const rz = dz + 2 * facing * nz;
  const seen = studio(rx, ry * view.y[1] + rz * view.y[2], ry * view.z[1] + rz * view.z[2]);
  // What looks down sees the pale table with its shadows, the less the farther away it lies.
  let bright = seen;
  let warm = 0;
  if (ry < -0.01) {
    const x = a * p[i]! + b * p[j]! + d * p[k]!;
    const y = a * p[i + 1]! + b * p[j + 1]! + d * p[k + 1]!;
    const z = a * p[i + 2]! + b * p[j + 2]! + d * p[k + 2]!;
    const way = -y / ry;
    const near = Math.min(1, -ry * 3);
    const lit = tableLight * (1 - 0.75 * shadowAt(shade, x + rx * way, z + rz * way));
    // Low down, a piece sees itself in itself: darker and of a deeper colour.
    warm = near * Math.exp(-Math.abs(way) / 9);
    bright = seen * (1 - near) + near * lit * (1 - 0.55 * warm);
  }
  const grazing = (1 - facing) ** 5;
  for (let index = 0; index < 3; index++) {
    const back = colour[index]! + (1 - colour[index]!) * grazing;
    light[index] = bright * back * (1 - warm * 0.5 * (1 - colour[index]!));
  }
}

/** Follows the ray into the stone and from facet to facet, until it has found its way out. */
function gem(
  { view, light }: Look,
  stone: SetStone,
  facet: number,
  dx: number,
  dy: number,
  dz: number,
) {
  const { shape, frame, mm } = stone;
  const { bends, swallows } = GEM[stone.gem];
  const planes = shape.planes;
  const { x, y, z, at } = frame;
  // The ray in the stone's own frame, where its length is 1.
  let ox =
    ((view.from[0] - at[0]) * x[0] +
      (view.from[1] - at[1]) * x[1] +
      (view.from[2] - at[2]) * x[2]) /
    mm;
  let oy =
    ((view.from[0] - at[0]) * y[0] +
      (view.from[1] - at[1]) * y[1] +
      (view.from[2] - at[2]) * y[2]) /
    mm;
  let oz =
    ((view.from[0] - at[0]) * z[0] +
      (view.from[1] - at[1]) * z[1] +
      (view.from[2] - at[2]) * z[2]) /
    mm;
  let rx = dx * x[0] + dy * x[1] + dz * x[2];
  let ry = dx * y[0] + dy * y[1] + dz * y[2];
  let rz = dx * z[0] + dy * z[1] + dz * z[2];
  let nx = planes[facet * 4]!;
  let ny = planes[facet * 4 + 1]!;
  let nz = planes[facet * 4 + 2]!;
  let cos = -(rx * nx + ry * ny + rz * nz);
  const reach = (planes[facet * 4 + 3]! - ox * nx - oy * ny - oz * nz) / -cos;
  ox += rx * reach;
  oy += ry * reach;
  oz += rz * reach;

  // Light comes in from below too, which only coloured stones show.
  const floor = stone.gem === 'diamond' ? 0.1 : 0.5;
  const f0 = ((bends - 1) / (bends + 1)) ** 2;
  const mirrored = f0 + (1 - f0) * (1 - Math.max(0, cos)) ** 5;
  const seen = (lx: number, ly: number, lz: number, inside: boolean) => {
    const wx = lx * x[0] + ly * y[0] + lz * z[0];
    const wy = lx * x[1] + ly * y[1] + lz * z[1];
    const wz = lx * x[2] + ly * y[2] + lz * z[2];
    const cy = wy * view.y[1] + wz * view.y[2];
    const cz = wy * view.z[1] + wz * view.z[2];
    return inside ? sparkle(wx, cy, cz, floor) : studio(wx, cy, cz);
  };
  const glance = mirrored * seen(rx + 2 * cos * nx, ry + 2 * cos * ny, rz + 2 * cos * nz, false);
  light[0] = light[1] = light[2] = glance;

  // Into the stone.
  const ratio = 1 / bends;
  const inner = Math.sqrt(Math.max(0, 1 - ratio * ratio * (1 - cos * cos)));
  rx = ratio * rx + (ratio * cos - inner) * nx;
  ry = ratio * ry + (ratio * cos - inner) * ny;
  rz = ratio * rz + (ratio * cos - inner) * nz;
  let left = 1 - mirrored;
  let path = 0;
  for (let bounce = 0; bounce < BOUNCES && left > 0.03; bounce++) {
    let nearest = Infinity;
    let out = 0;
    for (let plane = 0; plane < planes.length; plane += 4) {
      const towards = rx * planes[plane]! + ry * planes[plane + 1]! + rz * planes[plane + 2]!;
      if (towards <= 1e-9) continue;
      const far =
        (planes[plane + 3]! -
          ox * planes[plane]! -
          oy * planes[plane + 1]! -
          oz * planes[plane + 2]!) /
        towards;
      if (far < nearest) {
        nearest = far;
        out = plane;
      }
    }
    nearest = Math.max(0, nearest);
    path += nearest;
    ox += rx * nearest;
    oy += ry * nearest;
    oz += rz * nearest;
    nx = planes[out]!;
    ny = planes[out + 1]!;
    nz = planes[out + 2]!;
    cos = rx * nx + ry * ny + rz * nz;
    const escapes = 1 - bends * bends * (1 - cos * cos);
    if (escapes > 0) {
      const outside = Math.sqrt(escapes);
      const kept = f0 + (1 - f0) * (1 - outside) ** 5;
      const gone = left * (1 - kept);
      // Each colour leaves at an angle of its own: the fire of a diamond.
      for (let colour = 0; colour < 3; colour++) {
        const bent = bends * (1 + (colour - 1) * 0.012);
        const way = Math.sqrt(Math.max(0, 1 - bent * bent * (1 - cos * cos)));
        const lx = bent * rx + (way - bent * cos) * nx;
        const ly = bent * ry + (way - bent * cos) * ny;
        const lz = bent * rz + (way - bent * cos) * nz;
        light[colour]! += gone * seen(lx, ly, lz, true) * Math.exp(-swallows[colour]! * path);
      }
      left *= kept;
    }
    rx -= 2 * cos * nx;
    ry -= 2 * cos * ny;
    rz -= 2 * cos * nz;
  }
  // What is still inside comes out everywhere.
  for (let colour = 0; colour < 3; colour++) {
    light[colour]! += left * 0.45 * Math.exp(-swallows[colour]! * path);
  }
}

interface Shade {
  dark: Float32Array;
  side: number;
  from: readonly [number, number];
  step: number;
}

/** How much light the piece takes from the table: close and sharp below it, wide and soft around. */
function shadows({ points, corners, triangles }: Scene): Shade {
  const side = 256;
  const p = points.data;
  let [low, high, back, front] = [Infinity, -Infinity, Infinity, -Infinity];
  for (let index = 0; index < points.length; index += 3) {
    low = Math.min(low, p[index]!);
    high = Math.max(high, p[index]!);
    back = Math.min(back, p[index + 2]!);
    front = Math.max(front, p[index + 2]!);
  }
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
  const dark = sharp.map((value, index) => 1 - (1 - value * 0.42) * (1 - soft[index]! * 0.5));
  return { dark, side, from, step };
}

function fill(map: Float32Array, side: number, xs: number[], ys: number[]) {
  const [ax, bx, cx] = xs as [number, number, number];
  const [ay, by, cy] = ys as [number, number, number];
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
      if (b >= -0.1 && d >= -0.1 && b + d <= 1.1) map[y * side + x] = 1;
    }
  }
}

/** Three passes of a plain average come close to a real soft shadow. */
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
function shadowAt({ dark, from, step, side }: Shade, placeX: number, placeZ: number) {
  const x = (placeX - from[0]) / step;
  const y = (placeZ - from[1]) / step;
  if (!(x >= 0 && y >= 0 && x < side - 1 && y < side - 1)) return 0;
  const left = x | 0;
  const top = y | 0;
  const fx = x - left;
  const at = top * side + left;
  const upper = dark[at]! * (1 - fx) + dark[at + 1]! * fx;
  const lower = dark[at + side]! * (1 - fx) + dark[at + side + 1]! * fx;
  return upper + (lower - upper) * (y - top);
}

function table(
  { view, light, shade, backdrop }: Look,
  dx: number,
  dy: number,
  dz: number,
  row: number,
) {
  const way = dy < 0 ? -view.from[1] / dy : Infinity;
  const dark = shadowAt(shade, view.from[0] + dx * way, view.from[2] + dz * way) * backdrop.shadow;
  const fall = row * row * (3 - 2 * row);
  for (let index = 0; index < 3; index++) {
    const plain = backdrop.far[index]! * (1 - fall) + backdrop.near[index]! * fall;
    // Shadows on a pale table are warm.
    light[index] = plain * (1 - dark * (1 + 0.06 * index));
  }
}
