import { registerRootComponent } from 'expo';

import { appValue } from '@/context/app';
import { whenRestored } from '@/context/start';
import { loadToken } from '@/net/storefront';
import { Animated } from '@/ui/Animated';

import { App } from './App';
import { begin } from './begin';
import { loadPage } from './routes';
import { launchRoute } from './start/nextRoute';
import { refuseOtherBrowsersRules } from './styleRules.web';

/** A quick start draws its first page at once; the browser shows the page's ground meanwhile. */
const PATIENCE = 400;

async function prepareFirstPage() {
  // Most likely, and on its way while the servers are asked.
  const token = await loadToken();
  void loadPage(token ? 'Main' : 'Login').catch(() => undefined);
  // The questions to the servers are on their way, too: they wait for the credential.
  setTimeout(runToolkit);
  await whenRestored();
  const app = appValue.get();
  await loadPage(launchRoute(app, app));
}

/* eslint-disable @typescript-eslint/no-require-imports --
   Modules run when something of them is first used; these run now. */
refuseOtherBrowsersRules();
// Teaches the bundle to load its parts.
require('expo');
begin();
// While the device and the servers answer.
require('./App');

/** Every first page is drawn with these. */
function runToolkit() {
  require('react-dom/client');
  require('react-native-web/dist/exports/ScrollView');
  require('react-native-web/dist/exports/Text');
  require('react-native-web/dist/exports/TextInput');
  void Animated.ScrollView;
}

const late = new Promise((end) => setTimeout(end, PATIENCE));
void Promise.race([prepareFirstPage().catch(() => undefined), late]).then(() =>
  registerRootComponent(App),
);
