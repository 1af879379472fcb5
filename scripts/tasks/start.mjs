import { bundle } from '../bundle.mjs';
import { runAttached } from '../tools.mjs';

/** The app as people will use it, with the sample shop behind it, at one address. */
export default async function start(args) {
  process.env.APP_ALL_SECTIONS ??= '1';
  console.log('Building the app…');
  await bundle('web', { APP_SAMPLE_SHOP: 'page' });
  process.exit(await runAttached('tsx', ['sample/main.ts', '--web', 'dist/web', ...args]));
}
