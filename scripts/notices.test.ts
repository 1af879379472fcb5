/*
 * Writes this project's own notices into a temporary folder, then looks for packages and licence
 * texts that must be there and for build tools that must not.
 */
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { expect, it } from 'vitest';

import { writeNotices } from './notices.mjs';

it('names what ships inside the app, with its licence', () => {
  const folder = mkdtempSync(path.join(os.tmpdir(), 'notices-'));
  writeNotices(folder);
  const text = readFileSync(path.join(folder, 'third-party-notices.txt'), 'utf8');
  rmSync(folder, { recursive: true });
  for (const name of ['@fontsource/roboto', 'pdfjs-dist', '@vladmandic/face-api', 'zxing-wasm']) {
    // Titles stand on lines of their own, so `m` anchors the name there.
    expect(text).toMatch(new RegExp(`^${name} \\d`, 'm'));
  }
  expect(text).toContain('SIL OPEN FONT LICENSE');
  expect(text).toContain('The PDFium Authors');
  expect(text).not.toMatch(/^(metro|eslint|vitest) \d/m);
});
