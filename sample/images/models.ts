import * as ears from './ears';
import * as necks from './necks';
import * as pendants from './pendants';
import * as rings from './rings';
import type { Scene } from './scene';
import { spun, UPRIGHT, within, type Frame } from './vector';
import * as wrists from './wrists';
import type { Geometry } from '../data/geometry';

interface Model {
  build(scene: Scene, look: Geometry, frame: Frame): void;
  /** How the piece is placed: upright like a ring, or flat. */
  stance: Frame;
  /** How high the camera stands above the table, in degrees. */
  height: number;
  /** How much of the image the piece may fill; above 1 it runs out of it. */
  fill: number;
  /** What close-ups show: a ring's head, one of two earrings, or the front of a bracelet. */
  heart?: 'top' | 'left' | 'front';
  /** It hangs on a chain, so it can be turned only a little: the chain must reach the top edge. */
  hangs?: boolean;
  /** A necklace is larger than the image. */
  runsOut?: boolean;
}

const upright = (radius: number, turn = 32): Frame => spun(0, turn, 0, [0, radius, 0]);
const onEdge = (build: Model['build'], radius = 10): Model => ({
  build,
  stance: upright(radius, radius > 20 ? 50 : 32),
  height: 34,
  fill: 0.82,
  heart: 'top',
});
const flat = (
  build: Model['build'],
  height: number,
  fill: number,
  heart?: 'left' | 'front',
): Model => ({
  build,
  stance: UPRIGHT,
  height,
  fill,
  heart,
});

const hung = (build: Model['build'], fill: number): Model => ({
  ...flat(build, 64, fill),
  hangs: true,
});
const worn = (build: Model['build']): Model => ({ ...hung(build, 1.02), runsOut: true });

const MODELS: Record<string, Model> = {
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
  'earring.stud': flat(ears.studs, 50, 0.76, 'left'),
  'earring.halo': flat(ears.haloStuds, 50, 0.8, 'left'),
  'earring.hoop': flat(ears.hoops, 24, 0.84, 'left'),
  'earring.pavehoop': flat(ears.hoops, 24, 0.84, 'left'),
  'earring.drop': flat(ears.drops, 62, 0.78, 'left'),
  'earring.jhumka': flat(ears.jhumkas, 16, 0.78, 'left'),
  'pendant.solitaire': hung(pendants.solitairePendant, 0.34),
  'pendant.halo': hung(pendants.haloPendant, 0.42),
  'pendant.heart': hung(pendants.heartPendant, 0.42),
  'pendant.flower': hung(pendants.flowerPendant, 0.42),
  'pendant.bar': hung(pendants.barPendant, 0.5),
  'pendant.disc': hung(pendants.disc, 0.5),
  'necklace.tennis': worn(necks.tennisNecklace),
  'necklace.station': worn(necks.stationNecklace),
  'necklace.riviera': worn(necks.riviera),
  'necklace.fringe': worn(necks.fringe),
  'bracelet.tennis': flat(wrists.tennisBracelet, 62, 0.86, 'front'),
  'bracelet.station': flat(wrists.stationBracelet, 62, 0.86, 'front'),
  'bracelet.links': flat(wrists.links, 62, 0.86, 'front'),
  'bangle.plain': onEdge(wrists.plainBangle, 31.6),
  'bangle.pave': onEdge(wrists.paveBangle, 31.2),
  'bangle.twist': onEdge(wrists.twistBangle, 34.4),
  'bangle.kada': onEdge(wrists.kada, 32.4),
  'chain.cable': worn(necks.plainChain),
  'chain.curb': worn(necks.plainChain),
  'chain.rope': worn(necks.plainChain),
  'set.fringe': worn(necks.bridalSet),
  'set.pendant': hung(pendants.pendantSet, 0.74),
  'mangalsutra.halo': hung(pendants.mangalsutra, 0.3),
  'mangalsutra.bar': hung(pendants.mangalsutra, 0.5),
  'nose.stone': flat(wrists.nosePin, 46, 0.6),
  'nose.flower': flat(wrists.nosePin, 46, 0.6),
  'cufflink.round': flat(wrists.cufflinks, 34, 0.8, 'left'),
  'cufflink.square': flat(wrists.cufflinks, 34, 0.8, 'left'),
};

/** Puts the piece on the table, turned by so many degrees. */
export function lay(scene: Scene, look: Geometry, turn: number) {
  const model = MODELS[look.model];
  if (!model) throw new Error(`There is no drawing of ${look.model}.`);
  const far = model.hangs ? turn / 4 : turn;
  model.build(scene, look, within(spun(0, far, 0), model.stance));
  return model;
}
