// The steps that `npm run check` and `npm test` are made of, and their tally.
import { readFileSync, rmSync } from 'node:fs';

import { needChromium } from './chromium.mjs';
import { run, UserError } from './tools.mjs';

const totals = { passed: 0, failed: 0 };

export const ESLINT_ARGS = ['--max-warnings=0', '--cache', '--cache-location=.cache/eslint'];
export const PRETTIER_ARGS = ['--log-level=warn', '--cache', '--cache-location=.cache/prettier'];

/**
 * Catches the rejection of work and tallies it instead of passing it on, so steps running side by
 * side all finish and finish() decides the exit code.
 */
export async function step(name, work) {
  const start = Date.now();
  const failure = await work().then(
    () => null,
    (error) => error.userMessage ?? error.stack,
  );
  totals[failure ? 'failed' : 'passed']++;
  if (failure) console.error(`\n✗ ${name}\n${failure}`);
  else console.log(`✓ ${name} (${((Date.now() - start) / 1000).toFixed(1)} s)`);
}

/**
 * A tool's output is held back and becomes the error's text, so step prints it only on failure.
 */
async function command(name, args) {
  const { code, output } = await run(name, args, { quiet: true });
  if (code) throw new UserError(output);
}

export const staticChecks = () =>
  Promise.all([
    step('types', () => command('tsc', ['--noEmit'])),
    step('lint', () => command('eslint', ['.', ...ESLINT_ARGS])),
    step('format', () => command('prettier', ['--check', ...PRETTIER_ARGS, '.'])),
  ]);

export async function unitTests() {
  const report = '.cache/unit.json';
  // Without this, a runner that dies early would be counted with the figures of the run before.
  rmSync(report, { force: true });
  const reporters = ['--reporter=dot', '--reporter=json', `--outputFile.json=${report}`];
  const { code } = await run('vitest', ['run', ...reporters]);
  count('unit tests', code, () => {
    const { numPassedTests, numFailedTests, testResults } = read(report);
    // A file that fails before any of its tests run has no failed test to count, so it adds one
    // itself: 2 failed tests and 1 such file give 3.
    const broken = testResults.filter(
      (file) => file.status === 'failed' && !file.assertionResults.length,
    );
    return [numPassedTests, numFailedTests + broken.length];
  });
}

export async function e2eTests(args = []) {
  const report = '.cache/e2e.json';
  rmSync(report, { force: true });
  const env = { CHROMIUM: await needChromium(), PLAYWRIGHT_JSON_OUTPUT_NAME: report };
  const { code } = await run('playwright', ['test', '--reporter=dot,json', ...args], { env });
  count('e2e tests', code, () => {
    const { expected, unexpected, flaky } = read(report).stats;
    // A flaky test, which passed only on a retry, counts as failed.
    return [expected, unexpected + flaky];
  });
}

/**
 * Call it last: it ends the process, with 1 if anything failed.
 */
export function finish() {
  console.log(`\n${totals.passed} passed, ${totals.failed} failed`);
  process.exit(totals.failed ? 1 : 0);
}

/** A runner that died without reporting its tests counts as a failure, too. */
function count(name, code, figures) {
  let passed = 0;
  let failed = 0;
  try {
    [passed, failed] = figures();
  } catch (error) {
    console.error(`✗ ${name}: no results (${error.message})`);
  }
  totals.passed += passed;
  // Reported failures count as they are. With none, a bad exit code or zero passed tests adds one:
  // 12 passed with code 1 gives 1 failure, and so does an unreadable report, which leaves both
  // figures at 0.
  totals.failed += failed || (code || !passed ? 1 : 0);
}

const read = (file) => JSON.parse(readFileSync(file, 'utf8'));
