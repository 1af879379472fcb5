import { readFileSync, rmSync } from 'node:fs';

import { bundle } from '../bundle.mjs';
import { needChromium } from '../chromium.mjs';
import { run } from '../tools.mjs';

const UNIT = '.cache/unit.json';
const JOURNEYS = '.cache/journeys.json';
const totals = { passed: 0, failed: 0 };

/** Everything: types, linter, format, unit tests, all builds, and the journeys. */
export default async function test() {
  rmSync(UNIT, { force: true });
  rmSync(JOURNEYS, { force: true });

  await Promise.all([
    step('types', () => command('tsc', ['--noEmit'])),
    step('linter', () =>
      command('eslint', ['.', '--max-warnings=0', '--cache', '--cache-location=.cache/eslint']),
    ),
    step('format', () => command('prettier', ['--check', '--log-level=warn', '.'])),
    step('browser build', () => bundle('web')),
  ]);
  await unitTests();
  const server = {
    VELMORA_SERVER_ROOT: process.env.VELMORA_SERVER_ROOT ?? 'http://10.0.2.2:8787',
  };
  await step('Android bundle', () => bundle('android', server));
  await step('Android script', () => bundle('phone', server));
  await journeys();

  console.log(`\n${totals.passed} passed, ${totals.failed} failed`);
  process.exit(totals.failed ? 1 : 0);
}

async function step(name, work) {
  const start = Date.now();
  const failure = await work().then(
    () => null,
    (error) => error.told ?? error.stack,
  );
  totals[failure ? 'failed' : 'passed']++;
  if (failure) console.error(`\n✗ ${name}\n${failure}`);
  else console.log(`✓ ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
}

async function command(name, args) {
  const { code, output } = await run(name, args, { quiet: true });
  if (code) throw Object.assign(new Error(output), { told: output });
}

async function unitTests() {
  const { code } = await run('vitest', [
    'run',
    '--reporter=dot',
    '--reporter=json',
    `--outputFile.json=${UNIT}`,
  ]);
  count('unit tests', code, () => {
    const { numPassedTests, numFailedTests, testResults } = read(UNIT);
    const broken = testResults.filter(
      (file) => file.status === 'failed' && !file.assertionResults.length,
    );
    return [numPassedTests, numFailedTests + broken.length];
  });
}

async function journeys() {
  const env = { CHROMIUM: await needChromium(), PLAYWRIGHT_JSON_OUTPUT_NAME: JOURNEYS };
  const { code } = await run('playwright', ['test', '--reporter=line,json'], { env });
  count('journeys', code, () => {
    const { expected, unexpected, flaky } = read(JOURNEYS).stats;
    return [expected, unexpected + flaky];
  });
}

/** A run that died without a word of its tests is a failure, too. */
function count(name, code, figures) {
  let passed = 0;
  let failed = 0;
  try {
    [passed, failed] = figures();
  } catch (error) {
    console.error(`✗ ${name}: no results (${error.message})`);
  }
  totals.passed += passed;
  totals.failed += failed || (code || !passed ? 1 : 0);
}

const read = (file) => JSON.parse(readFileSync(file, 'utf8'));
