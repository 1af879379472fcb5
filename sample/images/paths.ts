/*
 * Works with curves given as functions of u: it repaces them, measures them and sets frames along
 * them. Both evenly and lengthOf add up short chords, so their distances are close approximations.
 * Tangents in along come from points 0.001 to either side, so a path must also give sensible
 * values just outside 0 to 1.
 */
import { cross, dot, less, times, TURN, unit, type Frame, type Vec } from './vector';

/** A line through space, from 0 to 1. */
export type Path = (u: number) => Vec;

/** The same line, walked at an even pace. */
export function evenly(path: Path, ring = false, steps = 400): Path {
  const walked = [0];
  for (let step = 1; step <= steps; step++) {
    const way = less(path(step / steps), path((step - 1) / steps));
    walked.push(walked[step - 1]! + Math.hypot(...way));
  }
  const whole = walked[steps]!;
  return (u) => {
    const far = (ring ? u - Math.floor(u) : Math.min(1, Math.max(0, u))) * whole;
    // The first entry is 0, so u = 0 would find index 0 and have no segment before it. With
    // distances 0, 1, 3 and u 0.5, far is 1.5, step 2 and part 0.25.
    const step = Math.max(
      1,
      walked.findIndex((length) => length >= far),
    );
    const part = (far - walked[step - 1]!) / (walked[step]! - walked[step - 1]! || 1);
    return path((step - 1 + part) / steps);
  };
}

export const lengthOf = (path: Path) => {
  let length = 0;
  for (let step = 0; step < 100; step++)
    length += Math.hypot(...less(path((step + 1) / 100), path(step / 100)));
  return length;
};

/** Frames along a path, each looking up along it and turned as little as the bends allow. */
export function along(path: Path, steps: number, ring: boolean): Frame[] {
  const way = (u: number) => unit(less(path(u + 1e-3), path(u - 1e-3)));
  // A line that is nearly vertical needs another helper axis, or the cross product would shrink
  // towards zero.
  let side: Vec = cross(way(0), Math.abs(way(0)[1]) < 0.8 ? [0, 1, 0] : [0, 0, 1]);
  return Array.from({ length: ring ? steps : steps + 1 }, (_, step) => {
    const u = step / steps;
    const y = way(u);
    // Each side is the previous one with its part along the new direction removed, so the order of
    // steps matters.
    side = unit(less(side, times(y, dot(side, y))));
    return { at: path(u), x: side, y, z: cross(side, y) };
  });
}

export const heart =
  (size: number): Path =>
  (u) => {
    // The notch is at u 0 and the point at u 0.5, towards the camera; the width equals size.
    const a = u * TURN;
    const x = 16 * Math.sin(a) ** 3;
    const z = 13 * Math.cos(a) - 5 * Math.cos(2 * a) - 2 * Math.cos(3 * a) - Math.cos(4 * a);
    return [(x * size) / 32, 0, (-(z + 2.5) * size) / 32];
  };
export const circle =
  (radius: number): Path =>
  (u) => [Math.cos(u * TURN) * radius, 0, Math.sin(u * TURN) * radius];
