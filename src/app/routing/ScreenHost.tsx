import { createElement } from 'react';

import { useTheme } from '@/theme/current';
import { useLazyModule } from '@/ui/data/useLazyModule';
import type { Params } from '@/ui/navigation/nav';

import { loadedScreen, loadScreen, resolveRoute } from './routes';
import { ErrorScreen } from '../ErrorScreen';
import { ModuleLoading } from '../ModuleLoading';
import { SplashScreen } from '../start/SplashScreen';

interface ScreenHostProps {
  name: string;
  params: Params;
}

/** Renders a route's screen, with the stack entry's params as its props. */
export function ScreenHost({ name, params }: ScreenHostProps) {
  const theme = useTheme();
  // The splash screen is in the main bundle; it and any screen already loaded render at once.
  const loaded = resolveRoute(name) === 'Splash' ? SplashScreen : loadedScreen(name);
  const { module, failed, retry } = useLazyModule(() => loadScreen(name), {
    key: name,
    enabled: !loaded,
  });
  const Screen = loaded ?? module;
  // React itself would read a `key` or `ref` in a notification's data.
  if (Screen) return createElement(Screen, { ...params, key: undefined, ref: undefined });
  if (!failed) return <ModuleLoading />;
  return (
    <ErrorScreen
      theme={theme}
      icon="cloud-offline-outline"
      title="Connection problem"
      message="This page could not be loaded. Check your connection."
      action="Retry"
      onAction={retry}
    />
  );
}
