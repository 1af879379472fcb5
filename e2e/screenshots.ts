import type { Page } from '@playwright/test';
import { mkdirSync } from 'node:fs';
import sharp from 'sharp';

const FOLDER = '.cache/screenshots';

/** Pass as `storage`, so that the app follows the colour scheme that `screenshots` emulates. */
export const SYSTEM_THEME = { qv_theme: JSON.stringify({ mode: 'system' }) };

/**
 * For looking at a screen while building it: saves it 360 wide, light on the left and dark on the
 * right, as `.cache/screenshots/<name>.png`. A greater `height` shows more of a long screen.
 */
export async function screenshots(page: Page, name: string, height = 780) {
  await page.setViewportSize({ width: 360, height });
  const images: Buffer[] = [];
  for (const colorScheme of ['dark', 'light'] as const) {
    await page.emulateMedia({ colorScheme });
    await page.waitForTimeout(700);
    images.unshift(await page.screenshot({ scale: 'css' }));
  }
  mkdirSync(FOLDER, { recursive: true });
  await sharp({ create: { width: 730, height, channels: 3, background: '#888' } })
    .composite(images.map((input, index) => ({ input, left: index * 370, top: 0 })))
    .toFile(`${FOLDER}/${name}.png`);
}
