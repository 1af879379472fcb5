/*
 * Projects the scene's points into the image once, then lets each triangle compete for the pixels
 * it covers. A buffer of inverse distances decides which triangle is nearest. The result holds
 * indices into scene.triangles, from which the renderer picks its shading.
 */
import type { View } from './camera';
import type { Scene } from './scene';

/** The triangle that is visible at each pixel; -1 for the table. */
export function visible({ points, corners, triangles }: Scene, view: View, size: number) {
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
    // The inverse of the distance changes linearly across the image, so it can be interpolated
    // below; the distance itself can't.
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
    // Pixels count by their centres: corners from 3.2 to 6.4 give columns 3 to 5, with centres at
    // 3.5 to 5.5.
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
        // The area's sign follows the winding, so the tests flip with it and both windings are
        // drawn.
        if (area > 0 ? b < 0 || d < 0 || b + d > area : b > 0 || d > 0 || b + d < area) continue;
        const depth = na + b * nb + d * nc;
        const pixel = row * size + column;
        // The buffer starts at 0, so places behind the camera, with a negative inverse, lose. At
        // equal depth the earlier triangle stays.
        if (depth > best[pixel]!) {
          best[pixel] = depth;
          hit[pixel] = triangle;
        }
      }
    }
  }
  return hit;
}
