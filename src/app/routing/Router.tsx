import { useEffect, useEffectEvent, useLayoutEffect, useState, type ReactNode } from 'react';

import { useConfig, useSession } from '@/context/app';
import { hasTap } from '@/context/notifications/notificationBus';
import { setPushNavHandler } from '@/context/notifications/push';
import type { PushPayload } from '@/context/notifications/types';
import { onSession } from '@/context/session/events';
import { MailComposer } from '@/documents/mail/MailComposer';
import { onBackKey } from '@/platform/backKey';
import { useIsFocused, useNav, type NavEntry, type NavValue } from '@/ui/navigation/nav';
import { Stack } from '@/ui/navigation/Stack';
import { useNotifyToasts } from '@/ui/overlays/NotifyToast';

import { openNotification } from './openNotification';
import { loadScreen } from './routes';
import { ScreenHost } from './ScreenHost';
import { Delayed } from '../Delayed';

/** Renders the screen stack and handles the back key, notification taps and session changes. */
export function Router() {
  const nav = useNav() as NavValue;
  useBackKey(nav);
  useNotificationTaps(nav);
  useNotifyToasts();
  useSessionRedirect(nav);
  usePreloadProduct(nav.stack[0]?.name === 'Main');
  return (
    <>
      <Stack renderScreen={renderScreen} />
      <MailComposer />
    </>
  );
}

const renderScreen = ({ name, params }: NavEntry) =>
  name === 'Splash' ? (
    <ScreenHost name={name} params={params} />
  ) : (
    <DeferForNotification>
      <ScreenHost name={name} params={params} />
    </DeferForNotification>
  );

/** On the last screen, the system handles the back key. */
function useBackKey({ canGoBack, goBack }: NavValue) {
  // The newest listener runs first: a new screen's own, added in an effect, must come after this one.
  useLayoutEffect(() => {
    if (!canGoBack) return;
    return onBackKey(() => {
      goBack();
      return true;
    });
  }, [canGoBack, goBack]);
}

const IDLE_DELAY_MS = 1500;
/** By then a tapped notification has opened its screen, if it has one. */
const NOTIFICATION_DELAY_MS = 300;

/** Cards lead to a piece from nearly everywhere, so its code is loaded before the first tap. */
function usePreloadProduct(enabled: boolean) {
  useEffect(() => {
    if (!enabled) return;
    const timer = setTimeout(() => void loadScreen('Product').catch(() => {}), IDLE_DELAY_MS);
    return () => clearTimeout(timer);
  }, [enabled]);
}

/** When a notification launches the app, its screen renders before the one below it. */
function DeferForNotification({ children }: { children: ReactNode }) {
  const isBottom = !useNav()?.canGoBack;
  const [deferred] = useState(() => isBottom && hasTap());
  const isFocused = useIsFocused();
  if (!deferred) return children;
  return <Delayed after={isFocused ? NOTIFICATION_DELAY_MS : IDLE_DELAY_MS}>{children}</Delayed>;
}

/**
 * Notification taps wait for the splash screen to finish, which would replace their screen, and for a
 * required sign-in.
 */
function useNotificationTaps(nav: NavValue) {
  const { login_required: required } = useConfig().config.app;
  const { isAuthed } = useSession();
  const bottom = nav.stack[0]?.name;
  const isSigningIn = bottom === 'Login' || (bottom === 'Onboarding' && !isAuthed);
  const started = bottom !== 'Splash' && !(required && isSigningIn);
  const open = useEffectEvent((screen: string, data: PushPayload) =>
    openNotification(screen, data, nav),
  );
  useEffect(() => {
    if (!started) return;
    setPushNavHandler((screen, data) => open(screen, data));
    return () => setPushNavHandler(null);
  }, [started]);
}

/** When login is required, a lost session resets to Login and a restored one leaves it. */
function useSessionRedirect({ current, latest, reset }: NavValue) {
  const required = useConfig().config.app.login_required;
  const isOnLogin = current.name === 'Login';
  useEffect(() => {
    if (!required) return;
    const unsubscribes = [
      onSession('lost', () => reset('Login', { opener: latest() })),
      onSession('found', () => isOnLogin && reset('Main')),
    ];
    return () => unsubscribes.forEach((unsubscribe) => unsubscribe());
  }, [required, isOnLogin, latest, reset]);
}
