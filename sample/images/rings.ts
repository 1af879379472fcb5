/*
 * Builds the ring designs out of bands, set stones and rows of small stones, adding their surfaces
 * to the scene it is given. A design works in the ring's own coordinates, in millimetres, and the
 * caller's frame places the whole ring. Positions round the band are fractions of a full turn, so
 * arc lengths are divided by a circumference first. Most designs set a stone by its girdle: they
 * raise a frame above the band by the stone's depth and some clearance.
 */
import { cutShape } from './cuts';
import { band, clawed, collared, halo, row, type Row } from './parts';
import type { Scene, Stuff } from './scene';
import { spun, standing, TURN, within, type Frame, type Vec } from './vector';
import type { Geometry, Stone } from '../data/geometry';

/** Rings are built round the z axis, with their top towards y. */
const INNER = 8.5;

/** A place on the outside of a band: `turn` is measured from the top. */
const onBand = (radius: number, turn: number): Vec => [
  Math.sin(turn * TURN) * radius,
  Math.cos(turn * TURN) * radius,
  0,
];

/** A stretch of the band's outside, from one turn to another. */
const stretch = (radius: number, from: number, to: number): Row => ({
  path: (u) => onBand(radius, from + (to - from) * u),
  up: (u) => onBand(1, from + (to - from) * u),
});

/**
 * Sets half of the stones on either side of the top, beginning `start` turns away from it. An odd
 * stone is left out, and with fewer than three a side nothing is drawn, which also covers a count
 * of 0 or below.
 */
function shoulders(
  scene: Scene,
  metal: Stuff,
  melee: Stone,
  count: number,
  outside: number,
  start: number,
  frame: Frame,
) {
  const each = Math.floor(count / 2);
  if (each < 3) return;
  // Each stone takes 1.1 times its size along the arc. Ten stones of 1.5 mm at radius 10 need 16.5
  // of 62.8 mm, or 0.26 of a turn.
  const length = (each * melee.mm * 1.1) / (outside * TURN);
  for (const side of [-1, 1]) {
    row(
      scene,
      metal,
      melee,
      each,
      stretch(outside + melee.mm * 0.02, side * start, side * (start + length)),
      frame,
    );
  }
}

/**
 * Only a 'YG' ring of form 2 or higher gets a head in another metal than its band.
 */
const headOf = ({ metal, form }: Geometry): Stuff => (metal === 'YG' && form > 1 ? 'WG' : metal);

/**
 * Needs a centre stone; small stones are optional and go on the shoulders.
 */
export function solitaire(scene: Scene, look: Geometry, frame: Frame) {
  const { metal, centre, melee, form } = look;
  const stone = centre!;
  const thick = 1.5;
  const width = 1.9 + stone.mm * 0.04;
  band(
    scene,
    metal,
    { radius: INNER, width, thick, taper: form === 0 ? 0.32 : 0.1, edge: form === 2 ? 4 : 2.3 },
    frame,
  );
  const depth = cutShape(stone.cut).depth * stone.mm + 0.35;
  // The stone's depth is measured from 0.8 of the band's thickness, which is 0.3 mm below its
  // outside, so that the setting reaches into the metal instead of floating on it.
  const top = within(frame, standing([0, INNER + thick * 0.8 + depth, 0], [0, 1, 0]));
  clawed(scene, headOf(look), stone, top, depth);
  // The start grows with the stone to keep the shoulders clear of it: for 6 mm it is 0.068 of a
  // turn, about 4.3 mm along the band, beyond the stone's half width of 3 mm.
  if (melee)
    shoulders(scene, metal, melee, melee.count, INNER + thick, 0.05 + stone.mm * 0.003, frame);
}

/**
 * Needs both a centre stone and small ones. The halo is filled first and the shoulders get what is
 * left of the count.
 */
export function haloRing(scene: Scene, look: Geometry, frame: Frame) {
  const { metal, centre, melee, form } = look;
  const stone = centre!;
  const thick = 1.5;
  const big = stone.mm > 9;
  band(
    scene,
    metal,
    { radius: INNER, width: big ? 3.4 : 2.1, thick, taper: big ? -0.35 : 0.15, edge: 2.6 },
    frame,
  );
  const depth = cutShape(stone.cut).depth * stone.mm * 0.82 + 0.5;
  const top = within(frame, standing([0, INNER + thick * 0.8 + depth, 0], [0, 1, 0]));
  const head = headOf(look);
  clawed(scene, head, stone, top, depth);
  const small = melee!;
  const round = roundHalo(stone, small.mm);
  halo(scene, head, stone, small.mm, round, top);
  // This can fall below 0 when the halo takes more stones than the count holds; the shoulders then
  // stay empty.
  const rest = small.count - round;
  if (form % 2 || big)
    shoulders(scene, metal, small, rest, INNER + thick, 0.075 + stone.mm * 0.0035, frame);
}

/** As many as fit round the stone without touching each other. */
export function roundHalo({ cut, mm }: Stone, small: number) {
  const lengths = {
    round: 1,
    oval: 0.87,
    pear: 0.84,
    marquise: 0.8,
    emerald: 0.98,
    princess: 1.2,
    cushion: 1.06,
  };
  // The circle runs through the middles of the small stones, each with 8% of room to spare. A
  // round stone of 6 mm with small ones of 1.2 mm gives 24.9 / 1.3, so 19 stones.
  return Math.round((Math.PI * (mm * lengths[cut] + small * 1.6)) / (small * 1.08));
}

export function trilogy(scene: Scene, look: Geometry, frame: Frame) {
  const { metal, centre, side } = look;
  const [middle, beside] = [centre!, side!];
  const thick = 1.5;
  band(scene, metal, { radius: INNER, width: 2.2, thick, taper: 0.1 }, frame);
  const head = headOf(look);
  const depth = cutShape(middle.cut).depth * middle.mm + 0.4;
  const outside = INNER + thick * 0.8;
  clawed(scene, head, middle, within(frame, standing([0, outside + depth, 0], [0, 1, 0])), depth);
  const width = middle.cut === 'oval' || middle.cut === 'emerald' ? 0.74 : 1;
  const low = cutShape(beside.cut).depth * beside.mm + 0.5;
  for (const hand of [-1, 1]) {
    // Half of both widths and a gap of 0.15 mm: round stones of 6 and 4 mm end up 5.15 mm apart.
    // The factors allow for cuts that are narrower across the band.
    const reach = (middle.mm * width + beside.mm * (width === 1 ? 1 : 0.78)) / 2 + 0.15;
    // From millimetres to a fraction of a turn, at the height of the side stone's girdle rather
    // than at the band.
    const turn = (hand * reach) / ((outside + low) * TURN);
    // A quarter more than the stone's own turn, so the side stones lean outwards further than the
    // band's curve alone would tilt them.
    const up = onBand(1, turn * 1.25);
    const leaning = standing(onBand(outside + low, turn), up);
    // Pears are turned in opposite directions on the two sides, which keeps the ring symmetrical.
    const pointing = beside.cut === 'pear' ? within(leaning, spun(0, hand * 90, 0)) : leaning;
    clawed(scene, head, beside, within(frame, pointing), low);
  }
}

export function flower(scene: Scene, look: Geometry, frame: Frame) {
  const { metal, side, form } = look;
  band(
    scene,
    metal,
    { radius: INNER, width: 1.9, thick: 1.4, taper: 0.1, edge: form === 3 ? 4 : 2.3 },
    frame,
  );
  const base = within(frame, standing([0, INNER + 1.2 + side!.mm * 0.62, 0], [0, 1, 0]));
  blossom(scene, headOf(look), look, base);
}

/** Petals round a middle, each leaning outwards a little. */
export function blossom(
  scene: Scene,
  metal: Stuff,
  { centre, side }: Pick<Geometry, 'centre' | 'side'>,
  frame: Frame,
) {
  const [middle, petal] = [centre!, side!];
  const long = petal.cut === 'round' ? 1 : 1.05;
  // The larger of two distances: petals must clear the middle stone, and neighbours, which are 2 *
  // reach * sin(π / count) apart, must clear each other. For a middle of 3 mm and round petals of
  // 4 mm, five petals give 3.6 from the first rule, six give 4.16 from the second.
  const reach = Math.max(
    middle.mm / 2 + (petal.mm * long) / 2 + 0.1,
    (petal.mm * (petal.cut === 'pear' ? 0.7 : 1.04)) / (2 * Math.sin(Math.PI / petal.count)),
  );
  for (let index = 0; index < petal.count; index++) {
    const angle = (index / petal.count) * TURN;
    const out: Vec = [Math.sin(angle), 0, Math.cos(angle)];
    const up: Vec = [out[0] * 0.25, 1, out[2] * 0.25];
    // Pears face the middle, other cuts face away from it.
    const front: Vec = petal.cut === 'pear' ? [-out[0], 0, -out[2]] : out;
    clawed(
      scene,
      metal,
      petal,
      within(frame, standing([out[0] * reach, -0.2, out[2] * reach], up, front)),
    );
  }
  collared(scene, metal, middle, within(frame, standing([0, petal.mm * 0.14, 0], [0, 1, 0])), 0.24);
}

export function toi(scene: Scene, look: Geometry, frame: Frame) {
  const { metal, centre, side } = look;
  const thick = 1.4;
  band(scene, metal, { radius: INNER, width: 2, thick, taper: 0.25 }, frame);
  const head = headOf(look);
  [centre!, side!].forEach((stone, index) => {
    // The first stone goes to the left and the front, the second to the right and the back, so
    // they pass each other diagonally. Their spins differ by 180, which points them in opposite
    // directions.
    const hand = index ? 1 : -1;
    const depth = cutShape(stone.cut).depth * stone.mm + 0.45;
    const aside = hand * stone.mm * (stone.cut === 'round' ? 0.42 : 0.36);
    const at: Vec = [aside, INNER + thick * 0.75 + depth, -hand * stone.mm * 0.3];
    const pointing = index ? spun(0, 205, 0) : spun(0, 25, 0);
    clawed(
      scene,
      head,
      stone,
      within(frame, within(standing(at, [hand * 0.16, 1, 0]), pointing)),
      depth,
    );
  });
}

export function plainBand(scene: Scene, { metal, form }: Geometry, frame: Frame) {
  // The form, from 0 to 3, picks both the width here and the edge below, so the two lists must
  // keep the same order.
  const width = [3.2, 4.4, 5.6, 2.4][form]!;
  band(scene, metal, { radius: INNER, width, thick: 1.7, edge: [2.2, 5, 3, 2][form] }, frame);
}

export function eternity(scene: Scene, { metal, melee }: Geometry, frame: Frame) {
  const small = melee!;
  const thick = 1.1 + small.mm * 0.22;
  band(scene, metal, { radius: INNER, width: small.mm * 1.12 + 0.3, thick, edge: 5 }, frame);
  const outside = INNER + thick;
  // Rounded down so that stones don't overlap: stones of 2 mm have 63.1 mm of circumference at
  // 2.14 mm each, which makes 29.
  const count = Math.floor((outside * TURN) / (small.mm * 1.07));
  const path: Row = {
    path: (u) => onBand(outside + small.mm * 0.03, u),
    up: (u) => onBand(1, u),
    ring: true,
  };
  row(scene, metal, small, count, path, frame);
}

/** Grooves, a hammered skin, a row of beads at the edge, or slanting cuts. */
export function ridged(scene: Scene, { metal, form }: Geometry, frame: Frame) {
  const width = 4.8;
  // One relief for each form, in millimetres, where negative values cut into the metal. The
  // grooves are deepest, 0.34, at 0.42 to either side of the middle; the beads rise to 0.13 above
  // a skin lowered by 0.05.
  const reliefs: ((turn: number, across: number) => number)[] = [
    (_, across) => -0.34 * Math.exp(-(((Math.abs(across) - 0.42) / 0.07) ** 2)),
    (turn, across) =>
      -0.13 *
      (Math.sin(turn * 150 + Math.sin(across * 5) * 2) * Math.sin(across * 9 + turn * 63) + 0.5),
    (turn, across) =>
      Math.abs(across) > 0.66 ? 0.18 * Math.abs(Math.sin(turn * 64 * Math.PI)) - 0.05 : -0.05,
    (turn, across) => -0.22 * Math.max(0, Math.sin((turn * 36 + across * 1.1) * TURN)) ** 2,
  ];
  band(
    scene,
    metal,
    { radius: INNER, width, thick: 1.9, edge: 5, relief: reliefs[form], fine: 640 },
    frame,
  );
}

/** Strands that wind round each other all the way round. */
export function twisted(
  scene: Scene,
  metal: Stuff,
  radius: number,
  strands: number,
  thick: number,
  turns: number,
  frame: Frame,
) {
  for (let strand = 0; strand < strands; strand++) {
    const shift = strand / strands;
    // Here u runs round the ring and v round the strand. The surface joins its last row to its
    // first, so `turns` has to be a whole number or the strand would break at the top.
    scene.surface(
      metal,
      { rows: 360, columns: 14, ring: true, tube: true },
      (u, v) => {
        const wind = (u * turns + shift) * TURN;
        // Two strands lie on opposite sides of the shared core, so their middles are 1.12
        // thicknesses apart and they just miss each other.
        const far = thick * 0.56;
        const r = radius + Math.cos(wind) * far + (Math.cos(v * TURN) * thick) / 2;
        const z = Math.sin(wind) * far + (Math.sin(v * TURN) * thick) / 2;
        return [Math.sin(u * TURN) * r, Math.cos(u * TURN) * r, z];
      },
      frame,
    );
  }
}
/**
 * Odd forms have three strands, even ones two; the form also picks the thickness and the number of
 * windings.
 */
export const twistBand = (scene: Scene, { metal, form }: Geometry, frame: Frame) =>
  twisted(
    scene,
    metal,
    INNER + 1.4,
    form % 2 ? 3 : 2,
    [1.5, 1.2, 1.8, 1.35][form]!,
    [9, 8, 7, 11][form]!,
    frame,
  );
