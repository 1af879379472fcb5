import type { test } from '@playwright/test';
import { mkdirSync, renameSync } from 'node:fs';
import path from 'node:path';
import sharp from 'sharp';

/**
 * A worker runs one test at a time, so its tests can share a file. The path is relative, because
 * Chromium can misread an accent in the project's own path.
 */
const VIDEO = `.cache/camera/${process.env.TEST_PARALLEL_INDEX}.mjpeg`;
const ARGS = ['--use-fake-device-for-media-stream', `--use-file-for-fake-video-capture=${VIDEO}`];

/** For `test.use()`, at the top of a file: Chromium plays a file as its camera. */
export const FAKE_CAMERA: Parameters<typeof test.use>[0] = {
  permissions: ['camera'],
  launchOptions: ({ launchOptions }, use) => use({ ...launchOptions, args: ARGS }),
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
