import { add, cross, dot, less, times, TURN, unit, type Vec } from './vector';
import { CUTS, type Cut } from '../data/geometry';

/**
 * A cut stone as the space between its facets. Its length is 1 and its girdle is at height 0. Each
 * facet is a plane: its normal and its distance from the origin.
 */
export interface CutShape {
  /** Four numbers a facet. */
  planes: Float64Array;
  polygons: Vec[][];
  /** From the girdle up to the table, and down to the tip. */
  crown: number;
  depth: number;
}

type Plane = [Vec, number];

/** The outline seen from above, as points round it. */
function outline(cut: Cut): [number, number][] {
  const { width } = CUTS[cut];
  const round = (shape: (angle: number) => [number, number]) =>
    Array.from({ length: 96 }, (_, index) => shape((index / 96) * TURN));
  const bend = (value: number, power: number) => (Math.sign(value) * Math.abs(value) ** power) / 2;
  switch (cut) {
    case 'marquise':
      // Two arcs that meet in points.
      return round((a) => {
        const y = Math.cos(a);
        return [Math.sign(Math.sin(a)) * (width / 2) * (1 - Math.abs(y) ** 1.9), y / 2];
      });
    case 'pear':
      return round((a) => {
        const y = Math.cos(a);
        const taper = y < -0.1 ? 1 : 1 - ((y + 0.1) / 1.1) ** 1.7;
        const full = y < -0.1 ? Math.sqrt(Math.max(0, 1 - ((y + 0.1) / 0.9) ** 2)) : taper;
        return [Math.sign(Math.sin(a)) * (width / 2) * full, y / 2];
      });
    case 'cushion':
      return round((a) => [width * bend(Math.sin(a), 0.66), bend(Math.cos(a), 0.66)]);
    case 'princess':
      return round((a) => [bend(Math.sin(a), 0.06), bend(Math.cos(a), 0.06)]);
    case 'emerald': {
      const [w, l, corner] = [width / 2, 0.5, 0.13];
      const points: [number, number][] = [
        [w - corner, l],
        [w, l - corner],
        [w, corner - l],
        [w - corner, -l],
      ];
      return [...points, ...points.map(([x, y]): [number, number] => [-x, -y])];
    }
    default:
      return round((a) => [(width / 2) * Math.sin(a), Math.cos(a) / 2]);
  }
}

/** The girdle as a closed line of length 1 from tip to tip, walked at an even pace. */
export function girdle(cut: Cut): (u: number) => Vec {
  const points = outline(cut);
  const at = (index: number) => points[index % points.length]!;
  const walked = [0];
  points.forEach(([x, z], index) => {
    const [nx, nz] = at(index + 1);
    walked.push(walked[index]! + Math.hypot(nx - x, nz - z));
  });
  const whole = walked.at(-1)!;
  return (u) => {
    const way = (u - Math.floor(u)) * whole;
    const index = Math.max(0, walked.findIndex((length) => length > way) - 1);
    const part = (way - walked[index]!) / (walked[index + 1]! - walked[index]! || 1);
    const [[x, z], [nx, nz]] = [at(index), at(index + 1)];
    return [x + (nx - x) * part, 0, z + (nz - z) * part];
  };
}

/** How far the outline reaches in a direction. */
const reach = (points: [number, number][], angle: number) =>
  Math.max(...points.map(([x, z]) => x * Math.cos(angle) + z * Math.sin(angle)));

/** The facet that rises from the girdle, at this side, to a smaller outline at this height. */
function rising(girdle: number, inner: number, height: number, angle: number, lift = 0): Plane {
  const run = girdle - inner;
  const length = Math.hypot(height, run);
  const [out, up] = [Math.abs(height) / length, (Math.sign(height) * run) / length];
  const normal: Vec = [Math.cos(angle) * out, up, Math.sin(angle) * out];
  return [normal, girdle * out + lift * Math.abs(up)];
}

function planesOf(cut: Cut, simple: boolean): Plane[] {
  const points = outline(cut);
  const { width } = CUTS[cut];
  const r = (angle: number) => reach(points, angle);
  const [crown, depth] = [0.155 * width ** 0.4, 0.43 * width ** 0.5];
  const edge = 0.012;
  const around = (count: number, shift = 0) =>
    Array.from({ length: count }, (_, index) => ((index + shift) / count) * TURN);
  const planes: Plane[] = [[[0, 1, 0], crown]];

  if (cut === 'emerald') return [...planes, ...stepped(r, edge)];

  const mains = 8;
  for (const angle of around(simple ? 16 : 24, 0.5)) {
    planes.push([[Math.cos(angle), 0, Math.sin(angle)], r(angle)]);
  }
  for (const angle of around(mains)) {
    planes.push(rising(r(angle), r(angle) * 0.54, crown, angle, edge));
    planes.push(rising(r(angle), 0, -depth, angle, edge));
  }
  if (simple) return planes;
  for (const angle of around(mains, 0.5)) {
    // Stars round the table.
    const inner = r(angle) * 0.565;
    const [normal] = rising(1, 0.36, 0.24, angle);
    planes.push([normal, dot(normal, [Math.cos(angle) * inner, crown, Math.sin(angle) * inner])]);
  }
  for (const angle of around(mains * 2, 0.5)) {
    planes.push(rising(r(angle), r(angle) * 0.64, crown, angle, edge));
    // On a square stone they meet in arrows that point to the corners.
    const tip = r(angle) * (cut === 'princess' ? -0.1 : 0.055);
    planes.push(rising(r(angle), tip, -depth, angle, edge));
  }
  return planes;
}

/** Four long sides and four corners, each with steps up to the table and down to the keel. */
const stepped = (reachTo: (angle: number) => number, edge: number) =>
  Array.from({ length: 8 }, (_, index) => (index / 8) * TURN).flatMap((angle): Plane[] => {
    const side = reachTo(angle);
    return [
      [[Math.cos(angle), 0, Math.sin(angle)], side],
      step(angle, side, 58, edge, 1),
      step(angle, side, 45, 0.035, 1),
      step(angle, side, 32, 0.075, 1),
      step(angle, side, 62, edge, -1),
      step(angle, side, 50, 0.05, -1),
      step(angle, side, 38, 0.14, -1),
    ];
  });

/** One step of a step cut: it leaves the side at a height, leaning inwards. */
function step(angle: number, side: number, tilt: number, lift: number, up: 1 | -1): Plane {
  const lean = (tilt * Math.PI) / 180;
  const normal: Vec = [
    Math.cos(angle) * Math.sin(lean),
    up * Math.cos(lean),
    Math.sin(angle) * Math.sin(lean),
  ];
  const inset = side - lift * 0.75;
  return [normal, inset * Math.sin(lean) + lift * Math.cos(lean)];
}

/** The face that a plane has on the stone: a large square, cut down by all the other planes. */
function faceOf([normal, distance]: Plane, planes: Plane[]): Vec[] {
  const side = unit(cross(normal, Math.abs(normal[1]) < 0.9 ? [0, 1, 0] : [1, 0, 0]));
  const other = cross(normal, side);
  const centre = times(normal, distance);
  let face: Vec[] = [
    [1, 1],
    [-1, 1],
    [-1, -1],
    [1, -1],
  ].map(([a, b]) => add(centre, add(times(side, a! * 2), times(other, b! * 2))));
  for (const [against, limit] of planes) {
    if (against === normal) continue;
    const cutFace: Vec[] = [];
    face.forEach((point, index) => {
      const next = face[(index + 1) % face.length]!;
      const [here, there] = [dot(against, point) - limit, dot(against, next) - limit];
      if (here <= 1e-9) cutFace.push(point);
      if (here * there < 0 && Math.abs(here) > 1e-9) {
        cutFace.push(add(point, times(less(next, point), here / (here - there))));
      }
    });
    face = cutFace;
    if (face.length < 3) return [];
  }
  return face;
}

const made = new Map<string, CutShape>();

/** `simple` has fewer facets, for very small stones. */
export function cutShape(cut: Cut, simple = false): CutShape {
  const key = `${cut} ${simple}`;
  const known = made.get(key);
  if (known) return known;
  const all = planesOf(cut, simple);
  const faces = all
    .map((plane) => ({ plane, face: faceOf(plane, all) }))
    .filter(({ face }) => face.length > 2);
  const heights = faces.flatMap(({ face }) => face.map(([, y]) => y));
  const shape: CutShape = {
    planes: Float64Array.from(
      faces.flatMap(({ plane: [normal, distance] }) => [...normal, distance]),
    ),
    polygons: faces.map(({ face }) => face),
    crown: Math.max(...heights),
    depth: -Math.min(...heights),
  };
  made.set(key, shape);
  return shape;
}
