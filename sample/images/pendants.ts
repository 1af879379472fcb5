/*
 * Lays pendants flat on the table and adds the chains or beads that carry them. A builder lifts
 * its piece to rest on the table, draws it, and then calls bail, or adds chains or threads of its
 * own at both ends. The order matters: scene.subject is set to the number of points present when
 * the first chain or thread begins, so the piece itself must be drawn before that. Negative z
 * leads away from the camera, which is why the values passed as the pendant's top are negative.
 */
import { cutShape } from './cuts';
import { ball, chain, clawed, collared, halo, plate, row, wire } from './parts';
import { circle, evenly, heart, lengthOf, type Path } from './paths';
import { blossom, roundHalo } from './rings';
import type { Scene, Stuff } from './scene';
import { add, placed, spun, TURN, within, type Frame, type Vec } from './vector';
import type { Geometry, Stone } from '../data/geometry';

/** What hangs lies flat on the table here; away from the camera is up. */
const UP: Vec = [0, 1, 0];

/** A chain that comes in from above on both sides and carries something in its middle. */
function hung(scene: Scene, metal: Stuff, lowest: number, frame: Frame, height = 0.7) {
  // Only the first call sets the mark; later ones leave it alone. Whatever is drawn before it
  // counts below the mark, the chain above it.
  scene.subject ??= scene.points.length;
  for (const hand of [-1, 1]) {
    const path: Path = (u) => {
      const t = u * 34;
      return placed(frame, [
        hand * (0.3 + t * 0.5 + Math.sin(t * 0.12) * 0.8),
        height,
        lowest - t * 0.86,
      ]);
    };
    chain(scene, metal, path, 36, { link: 1.5, thick: 0.3 });
  }
}

/** The loop that a pendant hangs by; `top` is where the pendant ends. */
function bail(scene: Scene, metal: Stuff, top: number, frame: Frame) {
  // The loop reaches from 0.15 inside the pendant's end to 2.35 beyond it, and from 0.3 below to
  // 1.5 above the frame's floor. The chain's lowest point, at top - 1.5 and height 0.7, therefore
  // passes through its opening.
  const loop: Path = (u) => [
    Math.sin(u * TURN) * 0.28,
    0.6 + Math.cos(u * TURN) * 0.9,
    top - 1.1 + Math.sin(u * TURN) * 1.25,
  ];
  wire(scene, metal, loop, 0.36, { ring: true, steps: 26, sides: 9 }, frame);
  hung(scene, metal, top - 1.5, frame);
}

const lying = (turn = 0, lift = 0) => spun(0, turn, 0, [0, lift, 0]);
const tipUp = ({ cut }: Stone) => (cut === 'pear' ? 180 : 0);

export function solitairePendant(scene: Scene, { metal, centre }: Geometry, frame: Frame) {
  const stone = centre!;
  // The same number lifts the girdle and sets how far the claws go down, so their feet end at
  // height 0. Change one without the other and the stone floats or sinks.
  const deep = cutShape(stone.cut).depth * stone.mm + 0.3;
  clawed(scene, metal, stone, within(frame, lying(tipUp(stone), deep)), deep);
  bail(scene, metal, -stone.mm / 2 - 0.4, frame);
}

export function haloPendant(scene: Scene, { metal, centre, melee }: Geometry, frame: Frame) {
  const stone = { ...centre!, count: 1 };
  const deep = cutShape(stone.cut).depth * stone.mm + 0.3;
  const top = within(frame, lying(tipUp(stone), deep));
  clawed(scene, metal, stone, top, deep);
  halo(scene, metal, stone, melee!.mm, roundHalo(stone, melee!.mm), top);
  bail(scene, metal, -stone.mm / 2 - melee!.mm - 0.7, frame);
}

export function heartPendant(scene: Scene, { metal, melee, form }: Geometry, frame: Frame) {
  const size = form < 2 ? 13 : 10;
  const edge = heart(size);
  if (melee) {
    wire(
      scene,
      metal,
      (u) => add(edge(u), [0, 0.9, 0]),
      melee.mm * 0.56,
      { ring: true, steps: 120 },
      frame,
    );
    // The heart's own parameter slows to a stop at the notch and the point, where stones would
    // crowd together; evenly spaces them by distance.
    const path: Path = (u) => add(edge(u), [0, 0.9 + melee.mm * 0.5, 0]);
    // The outline is taken as 3.02 times the size. Size 13 with stones of 1.3 gives 39.26 / 1.43,
    // rounded to 27 stones.
    const long = Math.round((size * 3.02) / (melee.mm * 1.1));
    row(scene, metal, melee, long, { path: evenly(path, true), up: () => UP, ring: true }, frame);
  } else {
    plate(scene, metal, edge, 1.6, within(frame, lying(0, 0.9)), form === 0 ? 1.5 : 0.5);
  }
  bail(scene, metal, -size * 0.36, frame);
}

export function flowerPendant(scene: Scene, look: Geometry, frame: Frame) {
  blossom(scene, look.metal, look, within(frame, lying(0, look.side!.mm * 0.6)));
  bail(scene, look.metal, -look.side!.mm * 1.35 - 1.9, frame);
}

const barLength = ({ count, mm }: Stone) => count * mm * 1.12;

/** Stones in a row on a slim bar. */
function bar(scene: Scene, metal: Stuff, small: Stone, frame: Frame) {
  const long = barLength(small);
  // A circle stretched along z, so the bar is lengthwise until the caller turns it. Seven stones
  // of 1.5 need 11.76, and the plate reaches about 6.6 each way, past the stones' 5.88.
  const edge: Path = (u) =>
    add(circle(small.mm * 0.66)(u), [0, 0, (Math.sin(u * TURN) * long) / 2.1]);
  plate(scene, metal, edge, 1.5, frame, 0.1);
  const path: Path = (u) => [0, 0.72, (u - 0.5) * long];
  row(scene, metal, small, small.count, { path, up: () => UP }, frame);
}

export function barPendant(scene: Scene, { metal, melee, form }: Geometry, frame: Frame) {
  const long = barLength(melee!);
  // Odd forms stand lengthwise and hang from one bail. Even forms lie across, with a chain
  // starting 0.6 beyond each end of the stones.
  const upright = form % 2 === 1;
  bar(scene, metal, melee!, within(frame, lying(upright ? 0 : 90, 0.9)));
  if (upright) return bail(scene, metal, -long / 2 - 0.8, frame);
  scene.subject ??= scene.points.length;
  for (const hand of [-1, 1]) {
    const start: Vec = [(hand * long) / 2 + hand * 0.6, 0.7, 0];
    const away: Path = (u) => placed(frame, add(start, [hand * u * 15, 0, -u * 24 - u * u * 8]));
    chain(scene, metal, away, 34, { link: 1.5, thick: 0.3 });
  }
}

/** A coin with a star of cuts round a stone, or a plain rim. */
export function disc(scene: Scene, { metal, centre, form }: Geometry, frame: Frame) {
  const radius = [8, 7, 9, 6.5][form]!;
  const coin = within(frame, lying(0, 0.8));
  scene.surface(
    metal,
    { rows: 44, columns: 200, tube: true },
    (u, v) => {
      const angle = v * TURN;
      // Odd forms get 16 broad rays, even ones 48 fine rays at half the depth.
      const rays = form % 2 ? Math.abs(Math.sin(angle * 8)) : Math.abs(Math.sin(angle * 24)) * 0.5;
      // The cuts fade out towards the centre and end at 0.84 of the radius, leaving the rim
      // smooth. At u 0.42 a full ray gives about -0.144, doubled below, so the surface drops from
      // 0.5 to about 0.21.
      const field = u < 0.84 ? -0.34 * rays * Math.min(1, u * 2.4) * (0.84 - u) : 0;
      const rim = 0.34 * Math.exp(-(((u - 0.93) / 0.05) ** 2));
      // The last 3.5% of the radius curves down by 0.9 to form the coin's edge.
      const edge = u > 0.965 ? -0.9 * ((u - 0.965) / 0.035) ** 2 : 0;
      return [
        Math.sin(angle) * radius * u,
        0.5 + field * 2 + rim + edge,
        Math.cos(angle) * radius * u,
      ];
    },
    coin,
  );
  collared(scene, metal, centre!, within(coin, lying(0, 0.95)), 0.3);
  bail(scene, metal, -radius, frame);
}

/** A pendant between the earrings that go with it. */
export function pendantSet(scene: Scene, look: Geometry, frame: Frame) {
  const stone = { ...look.centre!, count: 1 };
  // Used both as lift and as claw depth, so the smaller stones also stand with their claws on the
  // table.
  const deep = cutShape(stone.cut).depth * stone.mm * 0.7 + 0.3;
  const smaller = { ...stone, mm: stone.mm * 0.72 };
  for (const hand of [-1, 1]) {
    const ear = within(
      frame,
      spun(0, tipUp(stone) + hand * 8, 0, [
        hand * (stone.mm * 1.35 + 2.4),
        deep,
        stone.mm * 0.7 + 4,
      ]),
    );
    clawed(scene, look.metal, smaller, ear, deep);
    halo(scene, look.metal, smaller, look.melee!.mm, roundHalo(smaller, look.melee!.mm), ear);
  }
  // This comes last because it starts the chain: the earrings must already be in the scene when
  // the mark is set.
  haloPendant(scene, look, frame);
}

export function mangalsutra(scene: Scene, look: Geometry, frame: Frame) {
  const { metal, centre, melee, model } = look;
  if (model === 'mangalsutra.bar') {
    bar(scene, metal, melee!, within(frame, lying(90, 0.9)));
    return beads(scene, metal, barLength(melee!) / 2, [1], frame);
  }
  const stone = centre!;
  const top = within(frame, lying(0, stone.mm * 0.45 + 0.3));
  // Half the pendant's width including its halo; the balls and the threads are placed from it.
  const half = stone.mm / 2 + melee!.mm * 1.3;
  clawed(scene, metal, stone, top);
  halo(scene, metal, stone, melee!.mm, roundHalo(stone, melee!.mm), top);
  for (const hand of [-1, 0, 1]) {
    ball(scene, metal, placed(frame, [hand * 2.6, 0.9, half + 1.5 - Math.abs(hand) * 0.7]), 0.9);
  }
  beads(scene, metal, half, [1, 0.72], frame);
}

/** Black beads with gold ones between, on threads that go up from both ends of the pendant. */
function beads(scene: Scene, metal: Stuff, half: number, threads: number[], frame: Frame) {
  scene.subject ??= scene.points.length;
  for (const hand of [-1, 1]) {
    for (const wide of threads) {
      // With two threads, the narrower one begins nearer the camera, so they leave the pendant
      // apart. For half 5 they start at z -2 and -0.32.
      const start = threads.length > 1 ? -half * 0.4 + (1 - wide) * 6 : 0;
      const line = evenly((u) => [
        hand * (half + u * 17 * wide + 0.2),
        0.85,
        start - u * 30 - u * u * 6 * wide,
      ]);
      // Beads get at least 1.75 of room each. Black ones are 1.68 across and just clear one
      // another, while a gold one may touch its neighbours.
      const count = Math.floor(lengthOf(line) / 1.75);
      for (let index = 0; index < count; index++) {
        // Five black beads, then a gold one, counted from the pendant upwards on each thread.
        const gold = index % 6 === 5;
        const at = placed(frame, line((index + 0.5) / count));
        ball(scene, gold ? metal : 'black', at, gold ? 0.95 : 0.84, 8);
      }
    }
  }
}
