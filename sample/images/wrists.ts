/*
 * Builds bracelets, bangles, a nose pin and cufflinks by adding metal parts and stones to a scene.
 * The bracelets share a line that `laid` puts flat on the table, while the bangles are upright
 * circles that start from one inner radius. `form` selects the proportions from small tables, so
 * it has to be a whole number from 0 to 3 where a table is read. Shapes are described in a piece's
 * own coordinates, and `frame` carries them to their place in the scene.
 */
import { stations, stonesAlong } from './necks';
import { ball, band, chain, collared, plate, row, wire, clawed } from './parts';
import { circle, evenly, lengthOf, type Path } from './paths';
import { blossom, twisted } from './rings';
import type { Scene } from './scene';
import { add, placed, spun, standing, TURN, within, type Frame } from './vector';
import type { Geometry } from '../data/geometry';

/** A bracelet laid down: closed in an easy oval, or open with its ends apart. */
function laid(form: number): { line: Path; ring: boolean } {
  const [wide, high] = [
    [48, 42],
    [46, 40],
    [52, 38],
    [44, 46],
  ][form] as [number, number];
  // Even forms are closed. Odd ones run from 0.04 to 0.88 of a turn, which leaves a gap of about
  // 58 degrees between the ends.
  const ring = form % 2 === 0;
  const line: Path = (u) => {
    const angle = (ring ? u : 0.04 + u * 0.84) * TURN;
    // The wave has the same value at 0 and at a full turn, so a closed line meets itself. An open
    // line also drifts outwards, from 7% inside the oval to 7% outside it, so its ends don't lie
    // on the same curve.
    const uneven = 1 + 0.05 * Math.sin(angle * 2 + form) + (ring ? 0 : u * 0.14 - 0.07);
    return [(Math.sin(angle) * uneven * wide) / 2, 0, (-Math.cos(angle) * uneven * high) / 2];
  };
  return { line: evenly(line, ring), ring };
}

/**
 * Needs `melee`, as the stones make up the whole line; `ring` tells `stonesAlong` whether the ends
 * meet.
 */
export function tennisBracelet(scene: Scene, { metal, melee, form }: Geometry, frame: Frame) {
  const { line, ring } = laid(form);
  stonesAlong(scene, metal, melee!, line, frame, undefined, ring);
}

export const stationBracelet = (scene: Scene, { metal, side, form }: Geometry, frame: Frame) =>
  stations(scene, metal, side!, laid(form).line, frame, 7);

export function links(scene: Scene, { metal, form }: Geometry, frame: Frame) {
  const [link, thick, wide] = [
    [9, 1.7, 0.46],
    [7, 1.9, 0.74],
    [11, 1.5, 0.36],
    [8, 2.3, 0.8],
  ][form] as [number, number, number];
  const { line } = laid(form);
  // Lifts the line in proportion to the width of a link: form 0 gives 9 × 0.46 × 0.42, about 1.74.
  // The frame is already applied here, so `chain` gets none, and the length can be measured on the
  // flat line because lifting doesn't change it.
  const raised: Path = (u) => placed(frame, add(line(u), [0, link * wide * 0.42, 0]));
  chain(scene, metal, raised, lengthOf(line), { link, thick, wide });
}

/**
 * The inner radius that the bangles below share; changing it resizes them together.
 */
const INNER = 29;
/** Bangles stand on the table like rings, larger ones. */
const around =
  (radius: number): Path =>
  (u) => [Math.sin(u * TURN) * radius, Math.cos(u * TURN) * radius, 0];

export function plainBangle(scene: Scene, { metal, form }: Geometry, frame: Frame) {
  const width = [4, 7, 5, 10][form]!;
  band(
    scene,
    metal,
    { radius: INNER, width, thick: form === 3 ? 1.6 : 2.6, edge: [2, 3, 2.4, 6][form], fine: 200 },
    frame,
  );
}

export function paveBangle(scene: Scene, { metal, melee }: Geometry, frame: Frame) {
  const small = melee!;
  const thick = 2.2;
  const outside = INNER + thick;
  band(
    scene,
    metal,
    { radius: INNER, width: small.mm * 1.25 + 0.5, thick, edge: 5, fine: 200 },
    frame,
  );
  // Sinks or lifts nothing but the stones: they sit slightly outside the metal, and `around(1)`
  // supplies the outward direction at the same point of the circle.
  const path = around(outside + small.mm * 0.03);
  // Allows 1.08 stone widths per stone and rounds down, so that the last one doesn't overlap the
  // first. With stones of 2 mm, 196.04 / 2.16 gives 90.
  const turns = Math.floor((outside * TURN) / (small.mm * 1.08));
  row(scene, metal, small, turns, { path, up: around(1), ring: true }, frame);
}

export const twistBangle = (scene: Scene, { metal, form }: Geometry, frame: Frame) =>
  twisted(
    scene,
    metal,
    INNER + 2.6,
    form % 2 ? 3 : 2,
    [3, 2.4, 3.6, 2.2][form]!,
    [12, 14, 9, 18][form]!,
    frame,
  );

/** A broad gold cuff with a worked surface between two beaded rims. */
export function kada(scene: Scene, { metal, form }: Geometry, frame: Frame) {
  const width = 11;
  // The height added to the surface at a place round the cuff and across it. Using the absolute
  // value of `across` makes both halves mirror images.
  const relief = (turn: number, across: number) => {
    const inner = Math.abs(across) < 0.62;
    // The counts are whole numbers, so the pattern closes after a full turn. In odd forms the
    // distance from the middle shifts it, which slants the petals in opposite directions on the
    // two halves.
    const petals = Math.sin(
      (turn * [22, 30, 16, 40][form]! + Math.abs(across) * (form % 2 ? 1 : 0)) * TURN,
    );
    // The cosine falls to nearly 0 at 0.62, so the petals fade to -0.1, the level of the groove
    // next to them, without a step.
    if (inner) return 0.5 * Math.abs(petals) * Math.cos((across / 0.62) * 1.57) - 0.1;
    const rim = Math.abs(across) > 0.72 && Math.abs(across) < 0.93;
    return rim ? 0.55 * Math.abs(Math.sin(turn * 95 * Math.PI)) : -0.1;
  };
  band(scene, metal, { radius: INNER, width, thick: 3, edge: 6, relief, fine: 1000 }, frame);
}

export function nosePin(scene: Scene, look: Geometry, frame: Frame) {
  const { metal, centre, side } = look;
  // The head is raised by 2.2 and tilted by 26 degrees; the pin is placed relative to it and
  // follows when this changes.
  const top = within(frame, spun(26, 0, 0, [0, 2.2, 0]));
  // Without `side` stones there must be a `centre`.
  if (side) blossom(scene, metal, look, top);
  else clawed(scene, metal, centre!, top);
  // Straight down to -6.1, then a short hook. Both branches give -6.1 at t = 5.5, so the wire has
  // no break.
  const pin: Path = (u) => {
    const t = u * 7;
    return t < 5.5
      ? [0, -0.6 - t, 0]
      : [0, -6.1 - Math.sin((t - 5.5) * 1.05) * 0.4, (t - 5.5) * 1.5];
  };
  // Swaps the axes so that the pin's length runs along z, and flattens the hook to 0.4 of its
  // depth.
  wire(
    scene,
    metal,
    (u) => [pin(u)[0], pin(u)[2] * 0.4 - 0.4, -pin(u)[1] - 0.6],
    0.22,
    { steps: 40 },
    within(top, spun(-20, 30, 0)),
  );
}

export function cufflinks(
  scene: Scene,
  { metal, centre, melee, model, form }: Geometry,
  frame: Frame,
) {
  const square = model === 'cufflink.square';
  const half = square ? 6 : 7;
  // Pushes a circle out towards a square: at 45 degrees 0.707 becomes about 0.91. The sign is put
  // back separately, because a negative number to a fractional power is NaN.
  const corner = (value: number) => Math.sign(value) * Math.abs(value) ** 0.28;
  const edge: Path = square
    ? (u) => [corner(Math.cos(u * TURN)) * half, 0, corner(Math.sin(u * TURN)) * half]
    : circle(half);
  // Makes the pair, with `hand` mirroring the position and the turn. The parts are placed in
  // `face`, so the bar and its end tilt with the plate.
  [-1, 1].forEach((hand) => {
    const place = within(frame, spun(0, hand * 14, 0, [hand * half * 1.35, 0, hand * -1.4]));
    const face = within(place, spun(34, 0, 0, [0, half * 0.62 + 1.4, 0]));
    plate(scene, metal, edge, 2.2, face, centre ? 0.2 : 0.9);
    wire(scene, metal, (u) => add(edge(u), [0, 0.7, 0]), 0.45, { ring: true, steps: 90 }, face);
    if (centre)
      collared(
        scene,
        metal,
        { ...centre, count: 1 },
        within(face, spun(0, 0, 0, [0, 1.5, 0])),
        0.5,
      );
    if (melee) {
      // `count` covers the pair, so half goes to each side, with at most 20 in a row: 45 stones
      // give 22, of which 20 are set.
      const each = Math.floor(melee.count / 2);
      const path: Path = (u) => {
        const point = edge(u);
        return [point[0] * 0.72, 1.35, point[2] * 0.72];
      };
      row(scene, metal, melee, Math.min(each, 20), { path, up: () => [0, 1, 0], ring: true }, face);
    }
    // The bar that holds it in the cuff.
    wire(scene, metal, (u) => [0, -1 - u * 9, 0], 1, { steps: 4 }, face);
    // The crosspiece at the lower end of the bar, where y is -10. The eighth power keeps it near
    // 1.5 for most of its length and rounds off the ends; the factor 0.98 leaves about 0.21 there
    // instead of nothing.
    wire(
      scene,
      metal,
      (u) => [0, -10, (u - 0.5) * 13],
      (u) => 1.5 * Math.sqrt(1 - (2 * u - 1) ** 8 * 0.98),
      { steps: 24 },
      face,
    );
    if (form === 2) ball(scene, metal, within(face, standing([0, 1.9, 0], [0, 1, 0])).at, 1.1);
  });
}
