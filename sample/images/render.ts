import { viewOf, type Camera, type View } from './camera';
import { METAL, studio } from './light';
import { visible } from './raster';
import type { Scene } from './scene';
import { shadowAt, shadows, type Shade } from './shadow';
import { ready, trace } from './trace';
import type { Vec } from './vector';

export interface Backdrop {
  /** The table near the camera and far away, each colour from 0 to 1. */
  near: readonly [number, number, number];
  far: readonly [number, number, number];
  shadow: number;
}

/** Draws the scene as rows of red, green and blue bytes. */
export function render(scene: Scene, camera: Camera, backdrop: Backdrop, size: number) {
  const view = viewOf(camera, size);
  const hit = visible(scene, view, size);
  const shade = shadows(scene);
  const image = new Uint8ClampedArray(size * size * 3);
  const light = new Float64Array(3);
  const tableLight = backdrop.near[1] * 0.72;
  const look = { scene, view, light, shade, backdrop, tableLight };
  const metals = scene.stuffs.map((stuff) => METAL[stuff]);
  const stones = scene.stones.map((stone) => ready(stone, view));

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
        else trace(stones[(-1 - kind) >> 7]!, (-1 - kind) & 127, dx, dy, dz, light);
      }
      // A little noise prevents banding in gradients.
      const grain = ((pixel * 7919) % 101) / 50 - 0.5;
      for (let colour = 0; colour < 3; colour++) {
        image[pixel * 3 + colour] = developed(light[colour]!) + grain;
      }
    }
  }
  return image;
}

/**
 * Tone mapping, from brightness to colour value. Indexed by the square root of the brightness, for
 * finer steps in dark tones.
 */
const DEVELOPED = Float32Array.from({ length: 2048 }, (_, index) => {
  const light = (index / 1024) ** 2;
  const held = light <= 0.8 ? light : 0.8 + 0.2 * (1 - Math.exp(-(light - 0.8) / 0.28));
  return 255 * held ** (1 / 2.2);
});
const developed = (light: number) =>
  DEVELOPED[Math.min(2047, (Math.sqrt(Math.max(0, light)) * 1024) | 0)]!;

interface Look {
  scene: Scene;
  view: View;
  shade: Shade;
  backdrop: Backdrop;
  /** The brightness of the table in reflections. */
  tableLight: number;
  /** The result of the shaders: red, green and blue. */
  light: Float64Array;
}

function metal(
  { scene, view, light, shade, tableLight }: Look,
  triangle: number,
  colour: Vec,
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
  // Surfaces that face down reflect the table and its shadows, less with distance.
  let bright = seen;
  let warm = 0;
  if (ry < -0.01) {
    const x = a * p[i]! + b * p[j]! + d * p[k]!;
    const y = a * p[i + 1]! + b * p[j + 1]! + d * p[k + 1]!;
    const z = a * p[i + 2]! + b * p[j + 2]! + d * p[k + 2]!;
    const way = -y / ry;
    const near = Math.min(1, -ry * 3);
    const lit = tableLight * (1 - 0.75 * shadowAt(shade, x + rx * way, z + rz * way));
    // Low surfaces reflect the piece itself, which makes them darker and more saturated.
    warm = near * Math.exp(-Math.abs(way) / 9);
    bright = seen * (1 - near) + near * lit * (1 - 0.55 * warm);
  }
  const grazing = (1 - facing) ** 5;
  for (let index = 0; index < 3; index++) {
    const back = colour[index]! + (1 - colour[index]!) * grazing;
    light[index] = bright * back * (1 - warm * 0.5 * (1 - colour[index]!));
  }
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
