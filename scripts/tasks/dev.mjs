import { runAttached } from '../tools.mjs';

const SHOP = 'http://localhost:8787';

/** The app with hot reload, against the sample shop. */
export default async function dev(args) {
  const env = { APP_SAMPLE_SHOP: SHOP };
  // Expo ends with an error where it can't open a browser, as in a container or over SSH.
  const displays = ['DISPLAY', 'WAYLAND_DISPLAY', 'WSL_DISTRO_NAME'];
  if (process.platform === 'linux' && !displays.some((name) => process.env[name])) {
    env.BROWSER = process.env.BROWSER || 'none';
  }
  const code = await Promise.race([
    runAttached('tsx', ['sample/main.ts', '--port', '8787']),
    runAttached('expo', ['start', '--web', '--port', '8080', ...args], env),
  ]);
  process.exit(code);
}
