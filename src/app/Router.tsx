import { useEffect } from 'react';

import { useConfig } from '@/context/app';
import { setPushNavHandler } from '@/context/push';
import { onSessionTurn } from '@/context/session';
import { onBackKey } from '@/platform/backKey';
import { useNav, type NavEntry, type NavValue } from '@/ui/nav';
import { NotifyToast } from '@/ui/NotifyToast';
import { Stack } from '@/ui/Stack';

import { PageHost } from './PageHost';
import { openNotice } from './openNotice';
import { loadPage } from './routes';

/** The open pages, the keys and notices that move between them, and what lies above them all. */
export function Router() {
  const nav = useNav() as NavValue;
  useBackKey(nav);
  useNotices(nav);
  useSessionTurns(nav);
  usePieceAhead(nav);
  return (
    <>
      <Stack page={pageOf} />
      <NotifyToast />
    </>
  );
}

const pageOf = ({ name, params }: NavEntry) => <PageHost name={name} params={params} />;

/** With one page left, the key is the system's. */
function useBackKey({ canGoBack, goBack }: NavValue) {
  useEffect(() => {
    if (!canGoBack) return;
    return onBackKey(() => {
      goBack();
      return true;
    });
  }, [canGoBack, goBack]);
}

const AFTER_FIRST_PAGE = 1500;

/** Cards lead to a piece from nearly everywhere: its page's code is there before the first tap. */
function usePieceAhead({ stack }: NavValue) {
  const started = stack[0]?.name !== 'Splash';
  useEffect(() => {
    if (!started) return;
    const timer = setTimeout(() => void loadPage('Product').catch(() => {}), AFTER_FIRST_PAGE);
    return () => clearTimeout(timer);
  }, [started]);
}

/** A notice opens its page once the start is over: the splash page would replace it otherwise. */
function useNotices({ stack, navigate }: NavValue) {
  const started = stack[0]?.name !== 'Splash';
  useEffect(() => {
    if (!started) return;
    setPushNavHandler((screen, data) => openNotice(screen, data, navigate));
    return () => setPushNavHandler(null);
  }, [started, navigate]);
}

/** Where a sign-in is required, a session that ends leads back to it, and one that returns away. */
function useSessionTurns({ current, reset }: NavValue) {
  const required = useConfig().config.app.login_required;
  const asksToSignIn = current.name === 'Login';
  useEffect(() => {
    if (!required) return;
    return onSessionTurn((turn) => {
      if (turn === 'lost') reset('Login');
      else if (asksToSignIn) reset('Main');
    });
  }, [required, asksToSignIn, reset]);
}
