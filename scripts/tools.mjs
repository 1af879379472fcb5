// What the project's commands share.
import { spawn } from 'node:child_process';
import path from 'node:path';

/** A failure that is printed without a stack trace. */
export class UserError extends Error {
  constructor(sentence) {
    super(sentence);
    this.userMessage = sentence;
  }
}

/** The file behind a package's command, run by this very Node.js. */
const bin = {
  expo: 'expo/bin/cli',
  tsc: 'typescript/bin/tsc',
  eslint: 'eslint/bin/eslint.js',
  prettier: 'prettier/bin/prettier.cjs',
  vitest: 'vitest/vitest.mjs',
  playwright: '@playwright/test/cli.js',
  tsx: 'tsx/dist/cli.mjs',
};

/** Runs a package's command and returns its exit code and output. */
export function run(command, args, { env = {}, quiet = false, cwd } = {}) {
  return new Promise((resolve, reject) => {
    const child = spawn(process.execPath, [path.resolve('node_modules', bin[command]), ...args], {
      env: { ...process.env, ...env },
      stdio: ['ignore', 'pipe', 'pipe'],
      cwd,
    });
    let output = '';
    for (const [from, to] of [
      [child.stdout, process.stdout],
      [child.stderr, process.stderr],
    ]) {
      from.setEncoding('utf8');
      from.on('data', (text) => {
        output += text;
        if (!quiet) to.write(text);
      });
    }
    child.on('error', reject);
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

/** Runs a long-lived command attached to this terminal, until it ends or is stopped. */
export function runAttached(command, args, env = {}) {
  const child = spawn(process.execPath, [path.resolve('node_modules', bin[command]), ...args], {
    env: { ...process.env, ...env },
    stdio: 'inherit',
  });
  for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => child.kill(signal));
  process.on('exit', () => child.kill());
  return new Promise((resolve) => child.on('close', (code) => resolve(code ?? 0)));
}
