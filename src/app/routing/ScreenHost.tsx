import { createElement, useEffect, useState } from 'react';

import { useTheme } from '@/theme/current';
import type { Params } from '@/ui/navigation/nav';

import { ModuleLoading } from '../ModuleLoading';
import { loadedScreen, loadScreen, resolveRoute, type ScreenComponent } from './routes';
import { ErrorScreen } from '../ErrorScreen';
import { SplashScreen } from '../start/SplashScreen';

interface ScreenHostProps {
  name: string;
  params: Params;
}

/** A page by its route name, with the entry's params as its props. */
export function ScreenHost({ name, params }: ScreenHostProps) {
  const { page, isMissing, retry } = usePageCode(name);
  const theme = useTheme();
  // The first page comes with the app itself.
  const Page = resolveRoute(name) === 'Splash' ? SplashScreen : page;
  if (Page) return createElement(Page, params);
  if (!isMissing) return <ModuleLoading />;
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

interface Settled {
  name: string;
  attempt: number;
  /** Missing when its code didn't come. */
  page?: ScreenComponent;
}

/** The page as soon as its code is there; over a browser's connection it may not come. */
function usePageCode(name: string) {
  const [attempt, setAttempt] = useState(0);
  const [settled, setSettled] = useState<Settled | null>(null);
  const loaded = loadedScreen(name);
  const isLoaded = !!loaded;
  useEffect(() => {
    // As this drawing saw it: the code may have come since, and nothing else would show it.
    if (isLoaded) return;
    let isWanted = true;
    const settle = (page?: ScreenComponent) => isWanted && setSettled({ name, attempt, page });
    loadScreen(name).then(settle, () => settle());
    return () => {
      isWanted = false;
    };
  }, [name, attempt, isLoaded]);
  const own = settled?.name === name && settled.attempt === attempt ? settled : null;
  return {
    // What was loaded ahead is there at once; the rest comes by the state, which redraws.
    page: loaded ?? own?.page,
    isMissing: !!own && !own.page,
    retry: () => setAttempt((count) => count + 1),
  };
}
