import path from 'node:path';

import { bundle } from '../bundle.mjs';
import { needChromium } from '../chromium.mjs';
import { run, runAttached, UserError } from '../tools.mjs';

/** The app against the emptiest app there is, built by the same tools and run in the same browser. */
export default async function bench(args) {
  const CHROMIUM = await needChromium();
  console.log('Building the app and what it is measured against…');
  await bundle('web');
  for (const name of ['empty', 'blocks']) {
    const { code, output } = await run(
      'expo',
      ['export', '-p', 'web', '--output-dir', path.resolve('dist', name)],
      { cwd: path.resolve('bench', name), quiet: true, env: { CI: '1', NODE_ENV: 'production' } },
    );
    if (code) throw new UserError(`bench/${name} could not be built:\n${output}`);
  }
  process.exit(await runAttached('tsx', ['bench/main.ts', ...args], { CHROMIUM }));
}
