/*
 * Builds pendants, necklaces, chains and sets from shared parts, lying on the table, where a
 * smaller z is higher up on the wearer. Long pieces follow a line from `drape`, which `evenly`
 * paces so that equal steps of `u` cover equal lengths, and `lengthOf` helps to tell how much fits
 * on it. Pendants with a loop build their body first and finish with `bail`, which also hangs the
 * chain. That order matters, because `framed` fits the camera only to the points added before
 * `scene.subject` was set.
 */
import type { Look, Stone } from '../data/look';
import { cutShape } from './cuts';
import {
  ball,
  chain,
  circle,
  clawed,
  collared,
  halo,
  heart,
  plate,
  row,
  wire,
  type Path,
} from './parts';
import { blossom, roundHalo } from './rings';
import type { Scene, Stuff } from './scene';
import {
  add,
  less,
  placed,
  spun,
  standing,
  times,
  TURN,
  unit,
  within,
  type Frame,
  type Vec,
} from './vector';

/** What hangs lies flat on the table here; away from the camera is up. */
const UP: Vec = [0, 1, 0];

/** A chain that comes in from above on both sides and carries something in its middle. */
function hung(scene: Scene, metal: Stuff, lowest: number, frame: Frame, height = 0.7) {
  // Whatever is added from here on may run out of the picture, as the camera ignores it. `??=`
  // keeps the earliest mark, so a later call cannot bring a chain back into the framing.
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
    // The path has already gone through `frame`, so no frame is passed along; doing both would
    // place the chain twice.
    chain(scene, metal, path, 36, { link: 1.5, thick: 0.3 });
  }
}

/** The loop that a pendant hangs by; `top` is where the pendant ends. */
function bail(scene: Scene, metal: Stuff, top: number, frame: Frame) {
  // The loop spans z from `top` - 2.35 to `top` + 0.15, so it dips slightly into the pendant,
  // while the chain starting at `top` - 1.5 passes through it.
  const loop: Path = (u) => [
    Math.sin(u * TURN) * 0.28,
    0.6 + Math.cos(u * TURN) * 0.9,
    top - 1.1 + Math.sin(u * TURN) * 1.25,
  ];
  wire(scene, metal, loop, 0.36, { ring: true, steps: 26, sides: 9 }, frame);
  // Comes after the wire, so that the loop still counts when the camera is framed.
  hung(scene, metal, top - 1.5, frame);
}

const lying = (turn = 0, lift = 0) => spun(0, turn, 0, [0, lift, 0]);
const tipUp = ({ cut }: Stone) => (cut === 'pear' ? 180 : 0);

export function solitairePendant(scene: Scene, { metal, centre }: Look, frame: Frame) {
  const stone = centre!;
  // The stone's depth is given per millimetre of size. At a depth of 0.45, a 6 mm stone is raised
  // 2.7 + 0.3 = 3 mm, which keeps its lowest point just above the table.
  const deep = cutShape(stone.cut).depth * stone.mm + 0.3;
  clawed(scene, metal, stone, within(frame, lying(tipUp(stone), deep)), deep);
  bail(scene, metal, -stone.mm / 2 - 0.4, frame);
}

export function haloPendant(scene: Scene, { metal, centre, melee }: Look, frame: Frame) {
  const stone = { ...centre!, count: 1 };
  const deep = cutShape(stone.cut).depth * stone.mm + 0.3;
  const top = within(frame, lying(tipUp(stone), deep));
  clawed(scene, metal, stone, top, deep);
  halo(scene, metal, stone, melee!.mm, roundHalo(stone, melee!.mm), top);
  // Half the stone, one row of small stones and a margin: 5 mm with 1.2 mm round it ends at -2.5 -
  // 1.2 - 0.7 = -4.4.
  bail(scene, metal, -stone.mm / 2 - melee!.mm - 0.7, frame);
}

export function heartPendant(scene: Scene, { metal, melee, form }: Look, frame: Frame) {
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
    const path: Path = (u) => add(edge(u), [0, 0.9 + melee.mm * 0.5, 0]);
    // The number of stones follows from the outline, not from `melee.count`. A size of 13 with 1.3
    // mm stones gives 39.26 / 1.43, rounded to 27.
    const long = Math.round((size * 3.02) / (melee.mm * 1.1));
    row(scene, metal, melee, long, { path: evenly(path, true), up: () => UP, ring: true }, frame);
  } else {
    plate(scene, metal, edge, 1.6, within(frame, lying(0, 0.9)), form === 0 ? 1.5 : 0.5);
  }
  bail(scene, metal, -size * 0.36, frame);
}

/** The same line, walked at an even pace. */
export function evenly(path: Path, ring = false, steps = 400): Path {
  // Adds up the length walked after each step, once, when the path is made. Every later call looks
  // up its distance in this table and interpolates, so a larger `steps` costs time on each call
  // too.
  const walked = [0];
  for (let step = 1; step <= steps; step++) {
    const way = less(path(step / steps), path((step - 1) / steps));
    walked.push(walked[step - 1]! + Math.hypot(...way));
  }
  const whole = walked[steps]!;
  return (u) => {
    // A ring wraps round, so -0.25 means 0.75, while an open line stands still beyond its ends.
    const far = (ring ? u - Math.floor(u) : Math.min(1, Math.max(0, u))) * whole;
    // At distance 0 the search finds entry 0, which has no entry before it, so the first step is
    // used instead.
    const step = Math.max(
      1,
      walked.findIndex((length) => length >= far),
    );
    // How far into the step the distance lies: 50 between entries of 49.8 and 50.2 gives 0.5. A
    // step of no length would divide by zero, hence the 1.
    const part = (far - walked[step - 1]!) / (walked[step]! - walked[step - 1]! || 1);
    return path((step - 1 + part) / steps);
  };
}

export function flowerPendant(scene: Scene, look: Look, frame: Frame) {
  blossom(scene, look.metal, look, within(frame, lying(0, look.side!.mm * 0.6)));
  bail(scene, look.metal, -look.side!.mm * 1.35 - 1.9, frame);
}

export function barPendant(scene: Scene, { metal, melee, form }: Look, frame: Frame) {
  const small = melee!;
  const long = small.count * small.mm * 1.12;
  const upright = form % 2 === 1;
  // The bar is modelled along z, so a quarter turn lays it crosswise.
  const bar = within(frame, lying(upright ? 0 : 90, 0.9));
  const end: Path = (u) => [
    Math.cos(u * TURN) * (small.mm * 0.66),
    0,
    Math.sin(u * TURN) * (small.mm * 0.66) + (Math.sin(u * TURN) * long) / 2.1,
  ];
  plate(scene, metal, end, 1.5, bar, 0.1);
  const path: Path = (u) => [0, 0.72, (u - 0.5) * long];
  row(scene, metal, small, small.count, { path, up: () => UP }, bar);
  if (upright) bail(scene, metal, -long / 2 - 0.8, frame);
  else {
    // A crosswise bar has no loop, so the mark that `hung` would set is set here, before the two
    // chains leave from its ends.
    scene.subject ??= scene.points.length;
    for (const hand of [-1, 1]) {
      const start: Vec = [(hand * long) / 2 + hand * 0.6, 0.7, 0];
      const away: Path = (u) => placed(frame, add(start, [hand * u * 15, 0, -u * 24 - u * u * 8]));
      chain(scene, metal, away, 34, { link: 1.5, thick: 0.3 });
    }
  }
}

/** A coin with a star of cuts round a stone, or a plain rim. */
export function disc(scene: Scene, { metal, centre, form }: Look, frame: Frame) {
  // `form` must be 0 to 3, as anything else has no radius.
  const radius = [8, 7, 9, 6.5][form]!;
  const coin = within(frame, lying(0, 0.8));
  scene.surface(
    metal,
    { rows: 44, columns: 200, tube: true },
    (u, v) => {
      const angle = v * TURN;
      // Odd forms get 16 broad rays, even ones 48 fine rays of half the depth.
      const rays = form % 2 ? Math.abs(Math.sin(angle * 8)) : Math.abs(Math.sin(angle * 24)) * 0.5;
      // The cuts fade to nothing both at the centre and at 0.84 of the radius, so the surface
      // meets the raised rim without a step.
      const field = u < 0.84 ? -0.34 * rays * Math.min(1, u * 2.4) * (0.84 - u) : 0;
      const rim = 0.34 * Math.exp(-(((u - 0.93) / 0.05) ** 2));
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

/** The front of a necklace: half an oval whose ends go on, away from the camera. */
function drape(wide: number, deep: number): Path {
  // The share of each half that bends. Up to 0.62 of the way out it is a quarter of an oval; the
  // rest runs on almost straight. With a width of 58 that tail is 0.38 * 58 * 1.3, or about 28.7
  // mm. The two parts move at different speeds, which is why the line goes through `evenly`.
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
const draped =
  (frame: Frame, path: Path): Path =>
  (u) =>
    placed(frame, path(u));
/**
 * Measured as 100 straight pieces, so a curve comes out very slightly short.
 */
export const lengthOf = (path: Path) => {
  let length = 0;
  for (let step = 0; step < 100; step++)
    length += Math.hypot(...less(path((step + 1) / 100), path(step / 100)));
  return length;
};

export function tennisNecklace(scene: Scene, { metal, melee }: Look, frame: Frame) {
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
  // Rounded down, so the stones never have to squeeze: a 100 mm line takes 43 stones of 2 mm.
  // `stone.count` plays no part.
  const count = Math.floor(lengthOf(line) / (stone.mm * 1.16));
  const lift = stone.mm * 0.5;
  // An open line is used from 0.001 to 0.999, just inside the ends, beyond which a line from
  // `evenly` no longer moves.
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

export function stationNecklace(scene: Scene, { metal, side }: Look, frame: Frame) {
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
    // Half a step in from each end. An odd count puts one stone exactly in the middle: with 7,
    // index 3 gives 0.5.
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

export function riviera(scene: Scene, { metal, centre, melee }: Look, frame: Frame) {
  const line = drape(60, 46);
  const whole = lengthOf(line);
  // The stones grow towards the middle.
  let walked = centre!.mm * 0.04;
  // Full size in the middle, falling to 0.38 of it at the ends.
  const sizeAt = (far: number) => centre!.mm * (1 - 0.62 * Math.min(1, far / (whole / 2)) ** 0.8);
  for (let far = 0; far < whole / 2;) {
    const mm = sizeAt(far);
    // The middle stone is set once; both hands would put two in the same place.
    for (const hand of far === 0 ? [1] : [-1, 1]) {
      const u = 0.5 + (hand * far) / whole;
      const way = less(line(u + 1e-3), line(u - 1e-3));
      const out = unit([way[2], 0, -way[0]]);
      const at = add(line(u), [0, mm * 0.46, 0]);
      clawed(scene, metal, { ...centre!, mm, count: 1 }, within(frame, standing(at, UP, out)));
    }
    // About half of this stone and half of the next, plus a small gap: two of 5 mm lie 5.42 mm
    // apart. Ovals are set closer together.
    far += (mm + sizeAt(far + mm)) * (centre!.cut === 'oval' ? 0.39 : 0.53) + 0.12;
    walked = far;
  }
  if (walked && melee)
    wire(scene, metal, (u) => add(line(u), [0, 0.5, 0]), 0.5, { steps: 90 }, frame);
}

export function fringe(scene: Scene, { metal, side, melee }: Look, frame: Frame) {
  const line = drape(62, 42);
  stonesAlong(scene, metal, melee!, line, frame);
  const drop = side!;
  for (let index = 0; index < drop.count; index++) {
    // The drops take up the middle 66% of the line. With 9 of them the outermost sit near 0.21 and
    // 0.79.
    const u = 0.5 + ((index - (drop.count - 1) / 2) / drop.count) * 0.66;
    const way = less(line(u + 1e-3), line(u - 1e-3));
    const out = unit([-way[2], 0, way[0]]);
    const centred = 1 - Math.abs(u - 0.5) * 1.5;
    const mm = drop.mm * (0.62 + 0.5 * centred);
    // Of the two directions square to the line, this picks the one towards the camera, so that the
    // drops hang down on both sides.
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
export function plainChain(scene: Scene, { metal, model, form }: Look, frame: Frame) {
  const line = drape(62, 44);
  const size = [1, 0.8, 1.25, 0.65][form]!;
  // Only the three models in `CHAINS` work here; another one would fail on the next line.
  const kind = CHAINS[model as keyof typeof CHAINS];
  const links = { ...kind, link: kind.link * size, thick: kind.thick * size };
  const length = lengthOf(line) * (model === 'chain.rope' ? 2.3 : 1);
  chain(
    scene,
    metal,
    draped(frame, (u) => add(line(u), [0, links.link * 0.36, 0])),
    length,
    links,
  );
}

export function bridalSet(scene: Scene, look: Look, frame: Frame) {
  fringe(scene, look, frame);
  const drop = { ...look.side!, mm: look.side!.mm * 1.15, count: 1 };
  for (const hand of [-1, 1]) {
    const ear = within(frame, spun(0, hand * 6, 0, [hand * 8, 0, -24]));
    clawed(scene, look.metal, drop, within(ear, spun(0, 180, 0, [0, drop.mm * 0.45, 0])));
    const top: Stone = { gem: look.melee!.gem, cut: 'round', mm: 3, count: 1 };
    // The top stone's own radius of 1.5 and a gap of 0.6 make up the 2.1, counted from the end of
    // the drop.
    clawed(scene, look.metal, top, within(ear, spun(0, 0, 0, [0, 1.5, -drop.mm * 0.5 - 2.1])));
  }
}

export function pendantSet(scene: Scene, look: Look, frame: Frame) {
  const stone = { ...look.centre!, count: 1 };
  const deep = cutShape(stone.cut).depth * stone.mm * 0.7 + 0.3;
  const less30 = { ...stone, mm: stone.mm * 0.72 };
  for (const hand of [-1, 1]) {
    const ear = within(
      frame,
      spun(0, tipUp(stone) + hand * 8, 0, [
        hand * (stone.mm * 1.35 + 2.4),
        deep,
        stone.mm * 0.7 + 4,
      ]),
    );
    clawed(scene, look.metal, less30, ear, deep);
    halo(scene, look.metal, less30, look.melee!.mm, roundHalo(less30, look.melee!.mm), ear);
  }
  // Last, because its loop and chain set `scene.subject`; earrings added afterwards would be left
  // out of the framing.
  haloPendant(scene, look, frame);
}

/** Black beads on a thread, with gold ones between, in two lines that meet at the pendant. */
export function mangalsutra(scene: Scene, look: Look, frame: Frame) {
  const { metal, centre, melee, model } = look;
  const bar = model === 'mangalsutra.bar';
  const small = melee!;
  const long = bar ? small.count * small.mm * 1.12 : centre!.mm + small.mm * 2.6;
  if (bar) barOf(scene, metal, small, long, frame);
  else {
    const deep = centre!.mm * 0.45 + 0.3;
    const top = within(frame, lying(0, deep));
    clawed(scene, metal, centre!, top, deep);
    halo(scene, metal, centre!, small.mm, roundHalo(centre!, small.mm), top);
    for (const hand of [-1, 0, 1]) {
      const at = placed(frame, [hand * 2.6, 0.9, long / 2 + 1.5 - Math.abs(hand) * 0.7]);
      ball(scene, metal, at, 0.9, 10);
    }
  }
  scene.subject ??= scene.points.length;
  // A bar hangs from one line on each side, a halo from two, the second of them narrower.
  const tops = bar ? [1] : [1, 0.72];
  for (const hand of [-1, 1]) {
    for (const size of tops) {
      const line = evenly((u) => [
        hand * (long / 2 + u * 17 * size + 0.2),
        0.85,
        -u * 30 - u * u * 6 * size - (bar ? 0 : long * 0.2) + (1 - size) * 6,
      ]);
      const count = Math.floor(lengthOf(line) / 1.75);
      for (let index = 0; index < count; index++) {
        // Every sixth bead is gold: indexes 5, 11, 17 and so on.
        const gold = index % 6 === 5;
        ball(
          scene,
          gold ? metal : 'black',
          placed(frame, line((index + 0.5) / count)),
          gold ? 0.95 : 0.84,
          8,
        );
      }
    }
  }
}

function barOf(scene: Scene, metal: Stuff, small: Stone, long: number, frame: Frame) {
  const bar = within(frame, lying(90, 0.9));
  const edge: Path = (u) =>
    add(circle(small.mm * 0.66)(u), [0, 0, (Math.sin(u * TURN) * long) / 2.1]);
  plate(scene, metal, edge, 1.5, bar, 0.1);
  row(
    scene,
    metal,
    small,
    small.count,
    { path: (u) => [0, 0.72, (u - 0.5) * long], up: () => UP },
    bar,
  );
}
