/*
 * Turns one job into an encoded square picture. The model is laid into a fresh scene, a camera is
 * fitted round it, and the rendered bytes are shrunk and encoded by sharp. Laying has to come
 * before framing, because the camera is fitted to the points already in the scene.
 */
import sharp from 'sharp';

import type { Look } from '../data/look';
import { lay } from './models';
import { framed, render } from './render';
import { Scene } from './scene';
import type { View } from './views';

export interface Job {
  look: Look;
  view: View;
  width: number;
  format: 'jpeg' | 'webp';
}

/** Drawn larger than it is asked for and made smaller: that smooths every edge. */
const FINER = 1.5;

export async function draw({ look, view, width, format }: Job): Promise<Buffer> {
  const scene = new Scene();
  const { height, fill, onEdge } = lay(scene, look, view.turn);
  const camera = framed(scene, {
    height: Math.min(84, height + view.higher),
    fill: fill * view.closer,
    turning: view.turning,
  });
  // Close up, a ring is about its head.
  const lift = onEdge ? (camera.span * (view.closer - 1)) / 3.4 : 0;
  const [x, y, z] = camera.at;
  // Whole pixels are needed for the raw buffer: a width of 401 gives 602.
  const size = Math.round(width * FINER);
  const pixels = render(scene, { ...camera, at: [x, y + lift, z] }, view.backdrop, size);
  const picture = sharp(pixels, { raw: { width: size, height: size, channels: 3 } }).resize(width);
  return format === 'jpeg'
    ? picture.jpeg({ quality: 82, mozjpeg: true }).toBuffer()
    : picture.webp({ quality: 80 }).toBuffer();
}
