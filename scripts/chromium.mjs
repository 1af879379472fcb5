// Finds the browser that the e2e tests and the bench drive.
import { spawnSync } from 'node:child_process';
import { accessSync, constants, existsSync } from 'node:fs';
import path from 'node:path';

import { UserError } from './tools.mjs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** Where Chromium is: the setting CHROMIUM, else on PATH, else Playwright's own; none when missing. */
function findChromium() {
  // Returned without a check here; needChromium tests the setting before it relies on this.
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  // The order of PATH outranks the order of NAMES: google-chrome in the first folder wins over
  // chromium in the second.
  for (const folder of (process.env.PATH ?? '').split(path.delimiter)) {
    for (const name of NAMES) {
      const file = path.join(folder, name);
      if (canRun(file)) return file;
    }
  }
  return undefined;
}

/** For launching it in tests: it finds the same fonts on every machine. */
export const launchOptions = () => ({
  executablePath: findChromium(),
  env: { ...process.env, FONTCONFIG_FILE: path.resolve('sample/fonts.conf') },
});

export async function needChromium() {
  // A wrong setting stops here with an error instead of leading to the use of another browser or
  // an installation.
  if (process.env.CHROMIUM && !canRun(process.env.CHROMIUM)) {
    throw new UserError(`CHROMIUM names no program that can be run: ${process.env.CHROMIUM}`);
  }
  const found = findChromium() ?? (await playwrightOwn());
  if (found) return found;

  console.log('Installing Chromium…');
  const quiet = { stdio: 'ignore' };
  // The system package needs root and apt-get. Where getuid doesn't exist, as on Windows, the
  // comparison is false and Playwright's installer runs.
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    spawnSync('apt-get', ['update'], quiet);
    spawnSync('apt-get', ['install', '-y', '--no-install-recommends', 'chromium'], quiet);
  } else {
    const cli = path.resolve('node_modules/@playwright/test/cli.js');
    spawnSync(process.execPath, [cli, 'install', 'chromium'], quiet);
  }
  // The installers' exit codes are not looked at; whether a browser can now be found decides.
  const installed = findChromium() ?? (await playwrightOwn());
  if (installed) return installed;
  throw new UserError('No browser was found: install Chromium, or set CHROMIUM to where it is.');
}

async function playwrightOwn() {
  // Imported only here, so Playwright isn't loaded when the setting or PATH already gives a
  // browser.
  const { chromium } = await import('@playwright/test');
  // Playwright names the path where its browser belongs even if it isn't installed, hence the
  // test.
  return canRun(chromium.executablePath()) ? chromium.executablePath() : undefined;
}

function canRun(file) {
  try {
    accessSync(file, constants.X_OK);
    return true;
  } catch {
    return false;
  }
}
