/*
 * Decides at the top of the app whether the user gets the router or a blocking screen. The checks
 * run in a fixed order: embed loading, embed sign-in failure, maintenance, then forced update, and
 * the first match wins. If none matches, the starting route is worked out and handed to the
 * navigation provider. The hooks run before the first return, as React requires the same hooks on
 * each render.
 */
import { lazy, useState } from 'react';

import { APP_MODE, IS_EMBED } from '@/config';
import { useConfig, useSession } from '@/context/app';
import { installedVersion } from '@/platform/appInfo';
import { AppSwitchListener, SectionSwitcher } from '@/screens/auth';
import { useTheme } from '@/theme/current';
import { NavProvider } from '@/ui/navigation/nav';

import { vcmp } from './versions';
import { ErrorScreen } from '../ErrorScreen';
import { ModuleLoading } from '../ModuleLoading';
import { Router } from '../routing/Router';
import { launchRoute, startPortal } from '../start/nextRoute';

/**
 * React.lazy expects a default export, so the named one is mapped to it. The module loads when
 * first rendered.
 */
const MaintenanceModeScreen = lazy(() =>
  import('./maintenance/MaintenanceModeScreen').then((m) => ({
    default: m.MaintenanceModeScreen,
  })),
);
const ForceUpdateScreen = lazy(() =>
  import('./ForceUpdateScreen').then((m) => ({ default: m.ForceUpdateScreen })),
);

/** Renders the router, unless loading, an error, maintenance or a forced update blocks it. */
export function Gate() {
  const configuration = useConfig();
  const session = useSession();
  const theme = useTheme();
  const { config, loading } = configuration;
  const { error } = session;
  const { app, settings } = config;
  const inMaintenance = app.maintenance || !app.app_enabled;
  const [hadMaintenance, setHadMaintenance] = useState(false);
  // Setting state while rendering is allowed here because the guard stops it after one pass. The
  // flag stays set once maintenance ends, so the app then starts from Splash.
  if (inMaintenance && !hadMaintenance) setHadMaintenance(true);

  if (IS_EMBED && loading) return <ModuleLoading />;
  if (IS_EMBED && error === 'embed-auth') {
    return (
      <ErrorScreen
        theme={theme}
        icon="link-outline"
        title="Unable to connect your ERP session"
        message="Open Marketing from your signed-in ERP workspace, or reload to try again."
        action="Retry ERP connection"
        onAction={() => globalThis.location?.reload()}
      />
    );
  }
  if (inMaintenance) {
    return (
      <MaintenanceModeScreen
        title1={settings.maintenance_title_1 || undefined}
        title2={settings.maintenance_title_2 || undefined}
        message={settings.maintenance_message || undefined}
      />
    );
  }
  // An installed version equal to min_version passes; only a lower one is blocked.
  if (app.force_update && app.min_version && vcmp(installedVersion, app.min_version) < 0) {
    return (
      <ForceUpdateScreen
        current={installedVersion}
        required={app.min_version}
        url={settings.update_url ?? ''}
      />
    );
  }
  // Skip the splash screen when the config and session are ready by the first render.
  const initialRoute = loading || hadMaintenance ? 'Splash' : launchRoute(configuration, session);
  return (
    <NavProvider initial={startPortal(APP_MODE, globalThis.location) ?? initialRoute}>
      <Router />
      <AppSwitchListener />
      <SectionSwitcher />
    </NavProvider>
  );
}
