/*
 * Starts the sample shop from the command line and keeps it running until a signal ends it. The
 * options are checked first, so a bad port or folder fails before anything is opened. Once the
 * shop and the try-on sites are open, photos are rendered in the background. Errors from the
 * startup end up in one handler at the bottom, which prints a short message and exits with code 1.
 */
import { existsSync } from 'node:fs';
import { parseArgs } from 'node:util';

import { people } from './data/people';
import { allPieces } from './data/pieces';
import { photograph } from './images/studio';
import { prerenderModels } from './photoSearch';
import { inStock } from './records';
import { startShop } from './server';
import { openTryOnSites } from './tryOn';

const USAGE = 'Usage: tsx sample/main.ts [--port N] [--host ADDRESS] [--web FOLDER]';

async function main() {
  const { values } = parseArgs({
    options: { port: { type: 'string' }, host: { type: 'string' }, web: { type: 'string' } },
  });
  const port = Number(values.port ?? 8787);
  // Text such as `80a` becomes NaN and fails the integer test. 0 is accepted, by convention a
  // request for a free port, so the address printed later comes from `shop.url`.
  if (!Number.isInteger(port) || port < 0 || port > 65535) {
    throw new Error(`${values.port} is no port: it must be a number from 0 to 65535.`);
  }
  if (values.web && !existsSync(`${values.web}/index.html`)) {
    throw new Error(`There is no browser build in ${values.web}.`);
  }
  const log = (line: string) => console.log(line);
  const host = values.host ?? '127.0.0.1';
  const shop = await startShop({ port, host, webRoot: values.web, log, recordBodies: false });
  const closeSites = openTryOnSites(host);
  const [customer] = people().customers;
  console.log(`The sample shop is open: ${shop.url.replace('127.0.0.1', 'localhost')}`);
  console.log(`Sign in as ${customer?.email} with the password "${customer?.password}".`);

  // Not awaited, so the shop can be used meanwhile. The models wait for the photos, and a failure
  // is dropped because rendering ahead is optional.
  prerenderPhotos()
    .then(() => prerenderModels(inStock(shop.state)))
    .catch(() => undefined);
  // Registered with `once`: if closing hangs, a second signal of the same kind meets no handler
  // and ends the process.
  const leave = () => {
    closeSites();
    void shop.close().then(() => process.exit(0));
  };
  process.once('SIGINT', leave).once('SIGTERM', leave);
}

/** The first screens' photos are ready by the time somebody has signed in. */
async function prerenderPhotos() {
  for (const { look, photos } of allPieces().slice(0, 60)) {
    // One photo at a time, and the first of a piece only. The inner catch lets the loop go on
    // after a failed piece.
    if (photos) await photograph(look, 0, photos, 480).catch(() => undefined);
  }
}

main().catch((error: NodeJS.ErrnoException) => {
  if (error.code === 'EADDRINUSE') {
    // Node's listen errors carry the port, which the general error type doesn't declare.
    const { port } = error as { port?: number };
    console.error(`Port ${port} is in use: end the other program, or choose another with --port.`);
  } else if (error.code?.startsWith('ERR_PARSE_ARGS')) {
    console.error(`${error.message}\n${USAGE}`);
  } else {
    console.error(error.message);
  }
  process.exit(1);
});
