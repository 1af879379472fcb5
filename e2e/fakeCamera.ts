import { mkdirSync, renameSync } from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';

import { launchOptions } from '../scripts/chromium.mjs';

/** A worker runs one test at a time, so its tests can share a file. */
const VIDEO = path.resolve(`.cache/camera/${process.env.TEST_PARALLEL_INDEX}.mjpeg`);

/** For `test.use()`, at the top of a file: Chromium plays a file as its camera. */
export const FAKE_CAMERA = {
  permissions: ['camera'],
  launchOptions: {
    ...launchOptions(),
    args: ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${VIDEO}`],
  },
};

/**
 * Shows an image to the fake camera; call it before the camera starts. At the default width, a
 * tag's barcode fills about 70 % of the scanner's frame at 2× zoom.
 */
export async function holdBeforeCamera(image: Buffer, width = 390) {
  const input = await sharp(image).resize({ width }).toBuffer();
  mkdirSync(path.dirname(VIDEO), { recursive: true });
  await sharp({ create: { width: 1080, height: 1920, channels: 3, background: '#e8e4dc' } })
    .composite([{ input }])
    .jpeg({ quality: 95 })
    .toFile(`${VIDEO}.new`);
  renameSync(`${VIDEO}.new`, VIDEO);
}
