/**
 * App-wide state. `useApp()` returns all of it and re-renders on any change; a screen that needs
 * one part should use that part's hook.
 */
import { useEffect, type ReactNode } from 'react';

import { derive, useStore } from '@/lib/store';

import { configValue } from './config/configuration';
import { appearanceValue } from './preferences/appearance';
import { currencyValue } from './preferences/currency';
import { languageValue } from './preferences/language';
import { completeOnboarding, seenOnboarding } from './preferences/onboarding';
import { session } from './session/session';
import { actions } from './session/signIn';
import { isAdministrator } from './session/user';
import { start } from './start';
import type { AppContextValue, SessionValue } from './types';

const sessionValue = derive<SessionValue>([session, seenOnboarding], () => {
  const { user, error, erpSeq } = session.get();
  return {
    ...actions,
    user,
    isAuthed: user !== null,
    isAdmin: isAdministrator(user),
    error,
    erpSeq,
    seenOnboarding: seenOnboarding.get(),
    completeOnboarding,
  };
});

const parts = [configValue, sessionValue, currencyValue, languageValue, appearanceValue] as const;

export const appValue = derive<AppContextValue>(parts, () => ({
  ...configValue.get(),
  ...sessionValue.get(),
  ...currencyValue.get(),
  ...languageValue.get(),
  ...appearanceValue.get(),
}));

export const useApp = () => useStore(appValue);
export const useConfig = () => useStore(configValue);
export const useSession = () => useStore(sessionValue);
export const useCurrency = () => useStore(currencyValue);
export const useLanguage = () => useStore(languageValue);
export const useAppearance = () => useStore(appearanceValue);

let stop: (() => void) | null = null;

/** Called before the first render, so that storage reads and requests start early. */
export function startContext(isolatedQa = false) {
  stop ??= start({ isolatedQa });
}

interface AppConfigProviderProps {
  children: ReactNode;
  /** For testing a screen alone: starts signed out, with the default configuration. */
  isolatedQa?: boolean;
}

/** Runs the app-wide stores while mounted. They are module state and need no React context. */
export function AppConfigProvider({ children, isolatedQa }: AppConfigProviderProps) {
  useEffect(() => {
    startContext(isolatedQa);
    return () => {
      stop?.();
      stop = null;
    };
  }, [isolatedQa]);
  return children;
}
