/*
 * Models earrings as metal and stones in a scene, all sizes in millimetres. Each exported function
 * works out one earring's sizes from the geometry and hands a drawing callback to `pair`, which
 * calls it for the left and the right one with a frame of its own. Inside the callback every part
 * is placed relative to that frame, or to one nested in it, so that an earring tilts as a whole.
 * The functions return nothing; the result is what they add to the scene.
 */
import { cutShape } from './cuts';
import { ball, band, clawed, halo, row, wire } from './parts';
import type { Path } from './paths';
import { roundHalo } from './rings';
import type { Scene, Stuff } from './scene';
import { add, spun, standing, TURN, within, type Frame, type Vec } from './vector';
import type { Geometry, Stone } from '../data/geometry';

/** Earrings lie or stand on the table as a pair, the second one turned a little. */
const pair = (
  apart: number,
  lift: number,
  frame: Frame,
  draw: (frame: Frame, hand: number) => void,
) =>
  [-1, 1].forEach((hand) =>
    draw(
      within(frame, spun(0, hand * -9, 0, [(hand * apart) / 2, lift, hand * apart * 0.03])),
      hand,
    ),
  );

/**
 * Each earring carries one stone of its own, whatever `count` the design has. The copy leaves the
 * design itself unchanged.
 */
const single = (stone: Stone): Stone => ({ ...stone, count: 1 });

export function studs(scene: Scene, { metal, centre }: Geometry, frame: Frame) {
  const stone = single(centre!);
  // A cut has length 1, so its depth times `mm` is the real depth below the girdle. The extra 0.4
  // keeps the tip clear of the table.
  const deep = cutShape(stone.cut).depth * stone.mm + 0.4;
  pair(stone.mm * 1.22 + 0.9, deep, frame, (each, hand) => {
    const leaning = within(each, spun(24, hand * 20, 0));
    clawed(scene, metal, stone, leaning, deep * 0.95);
    post(scene, metal, leaning, deep);
  });
}

/**
 * Starts `deep` below the girdle, just under the stone's tip, and runs 2 mm further along the
 * earring's own axis.
 */
const post = (scene: Scene, metal: Stuff, frame: Frame, deep: number) =>
  wire(scene, metal, (u) => [0, -deep - u * 2, 0], 0.42, { steps: 4 }, frame);

/**
 * Needs both `centre` and `melee`. The pair stands further apart than plain studs, to leave room
 * for the ring of small stones.
 */
export function haloStuds(scene: Scene, { metal, centre, melee }: Geometry, frame: Frame) {
  const stone = single(centre!);
  const deep = cutShape(stone.cut).depth * stone.mm + 0.4;
  pair(stone.mm * 1.3 + 4.6, deep, frame, (each, hand) => {
    const leaning = within(each, spun(20, hand * 20, 0));
    clawed(scene, metal, stone, leaning, deep * 0.95);
    halo(scene, metal, stone, melee!.mm, roundHalo(stone, melee!.mm), leaning);
    post(scene, metal, leaning, deep);
  });
}

/** A hoop is open at the top, where it goes through the ear. */
const OPEN = 0.17;

/** The pin that closes a hoop, from its hinge to its catch. */
function earWire(scene: Scene, metal: Stuff, radius: number, frame: Frame) {
  // One edge of the opening, which is centred on the top: half of 0.17 turns is about 31 degrees
  // to either side. `hand` only affects the sideways part, so both ends stay at the same height.
  const end = (hand: number): Vec => [
    Math.sin((hand * OPEN * TURN) / 2) * radius,
    Math.cos((OPEN * TURN) / 2) * radius,
    0,
  ];
  // The 1.08 takes the pin slightly beyond both edges, so that it meets the metal instead of
  // ending in the gap.
  const [from, to] = [end(-1.08), end(1.08)];
  // A straight line between the ends, raised in the middle by a tenth of the radius.
  const path: Path = (u) => [
    from[0] + (to[0] - from[0]) * u,
    from[1] + Math.sin(u * Math.PI) * radius * 0.1,
    0,
  ];
  wire(scene, metal, path, 0.4, { steps: 20 }, frame);
  ball(scene, metal, within(frame, standing(from, [0, 1, 0])).at, 0.75, 9);
}

export function hoops(scene: Scene, { metal, form, melee }: Geometry, frame: Frame) {
  // `form` picks one of four sizes, so it has to be from 0 to 3.
  const radius = [7, 9, 11, 5.6][form]!;
  // With small stones the band is as wide as they need, and `form` decides only the radius.
  const width = melee ? melee.mm * 1.15 + 0.3 : [2.2, 3, 2, 4][form]!;
  const thick = melee ? 1.3 : [2.2, 1.8, 2, 1.7][form]!;
  const outside = radius + thick;
  pair(radius * 1.62, outside, frame, (each, hand) => {
    const upright = within(each, spun(0, hand > 0 ? 52 : 34, hand > 0 ? -14 : 8));
    const edge = melee ? 5 : [2, 3, 2, 4][form];
    band(scene, metal, { radius, width, thick, edge, open: OPEN }, upright);
    earWire(scene, metal, radius + thick / 2, upright);
    if (!melee) return;
    // The stones show where the ear doesn't hide them: outside in front, inside behind.
    const turns = 0.4;
    // As many stones as fit on 0.4 of the outer circle with 7% of air between them: outside 8.3
    // and stones of 1.2 mm give 20.86 / 1.284, so 16.
    const count = Math.floor((outside * TURN * turns) / (melee.mm * 1.07));
    const at = (u: number, r: number): Vec => [-Math.sin(u * TURN) * r, Math.cos(u * TURN) * r, 0];
    // Starts just past the edge of the opening, at 0.095 turns from the top, and so ends at 0.495,
    // right before the lowest point.
    const from = OPEN / 2 + 0.01;
    row(
      scene,
      metal,
      melee,
      count,
      {
        path: (u) => at(from + u * turns, outside + melee.mm * 0.03),
        // Radius 1 makes this a unit vector pointing straight out of the hoop, the way the stones
        // face.
        up: (u) => at(from + u * turns, 1),
      },
      upright,
    );
  });
}

/**
 * Needs both `centre`, the hanging stone, and `side`, the smaller one above it.
 */
export function drops(scene: Scene, { metal, centre, side }: Geometry, frame: Frame) {
  const [stone, upper] = [single(centre!), single(side!)];
  const deep = cutShape(stone.cut).depth * stone.mm + 0.3;
  pair(stone.mm * 1.1 + 3.4, deep, frame, (each, hand) => {
    const swung = within(each, spun(0, hand * 7, 0));
    // The tip of a pear points up.
    const hanging = stone.cut === 'pear' ? spun(0, 180, 0) : spun(0, 0, 0);
    clawed(scene, metal, stone, within(swung, hanging), deep);
    // Up the earring is towards negative z. With stones of 6 and 3 mm `top` is -6, and the upper
    // stone sits at -6.9; its lower edge is then at -5.4, and the loop fills the gap from -5.05 to
    // -2.95.
    const top = -stone.mm / 2 - 1.5 - upper.mm / 2;
    clawed(scene, metal, upper, within(swung, standing([0, 0.3, top - 0.9], [0, 1, 0])));
    const loop: Path = (u) => [
      Math.cos(u * TURN) * 0.75,
      Math.sin(u * TURN) * 0.2,
      -stone.mm / 2 - 1 + Math.sin(u * TURN) * 1.05,
    ];
    wire(scene, metal, loop, 0.24, { ring: true, steps: 22, sides: 7 }, swung);
  });
}

/** Bells with a rim of beads, each below a small flower. */
export function jhumkas(scene: Scene, { metal, centre, form }: Geometry, frame: Frame) {
  const [wide, high] = [
    [8, 9],
    [7, 10],
    [9, 8],
    [6.4, 8],
  ][form] as [number, number];
  pair(wide * 2.5, 1.6, frame, (each) => {
    // The radius from the closed top, where it is 0, to the rim, where it is `wide`. The power
    // below 1 makes it swell quickly, which rounds the shoulders.
    const bell = (v: number) => wide * Math.sin(v * Math.PI * 0.5) ** 0.72;
    scene.surface(
      metal,
      { rows: 64, columns: 132, tube: true },
      (u, v) => {
        const angle = v * TURN;
        // The absolute sine gives 22 ribs. They fade in over the first third, so that they don't
        // crowd together at the top.
        const ribs = 1 + 0.035 * Math.abs(Math.sin(angle * 11)) * Math.min(1, u * 3);
        // Two raised rings, at 62% and 97% of the way down; each fades out within a few
        // hundredths.
        const belt =
          0.28 * Math.exp(-(((u - 0.62) / 0.03) ** 2)) +
          0.34 * Math.exp(-(((u - 0.97) / 0.03) ** 2));
        const r = bell(u) * ribs + belt;
        return [Math.sin(angle) * r, high * (1 - u ** 1.8), Math.cos(angle) * r];
      },
      each,
    );
    // Grows with the rim to keep the spacing even: 25 beads for a width of 8.
    const beads = Math.round(wide * 3.1);
    for (let index = 0; index < beads; index++) {
      const angle = (index / beads) * TURN;
      const at: Vec = [Math.sin(angle) * wide, -0.75, Math.cos(angle) * wide];
      ball(scene, metal, within(each, standing(at, [0, 1, 0])).at, 0.82, 9);
    }
    ball(scene, metal, add(each.at, [0, high + 0.5, 0]), 1.1, 10);
    // The flower's frame is tipped forward, and its petals and stone are placed within it, so they
    // face the viewer together.
    const rose = within(each, standing([0, high + 4.4, 0], [0, 0.35, 1], [0, 1, 0]));
    for (let petal = 0; petal < 8; petal++) {
      const angle = (petal / 8) * TURN;
      const at: Vec = [Math.sin(angle) * 2.6, 0, Math.cos(angle) * 2.6];
      ball(scene, metal, within(rose, standing(at, [0, 1, 0])).at, 1.15, 10);
    }
    clawed(scene, metal, single(centre!), within(rose, standing([0, 0.9, 0], [0, 1, 0])));
  });
}
