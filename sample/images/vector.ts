export type Vec = readonly [number, number, number];

export const TURN = Math.PI * 2;
export const add = (a: Vec, b: Vec): Vec => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const less = (a: Vec, b: Vec): Vec => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const times = (a: Vec, by: number): Vec => [a[0] * by, a[1] * by, a[2] * by];
export const dot = (a: Vec, b: Vec) => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const cross = (a: Vec, b: Vec): Vec => [
  a[1] * b[2] - a[2] * b[1],
  a[2] * b[0] - a[0] * b[2],
  a[0] * b[1] - a[1] * b[0],
];
export const unit = (a: Vec): Vec => times(a, 1 / (Math.hypot(a[0], a[1], a[2]) || 1));

/** A place and three directions: where something stands and how it is turned. */
export interface Frame {
  at: Vec;
  /** To its right, up out of it, and towards its front. */
  x: Vec;
  y: Vec;
  z: Vec;
}
export const UPRIGHT: Frame = { at: [0, 0, 0], x: [1, 0, 0], y: [0, 1, 0], z: [0, 0, 1] };

/** A point or a direction inside a frame, seen from outside. */
const turned = ({ x, y, z }: Frame, p: Vec): Vec => [
  x[0] * p[0] + y[0] * p[1] + z[0] * p[2],
  x[1] * p[0] + y[1] * p[1] + z[1] * p[2],
  x[2] * p[0] + y[2] * p[1] + z[2] * p[2],
];
export const placed = (frame: Frame, p: Vec): Vec => add(frame.at, turned(frame, p));

/** Converts a frame from the coordinates of another one. */
export const within = (outer: Frame, inner: Frame): Frame => ({
  at: placed(outer, inner.at),
  x: turned(outer, inner.x),
  y: turned(outer, inner.y),
  z: turned(outer, inner.z),
});

/** Stands at a place and looks up along a direction; `front` is kept as nearly as it can be. */
export function standing(at: Vec, up: Vec, front: Vec = [0, 0, 1]): Frame {
  const y = unit(up);
  const aside = cross(y, front);
  const x = unit(Math.hypot(...aside) > 1e-6 ? aside : cross(y, [1, 0, 0.01]));
  return { at, x, y, z: cross(x, y) };
}

/** Turned about the three axes, in degrees: first about z, then x, then y. */
export function spun(x: number, y: number, z: number, at: Vec = [0, 0, 0]): Frame {
  const [cx, cy, cz] = [x, y, z].map((angle) => Math.cos((angle * Math.PI) / 180)) as [
    number,
    number,
    number,
  ];
  const [sx, sy, sz] = [x, y, z].map((angle) => Math.sin((angle * Math.PI) / 180)) as [
    number,
    number,
    number,
  ];
  const turn = ([a, b, c]: Vec): Vec => {
    const [a1, b1] = [a * cz - b * sz, a * sz + b * cz];
    const [b2, c2] = [b1 * cx - c * sx, b1 * sx + c * cx];
    return [a1 * cy + c2 * sy, b2, -a1 * sy + c2 * cy];
  };
  return { at, x: turn([1, 0, 0]), y: turn([0, 1, 0]), z: turn([0, 0, 1]) };
}
