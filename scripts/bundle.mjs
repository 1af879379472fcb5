// Builds the app into a folder of dist/: web, android, or phone.
import { createHash } from 'node:crypto';
import {
  existsSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import path from 'node:path';

import { writeNotices } from './notices.mjs';
import { run, UserError } from './tools.mjs';

const SOURCES = [
  'src',
  'assets',
  'editions',
  'app.config.ts',
  'babel.config.js',
  'metro.config.js',
  'public',
  'package-lock.json',
];

/** An Android build needs a server; this is the host machine as an emulator sees it. */
export const TEST_SERVER = {
  VELMORA_SERVER_ROOT: process.env.VELMORA_SERVER_ROOT ?? 'http://10.0.2.2:8787',
};

const OPTIONS = {
  web: ['-p', 'web'],
  android: ['-p', 'android'],
  // The release bundle as JavaScript, for the bench; the source map names its modules.
  release: ['-p', 'android', '--no-bytecode', '--source-maps'],
  // The same as a script that Node.js can run, for the e2e tests in the mocked native runtime.
  phone: ['-p', 'android', '--dev', '--no-minify', '--no-bytecode'],
};

/** Builds unless the last build was made of the very same sources and settings. */
export async function bundle(platform, env = {}) {
  const target = `dist/${platform}`;
  const stamp = path.join(target, '.sources');
  const sources = fingerprint({ ...process.env, ...env });
  if (existsSync(stamp) && readFileSync(stamp, 'utf8') === sources) return { fresh: false };

  // Into a folder of its own first, so that a running server keeps a complete build meanwhile.
  const fresh = `dist/.${platform}-${process.pid}`;
  const how = ['export', ...OPTIONS[platform], '--output-dir', fresh];
  const { code, output } = await run('expo', how, {
    env: {
      ...env,
      NODE_ENV: platform === 'phone' ? 'development' : 'production',
      CI: '1',
      BUILD_FOR: platform === 'web' ? 'browser' : 'phone',
    },
    quiet: true,
  });
  if (code) {
    rmSync(fresh, { recursive: true, force: true });
    throw buildError(output);
  }
  if (platform === 'web') writeNotices(fresh);
  writeFileSync(path.join(fresh, '.sources'), sources);
  rmSync(target, { recursive: true, force: true });
  renameSync(fresh, target);
  return { fresh: true };
}

/** A wrong setting is reported in one sentence; anything else needs the whole output. */
export const buildError = (output) =>
  new UserError(
    /(?:Error: )?((?:There is no edition|The edition|\w+ is not a valid (?:origin|address|version)).*)/.exec(
      output,
    )?.[1] ?? `The build failed:\n${output}`,
  );

/** A hash of the build settings and the given files. */
export function fingerprint(env, sources = SOURCES) {
  const hash = createHash('sha1');
  for (const name of Object.keys(env).sort()) {
    if (
      /^(EDITION|APP_\w+|\w+_(SERVER_ROOT|SITE_ORIGIN)|QUENZA_ERP_ALT_HOST|EXPO_PROJECT_ID|ICON_FONT_ORIGIN|GOOGLE_SERVICES_FILE)$/.test(
        name,
      )
    ) {
      hash.update(`${name}=${env[name]}\n`);
    }
  }
  for (const source of sources) addFile(hash, source);
  return hash.digest('hex');
}

function addFile(hash, file) {
  const { mtimeMs, size } = statSync(file);
  if (!statSync(file).isDirectory()) return hash.update(`${file} ${size} ${mtimeMs}\n`);
  for (const name of readdirSync(file).sort()) addFile(hash, path.join(file, name));
}
