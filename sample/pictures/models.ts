/*
 * Ties each model name to the function that builds it, the way it is put down and the camera
 * values that suit it. `lay` looks up the entry, lets it build into the scene and hands it back,
 * so that the caller can aim the camera by it. The small helpers fill in what entries of one
 * stance share, so a row of the table names only what differs.
 */
import type { Look } from '../data/look';
import * as ears from './ears';
import * as necks from './necks';
import * as rings from './rings';
import type { Scene } from './scene';
import { spun, UPRIGHT, within, type Frame } from './vector';
import * as wrists from './wrists';

export interface Model {
  build(scene: Scene, look: Look, frame: Frame): void;
  /** How the piece is put down before the camera: on its edge like a ring, or flat. */
  stance: Frame;
  /** How high the camera stands above the table, in degrees. */
  height: number;
  /** How much of the picture the piece may fill; above 1 it runs out of it. */
  fill: number;
  /**
   * Pieces with this set have the camera's aim raised when the view moves closer.
   */
  onEdge?: boolean;
}

/**
 * Lifted by the radius, so that a hoop of that size built round the origin touches the table with
 * its lowest point.
 */
const upright = (radius: number, turn = 32): Frame => spun(0, turn, 0, [0, radius, 0]);
/**
 * A radius above 20, here the bangles, is turned by 50 degrees instead of 32.
 */
const onEdge = (build: Model['build'], radius = 10): Model => ({
  ...{ build, stance: upright(radius, radius > 20 ? 50 : 32), height: 34, fill: 0.82 },
  onEdge: true,
});
const flat = (build: Model['build'], height = 62, fill = 0.74): Model => ({
  ...{ build, stance: UPRIGHT, height, fill },
});

/**
 * Rows may share a builder, and some builders read `look.model` again: `plainChain` and
 * `mangalsutra` compare it with these very names, so a key renamed here must be renamed there too.
 */
export const MODELS: Record<string, Model> = {
  'ring.solitaire': onEdge(rings.solitaire),
  'ring.halo': onEdge(rings.haloRing),
  'ring.trilogy': onEdge(rings.trilogy),
  'ring.flower': onEdge(rings.flower),
  'ring.cocktail': onEdge(rings.haloRing),
  'ring.toi': onEdge(rings.toi),
  'band.plain': onEdge(rings.plainBand),
  'band.eternity': onEdge(rings.eternity),
  'band.ridged': onEdge(rings.ridged, 10.4),
  'band.twist': onEdge(rings.twistBand, 11),
  'earring.stud': flat(ears.studs, 50, 0.76),
  'earring.halo': flat(ears.haloStuds, 50, 0.8),
  'earring.hoop': flat(ears.hoops, 24, 0.84),
  'earring.pavehoop': flat(ears.hoops, 24, 0.84),
  'earring.drop': flat(ears.drops, 62, 0.78),
  'earring.jhumka': flat(ears.jhumkas, 16, 0.78),
  'pendant.solitaire': flat(necks.solitairePendant, 64, 0.34),
  'pendant.halo': flat(necks.haloPendant, 64, 0.42),
  'pendant.heart': flat(necks.heartPendant, 64, 0.42),
  'pendant.flower': flat(necks.flowerPendant, 64, 0.42),
  'pendant.bar': flat(necks.barPendant, 64, 0.5),
  'pendant.disc': flat(necks.disc, 64, 0.5),
  'necklace.tennis': flat(necks.tennisNecklace, 66, 1.02),
  'necklace.station': flat(necks.stationNecklace, 66, 1.02),
  'necklace.riviera': flat(necks.riviera, 66, 1.02),
  'necklace.fringe': flat(necks.fringe, 66, 1.02),
  'bracelet.tennis': flat(wrists.tennisBracelet, 62, 0.86),
  'bracelet.station': flat(wrists.stationBracelet, 62, 0.86),
  'bracelet.links': flat(wrists.links, 62, 0.86),
  'bangle.plain': onEdge(wrists.plainBangle, 31.6),
  'bangle.pave': onEdge(wrists.paveBangle, 31.2),
  'bangle.twist': onEdge(wrists.twistBangle, 34.4),
  'bangle.kada': onEdge(wrists.kada, 32.4),
  'chain.cable': flat(necks.plainChain, 60, 1.04),
  'chain.curb': flat(necks.plainChain, 60, 1.04),
  'chain.rope': flat(necks.plainChain, 60, 1.04),
  'set.fringe': flat(necks.bridalSet, 66, 1.02),
  'set.pendant': flat(necks.pendantSet, 64, 0.74),
  'mangalsutra.halo': flat(necks.mangalsutra, 64, 0.3),
  'mangalsutra.bar': flat(necks.mangalsutra, 64, 0.5),
  'nose.stone': flat(wrists.nosePin, 46, 0.6),
  'nose.flower': flat(wrists.nosePin, 46, 0.6),
  'cufflink.round': flat(wrists.cufflinks, 34, 0.8),
  'cufflink.square': flat(wrists.cufflinks, 34, 0.8),
};

/** Puts the piece on the table, turned by so many degrees. */
export function lay(scene: Scene, look: Look, turn: number) {
  const model = MODELS[look.model];
  if (!model) throw new Error(`There is no drawing of ${look.model}.`);
  // The turn is the outer frame, so the piece is stood up first and then turned about the upright
  // axis. That keeps it resting on the table at every angle.
  model.build(scene, look, within(spun(0, turn, 0), model.stance));
  return model;
}
