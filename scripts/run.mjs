// Runs one of the project's commands after seeing to what it needs: Node.js and the packages.
// It stays plain, so that an old Node.js can still read it and say what is wrong.
import { spawnSync } from 'node:child_process';
import { existsSync, lstatSync, statSync } from 'node:fs';

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  stop(`This project needs Node.js 20.19 or newer; this is ${process.versions.node}.`);
}

const installed = 'node_modules/.package-lock.json';
// Installing through a link would first empty the packages of the checkout that it leads to.
const isBorrowed = lstatSync('node_modules', { throwIfNoEntry: false })?.isSymbolicLink();
const isCurrent = () =>
  existsSync(installed) && statSync(installed).mtimeMs >= statSync('package-lock.json').mtimeMs;
if (!isBorrowed && !isCurrent()) {
  console.log('Installing the packages…');
  const { status } = spawnSync('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
  if (status) stop('The packages could not be installed: see the lines above.');
}

// No step but the installation needs a network.
Object.assign(process.env, { EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1' });

const [task, ...args] = process.argv.slice(2);
try {
  (await import('./packaged-files.js')).copyPackagedFiles();
  const { default: run } = await import(`./tasks/${task}.mjs`);
  await run(args);
} catch (error) {
  stop(error?.userMessage ?? error?.stack ?? String(error));
}

function stop(message) {
  console.error(message);
  process.exit(1);
}
