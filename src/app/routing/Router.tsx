import { useEffect, useState, type ReactNode } from 'react';

import { useConfig } from '@/context/app';
import { hasTap } from '@/context/notifications/notificationBus';
import { setPushNavHandler } from '@/context/notifications/push';
import { onSessionChange } from '@/context/session/session';
import { onBackKey } from '@/platform/backKey';
import { useIsFocused, useNav, type NavEntry, type NavValue } from '@/ui/navigation/nav';
import { Stack } from '@/ui/navigation/Stack';
import { NotifyToast } from '@/ui/overlays/NotifyToast';

import { openNotification } from './openNotification';
import { ScreenHost } from './ScreenHost';
import { Delayed } from '../Delayed';
import { loadScreen } from './routes';

/** The open pages, the keys and notices that move between them, and what lies above them all. */
export function Router() {
  const nav = useNav() as NavValue;
  useBackKey(nav);
  useNotices(nav);
  useSessionTurns(nav);
  usePreloadProduct(nav.stack[0]?.name === 'Main');
  return (
    <>
      <Stack page={pageOf} />
      <NotifyToast />
    </>
  );
}

const pageOf = ({ name, params }: NavEntry) =>
  name === 'Splash' ? (
    <ScreenHost name={name} params={params} />
  ) : (
    <AfterNotice>
      <ScreenHost name={name} params={params} />
    </AfterNotice>
  );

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
/** By then the notice has opened its page, if it leads to one. */
const NOTICE_OPENS = 300;

/** Cards lead to a piece from nearly everywhere, so its code is loaded before the first tap. */
function usePreloadProduct(enabled: boolean) {
  useEffect(() => {
    if (!enabled) return;
    const timer = setTimeout(() => void loadScreen('Product').catch(() => {}), AFTER_FIRST_PAGE);
    return () => clearTimeout(timer);
  }, [enabled]);
}

/** When a notice opens the app, its page is drawn first, and only then the one below. */
function AfterNotice({ children }: { children: ReactNode }) {
  const isBottom = !useNav()?.canGoBack;
  const [waits] = useState(() => isBottom && hasTap());
  const isOnTop = useIsFocused();
  if (!waits) return children;
  return <Delayed after={isOnTop ? NOTICE_OPENS : AFTER_FIRST_PAGE}>{children}</Delayed>;
}

/** A notice opens its page once the start is over: the splash page would replace it otherwise. */
function useNotices({ stack, navigate }: NavValue) {
  const started = stack[0]?.name !== 'Splash';
  useEffect(() => {
    if (!started) return;
    setPushNavHandler((screen, data) => openNotification(screen, data, navigate));
    return () => setPushNavHandler(null);
  }, [started, navigate]);
}

/** Where a sign-in is required, a session that ends leads back to it, and one that returns away. */
function useSessionTurns({ current, reset }: NavValue) {
  const required = useConfig().config.app.login_required;
  const asksToSignIn = current.name === 'Login';
  useEffect(() => {
    if (!required) return;
    return onSessionChange((turn) => {
      if (turn === 'lost') reset('Login');
      else if (asksToSignIn) reset('Main');
    });
  }, [required, asksToSignIn, reset]);
}
