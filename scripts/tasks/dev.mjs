import { runAttached } from '../tools.mjs';

const SHOP = 'http://localhost:8787';

/** The app with hot reload, against the sample shop. */
export default async function dev(args) {
  const servers = ['VELMORA', 'QUENZA', 'HALCYRA', 'FALLBACK', 'ONBOARDING'].map((firm) => [
    `${firm}_SERVER_ROOT`,
    process.env[`${firm}_SERVER_ROOT`] ?? SHOP,
  ]);
  const codes = await Promise.race([
    runAttached('tsx', ['sample/main.ts', '--port', '8787']),
    runAttached('expo', ['start', '--web', '--port', '8080', ...args], Object.fromEntries(servers)),
  ]);
  process.exit(codes);
}
