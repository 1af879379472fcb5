/*
 * Builds necklaces out of metal and stones on a flat line whose middle lies at the origin and
 * whose ends run away from the camera. A builder takes its sizes from the Geometry, gets a line
 * from drape and hands it to a helper that spaces stones or links along it. That line is evenly
 * paced, so equal steps of u are equal distances, and the spacing sums here rely on this. Nothing
 * is returned: the shapes go into the scene, placed through the frame.
 */
import { chain, clawed, collared, row, wire } from './parts';
import { evenly, lengthOf, type Path } from './paths';
import type { Scene, Stuff } from './scene';
import {
  add,
  less,
  placed,
  spun,
  standing,
  times,
  unit,
  within,
  type Frame,
  type Vec,
} from './vector';
import type { Geometry, Stone } from '../data/geometry';

/** Necklaces lie flat on the table. */
const UP: Vec = [0, 1, 0];

/** The front of a necklace: half an oval whose ends go on, away from the camera. */
function drape(wide: number, deep: number): Path {
  // The oval takes the inner 62% of the way to each end; beyond it the line runs back, drifting
  // out slightly. With wide 58 and deep 44 the middle is at z 0, the oval ends at x 29, z -44, and
  // the tip lies near x 30.7, z -72.7.
  const bend = 0.62;
  return evenly((u) => {
    const side = Math.sign(u - 0.5);
    const far = Math.abs(u - 0.5) * 2;
    const angle = (Math.min(1, far / bend) * Math.PI) / 2;
    const on = Math.max(0, far - bend) * wide * 1.3;
    return [
      side * ((Math.sin(angle) * wide) / 2 + on * 0.06),
      0,
      Math.cos(angle) * deep - deep - on,
    ];
  });
}
/**
 * The chain helper takes no frame, so its path must be placed in the frame beforehand.
 */
const draped =
  (frame: Frame, path: Path): Path =>
  (u) =>
    placed(frame, path(u));

export function tennisNecklace(scene: Scene, { metal, melee }: Geometry, frame: Frame) {
  const line = drape(58, 44);
  stonesAlong(scene, metal, melee!, line, frame);
}

/** Stones in small settings of their own, side by side along a line on the table. */
export function stonesAlong(
  scene: Scene,
  metal: Stuff,
  stone: Stone,
  line: Path,
  frame: Frame,
  up: (u: number) => Vec = () => UP,
  ring = false,
) {
  const count = Math.floor(lengthOf(line) / (stone.mm * 1.16));
  const lift = stone.mm * 0.5;
  // An open line is squeezed to 0.001–0.999, so that the tangent probes 0.001 to either side stay
  // on it. A ring keeps u as it is, so its line must also answer just outside 0 to 1.
  const path: Path = (u) => add(line(ring ? u : u * 0.998 + 0.001), times(up(u), lift));
  wire(
    scene,
    metal,
    (u) => add(path(u), times(up(u), -stone.mm * 0.34)),
    stone.mm * 0.4,
    { ring, steps: count * 2, sides: 9 },
    frame,
  );
  row(scene, metal, stone, count, { path, up, ring }, frame);
}

export function stationNecklace(scene: Scene, { metal, side }: Geometry, frame: Frame) {
  const line = drape(54, 42);
  stations(scene, metal, side!, line, frame, 7);
}

export function stations(
  scene: Scene,
  metal: Stuff,
  stone: Stone,
  line: Path,
  frame: Frame,
  count: number,
) {
  const raised: Path = (u) => add(line(u), [0, 0.7, 0]);
  chain(scene, metal, draped(frame, raised), lengthOf(line), { link: 1.8, thick: 0.34 });
  for (let index = 0; index < count; index++) {
    // Seven stones sit at 1/14, 3/14 and so on, which puts the fourth exactly in the middle.
    const u = (index + 0.5) / count;
    const way = less(line(u + 1e-3), line(u - 1e-3));
    collared(
      scene,
      metal,
      stone,
      within(frame, standing(add(line(u), [0, stone.mm * 0.44, 0]), UP, way)),
      0.34,
    );
  }
}

/** Stones that grow towards the middle. */
export function riviera(scene: Scene, { metal, centre }: Geometry, frame: Frame) {
  const stone = centre!;
  const line = drape(60, 46);
  const whole = lengthOf(line);
  // Full size in the middle, falling to 38% at either end.
  const sizeAt = (far: number) => stone.mm * (1 - 0.62 * Math.min(1, far / (whole / 2)) ** 0.8);
  const apart = stone.cut === 'oval' ? 0.39 : 0.53;
  wire(scene, metal, (u) => add(line(u), [0, 0.5, 0]), 0.5, { steps: 90 }, frame);
  // Each step is a share of this stone's size plus an estimate of the next one's. Two round stones
  // of 6 would lie 12 * 0.53 + 0.12 = 6.48 apart.
  for (
    let far = 0;
    far < whole / 2;
    far += (sizeAt(far) + sizeAt(far + sizeAt(far))) * apart + 0.12
  ) {
    const mm = sizeAt(far);
    // The middle stone is set once; the others come in mirrored pairs.
    for (const hand of far === 0 ? [1] : [-1, 1]) {
      const u = 0.5 + (hand * far) / whole;
      const way = less(line(u + 1e-3), line(u - 1e-3));
      const place = standing(add(line(u), [0, mm * 0.46, 0]), UP, unit([way[2], 0, -way[0]]));
      clawed(scene, metal, { ...stone, mm, count: 1 }, within(frame, place));
    }
  }
}

export function fringe(scene: Scene, { metal, side, melee }: Geometry, frame: Frame) {
  const line = drape(62, 42);
  stonesAlong(scene, metal, melee!, line, frame);
  const drop = side!;
  for (let index = 0; index < drop.count; index++) {
    // Eleven drops run from u 0.2 to 0.8, and their size goes from about 0.9 of the given one at
    // the ends to 1.12 in the middle.
    const u = 0.5 + ((index - (drop.count - 1) / 2) / drop.count) * 0.66;
    const way = less(line(u + 1e-3), line(u - 1e-3));
    const out = unit([-way[2], 0, way[0]]);
    const centred = 1 - Math.abs(u - 0.5) * 1.5;
    const mm = drop.mm * (0.62 + 0.5 * centred);
    // Of the two normals to the line, the one towards the camera puts the drop outside the
    // necklace.
    const away = out[2] > 0 ? out : times(out, -1);
    const at = add(add(line(u), times(away, melee!.mm * 0.8 + mm * 0.56)), [0, mm * 0.42, 0]);
    clawed(
      scene,
      metal,
      { ...drop, mm, count: 1 },
      within(frame, standing(at, UP, times(away, -1))),
    );
  }
}

const CHAINS = {
  'chain.cable': { link: 3.4, thick: 0.75, wide: 0.66 },
  'chain.curb': { link: 5.4, thick: 1.35, wide: 0.72, turn: 28, flat: true },
  'chain.rope': { link: 3.4, thick: 0.9, wide: 0.9, turn: 52 },
};
export function plainChain(scene: Scene, { metal, model, form }: Geometry, frame: Frame) {
  const line = drape(62, 44);
  // The form must be 0 to 3. Width is not scaled here, because it is a share of the link's length.
  const size = [1, 0.8, 1.25, 0.65][form]!;
  const kind = CHAINS[model as keyof typeof CHAINS];
  const links = { ...kind, link: kind.link * size, thick: kind.thick * size };
  // The chain helper derives its link count from this length, so 2.3 packs that many times more
  // links onto the same line.
  const length = lengthOf(line) * (model === 'chain.rope' ? 2.3 : 1);
  chain(
    scene,
    metal,
    draped(frame, (u) => add(line(u), [0, links.link * 0.36, 0])),
    length,
    links,
  );
}

export function bridalSet(scene: Scene, look: Geometry, frame: Frame) {
  fringe(scene, look, frame);
  const drop = { ...look.side!, mm: look.side!.mm * 1.15, count: 1 };
  for (const hand of [-1, 1]) {
    const ear = within(frame, spun(0, hand * 6, 0, [hand * 8, 0, -24]));
    clawed(scene, look.metal, drop, within(ear, spun(0, 180, 0, [0, drop.mm * 0.45, 0])));
    const top: Stone = { gem: look.melee!.gem, cut: 'round', mm: 3, count: 1 };
    clawed(scene, look.metal, top, within(ear, spun(0, 0, 0, [0, 1.5, -drop.mm * 0.5 - 2.1])));
  }
}
