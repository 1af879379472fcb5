import { registerRootComponent } from 'expo';

import { appValue } from '@/context/app';
import { whenRestored } from '@/context/start';
import { loadToken } from '@/net/storefront';

import { App } from './App';
import { bootstrap } from './bootstrap';
import { loadScreen } from './routing/routes';
import { launchRoute } from './start/nextRoute';

/** A quick start draws its first page at once; the browser shows the page's ground meanwhile. */
const PATIENCE = 400;

async function prepareFirstPage() {
  // Most likely, and on its way while the servers are asked.
  const token = await loadToken();
  void loadScreen(token ? 'Main' : 'Login').catch(() => undefined);
  await whenRestored();
  const app = appValue.get();
  await loadScreen(launchRoute(app, app));
}

// Installs the loader for `import()`, which would otherwise run only when `expo` is first used.
// eslint-disable-next-line @typescript-eslint/no-require-imports
require('expo');
bootstrap();

const late = new Promise((end) => setTimeout(end, PATIENCE));
void Promise.race([prepareFirstPage().catch(() => undefined), late]).then(() =>
  registerRootComponent(App),
);
