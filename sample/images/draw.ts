/*
 * Turns a piece's geometry and a view of it into a finished picture. The model is laid into a new
 * scene, which `framed` must measure afterwards to place the camera. For a close-up the camera's
 * target then moves to the part that matters, and the oversized rendering is scaled down and
 * encoded.
 */
import sharp from 'sharp';

import { framed } from './camera';
import { lay } from './models';
import { render } from './render';
import { Scene } from './scene';
import type { View } from './views';
import type { Geometry } from '../data/geometry';

export interface Job {
  look: Geometry;
  view: View;
  width: number;
  format: 'jpeg' | 'webp';
}

/** Images are rendered larger by this factor and then scaled down, which smooths the edges. */
const FINER = 1.4;

export async function draw({ look, view, width, format }: Job): Promise<Buffer> {
  const scene = new Scene();
  const { height, fill, heart, runsOut } = lay(scene, look, view.turn);
  const camera = framed(scene, {
    height: Math.min(84, height + view.higher),
    fill: fill * view.closer,
    turning: view.turning,
    runsOut,
  });
  const [x, y, z] = camera.at;
  const close = view.closer - 1;
  // `framed` divided the piece's extent by `fill * view.closer`, so multiplying by both gives that
  // extent back. A 20 mm piece moves the target 5 mm to the left.
  const aside = heart === 'left' && close ? (camera.span * fill * view.closer) / 4 : 0;
  const lift = heart === 'top' ? (camera.span * close) / 1.8 : 0;
  const nearer = heart === 'front' && close ? camera.span * fill * view.closer * 0.42 : 0;
  const size = Math.round(width * FINER);
  const pixels = render(
    scene,
    { ...camera, at: [x - aside, y + lift, z + nearer] },
    view.backdrop,
    size,
  );
  const image = sharp(pixels, { raw: { width: size, height: size, channels: 3 } }).resize(width);
  return format === 'jpeg'
    ? image.jpeg({ quality: 84 }).toBuffer()
    : image.webp({ quality: 80 }).toBuffer();
}
