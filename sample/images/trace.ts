import type { View } from './camera';
import { GEM, sparkle, studio } from './light';
import type { SetStone } from './scene';
import { dot, less, type Vec } from './vector';
import type { Gem } from '../data/geometry';

/** The values of a stone that are the same for all rays of an image. */
interface ReadyStone {
  planes: Float64Array;
  /** Where the camera is, in the stone's own frame and size. */
  eye: Vec;
  /** From the world into the stone, and from the stone to the camera: nine numbers each. */
  inwards: Float64Array;
  outwards: Float64Array;
  gem: Gem;
}

export function ready({ shape, gem, frame, mm }: SetStone, view: View): ReadyStone {
  const axes = [frame.x, frame.y, frame.z];
  const away = less(view.from, frame.at);
  return {
    planes: shape.planes,
    eye: axes.map((axis) => dot(away, axis) / mm) as unknown as Vec,
    inwards: Float64Array.from(axes.flat()),
    outwards: Float64Array.from(
      [view.x, view.y, view.z].flatMap((to) => axes.map((axis) => dot(to, axis))),
    ),
    gem,
  };
}

const BOUNCES = 6;
/** The ray that is being followed: where it is and where it goes. Reused, to avoid allocations. */
const ray = new Float64Array(6);

/** Follows a ray into the stone and from facet to facet, and adds up the light that it finds. */
export function trace(
  stone: ReadyStone,
  facet: number,
  dx: number,
  dy: number,
  dz: number,
  light: Float64Array,
) {
  const { planes, eye, inwards: m } = stone;
  const { bends, swallows } = GEM[stone.gem];
  const diamond = stone.gem === 'diamond';
  let x = m[0]! * dx + m[1]! * dy + m[2]! * dz;
  let y = m[3]! * dx + m[4]! * dy + m[5]! * dz;
  let z = m[6]! * dx + m[7]! * dy + m[8]! * dz;
  let plane = facet * 4;
  let nx = planes[plane]!;
  let ny = planes[plane + 1]!;
  let nz = planes[plane + 2]!;
  let cos = -(x * nx + y * ny + z * nz);
  const reach = (planes[plane + 3]! - eye[0] * nx - eye[1] * ny - eye[2] * nz) / -cos;
  ray[0] = eye[0] + x * reach;
  ray[1] = eye[1] + y * reach;
  ray[2] = eye[2] + z * reach;

  // The facet reflects part of the light. The rest comes from inside the stone.
  const f0 = ((bends - 1) / (bends + 1)) ** 2;
  const mirrored = f0 + (1 - f0) * (1 - Math.max(0, cos)) ** 5;
  light.fill(mirrored * seen(stone, x + 2 * cos * nx, y + 2 * cos * ny, z + 2 * cos * nz, false));
  const inner = Math.sqrt(Math.max(0, 1 - (1 - cos * cos) / (bends * bends)));
  x = x / bends + (cos / bends - inner) * nx;
  y = y / bends + (cos / bends - inner) * ny;
  z = z / bends + (cos / bends - inner) * nz;

  let left = 1 - mirrored;
  let path = 0;
  for (let bounce = 0; bounce < BOUNCES && left > 0.04; bounce++) {
    ray[3] = x;
    ray[4] = y;
    ray[5] = z;
    plane = facetAhead(planes);
    nx = planes[plane]!;
    ny = planes[plane + 1]!;
    nz = planes[plane + 2]!;
    cos = x * nx + y * ny + z * nz;
    const far = Math.max(
      0,
      (planes[plane + 3]! - ray[0]! * nx - ray[1]! * ny - ray[2]! * nz) / cos,
    );
    path += far;
    ray[0]! += x * far;
    ray[1]! += y * far;
    ray[2]! += z * far;
    const escapes = 1 - bends * bends * (1 - cos * cos);
    if (escapes > 0) {
      const kept = f0 + (1 - f0) * (1 - Math.sqrt(escapes)) ** 5;
      const gone = left * (1 - kept);
      let found = 0;
      for (let colour = 0; colour < 3; colour++) {
        // Dispersion: each colour is refracted at a different angle.
        if (diamond || colour === 0) {
          const bent = diamond ? bends * (1 + (colour - 1) * 0.012) : bends;
          const turn = Math.sqrt(Math.max(0, 1 - bent * bent * (1 - cos * cos))) - bent * cos;
          found = seen(
            stone,
            bent * x + turn * nx,
            bent * y + turn * ny,
            bent * z + turn * nz,
            true,
          );
        }
        light[colour]! += gone * found * Math.exp(-swallows[colour]! * path);
      }
      left *= kept;
    }
    x -= 2 * cos * nx;
    y -= 2 * cos * ny;
    z -= 2 * cos * nz;
  }
  // The light that is still inside is spread evenly.
  for (let colour = 0; colour < 3; colour++) {
    light[colour]! += left * 0.45 * Math.exp(-swallows[colour]! * path);
  }
}

/** The facet that the ray meets next. */
function facetAhead(planes: Float64Array) {
  const ox = ray[0]!;
  const oy = ray[1]!;
  const oz = ray[2]!;
  const x = ray[3]!;
  const y = ray[4]!;
  const z = ray[5]!;
  let nearest = Infinity;
  let out = 0;
  for (let plane = 0; plane < planes.length; plane += 4) {
    const nx = planes[plane]!;
    const ny = planes[plane + 1]!;
    const nz = planes[plane + 2]!;
    const towards = x * nx + y * ny + z * nz;
    if (towards <= 1e-9) continue;
    const far = (planes[plane + 3]! - ox * nx - oy * ny - oz * nz) / towards;
    if (far < nearest) {
      nearest = far;
      out = plane;
    }
  }
  return out;
}

/** The brightness in a direction, outside the stone or seen from within. */
function seen({ outwards: m, gem }: ReadyStone, x: number, y: number, z: number, within: boolean) {
  const right = m[0]! * x + m[1]! * y + m[2]! * z;
  const up = m[3]! * x + m[4]! * y + m[5]! * z;
  const near = m[6]! * x + m[7]! * y + m[8]! * z;
  // Light comes in from below too, which only coloured stones show.
  return within ? sparkle(right, up, near, gem === 'diamond' ? 0.1 : 0.5) : studio(right, up, near);
}
