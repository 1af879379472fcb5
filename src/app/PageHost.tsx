import { createElement, useEffect, useState } from 'react';

import { useTheme } from '@/theme/current';
import type { Params } from '@/ui/nav';

import { ModuleLoading } from './ModuleLoading';
import { loadedPage, loadPage, pageName } from './routes';
import { SplashScreen } from './start/SplashScreen';
import { StopPage } from './StopPage';

interface PageHostProps {
  name: string;
  params: Params;
}

/** A page by its route name, with the entry's params as its props. */
export function PageHost({ name, params }: PageHostProps) {
  const { isMissing, retry } = usePageCode(name);
  const theme = useTheme();
  // The first page comes with the app itself.
  const Page = pageName(name) === 'Splash' ? SplashScreen : loadedPage(name);
  if (Page) return createElement(Page, params);
  if (!isMissing) return <ModuleLoading />;
  return (
    <StopPage
      theme={theme}
      icon="cloud-offline-outline"
      title="Connection problem"
      message="This page could not be loaded. Check your connection."
      action="Retry"
      onAction={retry}
    />
  );
}

/** Redraws once the page's code is there; over a browser's connection it may not come. */
function usePageCode(name: string) {
  const [attempt, setAttempt] = useState(0);
  const [settled, setSettled] = useState<{ attempt: number; missing: boolean } | null>(null);
  useEffect(() => {
    if (loadedPage(name)) return;
    let isWanted = true;
    const settle = (missing: boolean) => isWanted && setSettled({ attempt, missing });
    loadPage(name).then(
      () => settle(false),
      () => settle(true),
    );
    return () => {
      isWanted = false;
    };
  }, [name, attempt]);
  return {
    isMissing: settled?.attempt === attempt && settled.missing,
    retry: () => setAttempt((count) => count + 1),
  };
}
