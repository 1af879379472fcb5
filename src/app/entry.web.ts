import { registerRootComponent } from 'expo';

import { appValue } from '@/context/app';
import { whenRestored } from '@/context/start';
import { getLang, onLanguageChange } from '@/i18n/languages';
import { loadToken } from '@/net/storefront';
// Imported early, so that the back key closes a dialog on the first screen too.
import '@/platform/backKey';

import { App } from './App';
import { bootstrap } from './bootstrap';
import { loadScreen } from './routing/routes';
import { launchRoute } from './start/nextRoute';
import { registerSystemFonts } from './systemFonts/register.web';

/**
 * How long the first render may wait for the session and the first screen. Showing the splash screen
 * in between takes longer than that.
 */
const MAX_WAIT_MS = 200;

async function preloadFirstScreen() {
  // Prefetch the likeliest screen while the session is restored.
  const token = await loadToken();
  void loadScreen(token ? 'Main' : 'Login').catch(() => undefined);
  await whenRestored();
  const app = appValue.get();
  await loadScreen(launchRoute(app, app));
}

// Installs the loader for `import()`, which would otherwise run only when `expo` is first used.
// eslint-disable-next-line @typescript-eslint/no-require-imports
require('expo');
registerSystemFonts();
// The language in which a screen reader speaks.
onLanguageChange(() => (document.documentElement.lang = getLang()));
bootstrap();

const timeout = new Promise((resolve) => setTimeout(resolve, MAX_WAIT_MS));
void Promise.race([preloadFirstScreen().catch(() => undefined), timeout]).then(() =>
  registerRootComponent(App),
);
