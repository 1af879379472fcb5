/*
 * Prepares the bundles and baselines of the chosen benchmarks, then hands over to `bench/main.ts`.
 * The setups run one after another, and the variables they return are merged into that program's
 * environment. Its exit code becomes this command's own.
 */
import path from 'node:path';

import { bundle, TEST_SERVER } from '../bundle.mjs';
import { needChromium } from '../chromium.mjs';
import { run, runAttached, UserError } from '../tools.mjs';

/** Builds what each benchmark needs and returns any environment variables for it. */
const SETUP = {
  async start() {
    await bundle('release', TEST_SERVER);
    await buildBaseline('empty', 'android', ['--no-bytecode', '--source-maps']);
  },
  'web-start': () => setUpBrowser('empty'),
  scroll: () => setUpBrowser('flash-list'),
  async renders() {
    await bundle('phone', TEST_SERVER);
  },
  async routes() {
    await bundle('release', TEST_SERVER);
  },
};

/** Runs all benchmarks, or the named ones: `npm run bench -- start`. */
export default async function bench(args) {
  const all = Object.keys(SETUP);
  const unknown = args.find((name) => !all.includes(name));
  if (unknown)
    throw new UserError(`Unknown benchmark "${unknown}". Choose from: ${all.join(', ')}.`);
  const names = args.length ? args : all;

  console.log('Building the app and the baselines…');
  const env = {};
  // A setup that returns nothing adds nothing: `Object.assign` skips undefined.
  for (const name of names) Object.assign(env, await SETUP[name]());
  process.exit(await runAttached('tsx', ['bench/main.ts', ...names], env));
}

/**
 * Chromium comes first, so that a failure there stops the command before any build.
 */
async function setUpBrowser(baseline) {
  const CHROMIUM = await needChromium();
  await bundle('web');
  await buildBaseline(baseline, 'web');
  return { CHROMIUM };
}

async function buildBaseline(name, platform, options = []) {
  // Absolute, because the command runs in the baseline's own folder and would resolve a relative
  // path there. The output is held back and shown only on failure.
  const outputDir = path.resolve('dist', `${name}-${platform}`);
  const { code, output } = await run(
    'expo',
    ['export', '-p', platform, ...options, '--output-dir', outputDir],
    { cwd: path.resolve('bench', name), quiet: true, env: { CI: '1', NODE_ENV: 'production' } },
  );
  if (code) throw new UserError(`bench/${name} failed to build:\n${output}`);
}
