import { cutShape, girdle } from './cuts';
import { along, type Path } from './paths';
import type { Scene, Stuff } from './scene';
import {
  add,
  cross,
  less,
  placed,
  standing,
  times,
  TURN,
  unit,
  UPRIGHT,
  within,
  type Frame,
  type Vec,
} from './vector';
import type { Cut, Gem, Stone } from '../data/geometry';

interface Wire {
  ring?: boolean;
  steps?: number;
  sides?: number;
}

/** A round wire that follows a path. */
export function wire(
  scene: Scene,
  stuff: Stuff,
  path: Path,
  radius: number | ((u: number) => number),
  { ring = false, steps = 48, sides = 10 }: Wire = {},
  frame: Frame = UPRIGHT,
) {
  const frames = along(path, steps, ring);
  const thick = typeof radius === 'number' ? () => radius : radius;
  scene.surface(
    stuff,
    { rows: steps, columns: sides, ring, tube: true },
    (u, v) => {
      const r = thick(u);
      const here = frames[Math.round(u * steps) % frames.length]!;
      return placed(here, [Math.cos(v * TURN) * r, 0, Math.sin(v * TURN) * r]);
    },
    frame,
  );
}

export function ball(scene: Scene, stuff: Stuff, at: Vec, radius: number, fine = 10) {
  scene.surface(stuff, { rows: fine, columns: (fine * 1.6) | 0, tube: true }, (u, v) => {
    const [up, out] = [Math.cos(u * Math.PI) * radius, Math.sin(u * Math.PI) * radius];
    return add(at, [out * Math.cos(v * TURN), up, out * Math.sin(v * TURN)]);
  });
}

interface Shank {
  /** Inner radius. */
  radius: number;
  /** Across the finger, and through the metal. */
  width: number;
  thick: number;
  /** 2 is round, 4 has soft edges, 8 is nearly square. */
  edge?: number;
  /** How much narrower the band is at the top. */
  taper?: number;
  /** How much of the circle is left open at the top, between two rounded ends. */
  open?: number;
  /** Anything that happens to the surface: how far out, by the angle and across. */
  relief?: (turn: number, across: number) => number;
  fine?: number;
}

/** A band round the z axis; its top is where y is greatest. */
export function band(
  scene: Scene,
  stuff: Stuff,
  { radius, width, thick, edge = 2.6, taper = 0, open = 0, relief, fine = 132 }: Shank,
  frame: Frame = UPRIGHT,
) {
  const bend = (value: number) => Math.sign(value) * Math.abs(value) ** (2 / edge);
  scene.surface(
    stuff,
    { rows: fine, columns: relief ? 56 : 26, ring: !open, tube: true },
    (u, v) => {
      const angle = (open / 2 + u * (1 - open)) * TURN;
      const fromEnd = Math.min(1, Math.min(u, 1 - u) / 0.02);
      const full = open ? Math.sqrt(Math.max(0.002, 1 - (1 - fromEnd) ** 2)) : 1;
      const top = (1 + Math.cos(angle)) / 2;
      const slim = 1 - taper * top ** 1.5;
      const out = bend(Math.cos(v * TURN)) * full;
      const across = bend(Math.sin(v * TURN)) * full;
      const raised = relief && out > 0 ? relief(u, across) * out : 0;
      const r = radius + thick / 2 + (out * thick) / 2 + raised;
      return [r * Math.sin(angle), r * Math.cos(angle), (across * width * slim) / 2];
    },
    frame,
  );
}

/** A claw that leans over a stone's edge: from its foot, past the girdle, to a rounded tip. */
function claw(scene: Scene, stuff: Stuff, foot: Vec, edge: Vec, over: Vec, thick: number) {
  const path: Path = (u) => {
    const t = Math.min(1, Math.max(0, u));
    const [a, b, c] = [(1 - t) ** 2, 2 * t * (1 - t), t * t];
    return add(add(times(foot, a), times(edge, b)), times(over, c));
  };
  wire(
    scene,
    stuff,
    path,
    (u) => thick * (u > 0.8 ? Math.sqrt(Math.max(0.002, 1 - ((u - 0.8) / 0.2) ** 2)) : 0.92),
    { steps: 16, sides: 9 },
  );
}

const CLAWS: Record<Cut, number[]> = {
  round: [1, 3, 5, 7, 9, 11].map((twelfth) => twelfth / 12),
  oval: [0.1, 0.4, 0.6, 0.9],
  cushion: [0.125, 0.375, 0.625, 0.875],
  princess: [0.125, 0.375, 0.625, 0.875],
  emerald: [0.029, 0.324, 0.529, 0.824],
  pear: [0.005, 0.34, 0.66],
  marquise: [0.005, 0.5],
};

/** A stone in an open setting of claws and two rails; the frame is where its girdle lies. */
export function clawed(
  scene: Scene,
  stuff: Stuff,
  { gem, cut, mm }: Stone,
  frame: Frame,
  deep?: number,
) {
  scene.stone(gem, cut, mm, frame);
  const edge = girdle(cut);
  const shape = cutShape(cut);
  const depth = deep ?? shape.depth * mm + 0.25;
  const thick = 0.24 + mm * 0.028;
  const claws = mm < 3.4 ? [0.125, 0.375, 0.625, 0.875] : CLAWS[cut];
  for (const u of claws) {
    const out = times(edge(u), mm);
    const away = unit(out);
    const at = (part: number, height: number, shift = 0) =>
      placed(frame, add(add(times(out, part), times(away, shift)), [0, height, 0]));
    const tip = shape.crown * mm * 0.72;
    claw(
      scene,
      stuff,
      at(0.42, -depth),
      at(1.08, -mm * 0.03, thick * 1.1),
      at(0.86, tip + thick * 0.3),
      thick,
    );
  }
  for (const [part, height] of [
    [0.84, -depth * 0.36],
    [0.56, -depth * 0.78],
  ] as const) {
    const rail: Path = (u) => add(times(edge(u), mm * part), [0, height, 0]);
    wire(scene, stuff, rail, thick * 0.62, { ring: true, steps: 44, sides: 7 }, frame);
  }
}

/** A stone in a smooth collar. */
export function collared(
  scene: Scene,
  stuff: Stuff,
  { gem, cut, mm }: Stone,
  frame: Frame,
  wall = 0.32,
) {
  scene.stone(gem, cut, mm, frame);
  const edge = girdle(cut);
  const [crown, depth] = [mm * 0.055, mm * 0.42];
  // Up the outside, over the rounded rim and down to the stone.
  const profile: [number, number][] = [
    [-wall * 0.6, -depth],
    [wall * 0.9, -depth],
    [wall, -depth * 0.3],
    [wall * 0.95, crown * 0.5],
    [wall * 0.6, crown + 0.1],
    [wall * 0.1, crown + 0.12],
    [-wall * 0.25, crown * 0.75],
  ];
  scene.surface(
    stuff,
    { rows: 56, columns: profile.length - 1, ring: true },
    (u, v) => {
      const point = times(edge(u), mm);
      const [shift, height] = profile[Math.round(v * (profile.length - 1))]!;
      return add(add(point, times(unit(point), shift)), [0, height, 0]);
    },
    frame,
  );
}

export interface Row {
  path: Path;
  /** Where the stones look, at each place. */
  up: (u: number) => Vec;
  ring?: boolean;
}

/** Small stones in a row with a bead of metal on either side between them. */
export function row(
  scene: Scene,
  stuff: Stuff,
  { gem, cut, mm }: { gem: Gem; cut: Cut; mm: number },
  count: number,
  { path, up, ring = false }: Row,
  frame: Frame = UPRIGHT,
) {
  for (let index = 0; index < count; index++) {
    const u = ring ? index / count : (index + 0.5) / count;
    const next = ring ? (index + 0.5) / count : (index + 1) / count;
    const way = less(path(u + 1e-3), path(u - 1e-3));
    scene.stone(gem, cut, mm, within(frame, standing(path(u), up(u), way)));
    if (!ring && index === count - 1) break;
    const between = standing(path(next), up(next), less(path(next + 1e-3), path(next - 1e-3)));
    for (const side of [-1, 1]) {
      const bead = placed(between, [side * mm * 0.36, mm * 0.05, 0]);
      ball(scene, stuff, placed(frame, bead), mm * 0.13, 5);
    }
  }
}

/** A ring of small stones round a larger one, on a ledge of metal. */
export function halo(
  scene: Scene,
  stuff: Stuff,
  centre: Stone,
  mm: number,
  count: number,
  frame: Frame,
  gem: Gem = 'diamond',
) {
  const edge = girdle(centre.cut);
  const grown =
    (by: number, height: number): Path =>
    (u) => {
      const point = times(edge(u), centre.mm);
      return add(add(point, times(unit(point), by)), [0, height, 0]);
    };
  const away = mm * 0.62 + 0.18;
  const height = mm * 0.02;
  wire(
    scene,
    stuff,
    grown(away, height - mm * 0.42),
    mm * 0.53,
    { ring: true, steps: 72, sides: 12 },
    frame,
  );
  row(
    scene,
    stuff,
    { gem, cut: 'round', mm },
    count,
    { path: grown(away, height), up: () => [0, 1, 0], ring: true },
    frame,
  );
}

/** A chain of links along a path, each turned a quarter against the last. */
export function chain(
  scene: Scene,
  stuff: Stuff,
  path: Path,
  length: number,
  {
    link = 2.2,
    thick = 0.32,
    wide = 0.62,
    turn = 90,
    flat = false,
  }: { link?: number; thick?: number; wide?: number; turn?: number; flat?: boolean } = {},
) {
  const count = Math.max(2, Math.round(length / (link * 0.78)));
  const frames = along(path, count, false);
  frames.forEach((frame, index) => {
    const angle = ((flat ? turn : index * turn) * Math.PI) / 180;
    const [c, s] = [Math.cos(angle), Math.sin(angle)];
    const x = add(times(frame.x, c), times(frame.z, s));
    const leaning: Frame = { ...frame, x, z: cross(x, frame.y) };
    const loop: Path = (u) => [
      (Math.cos(u * TURN) * link * wide) / 2,
      (Math.sin(u * TURN) * link) / 2,
      0,
    ];
    wire(scene, stuff, loop, thick / 2, { ring: true, steps: 14, sides: 6 }, leaning);
  });
}

/** A plate with soft edges and a slight dome, from an outline that is walked once round. */
export function plate(
  scene: Scene,
  stuff: Stuff,
  outline: Path,
  thick: number,
  frame: Frame,
  dome = 0.25,
) {
  scene.surface(
    stuff,
    { rows: 96, columns: 22, ring: true },
    (u, v) => {
      const edge = outline(u);
      // From the middle of the front, over the rim, to the middle of the back.
      const front = v < 0.5;
      const part = 1 - Math.abs(v - 0.5) * 2;
      const out = Math.min(1, part * 1.08) ** 0.8;
      const height = (Math.sqrt(Math.max(0, 1 - out ** 7)) * thick) / 2;
      const arch = dome * (1 - out ** 2);
      return add(times(edge, out), [0, front ? height + arch : -height, 0]);
    },
    frame,
  );
}
